/*
 * Creates the wheel that has as many sectors as there are prizes, and hides the popup once that
 * wheel has spun and played its own hide animation; a second popup shows the coins.
 */
#include "client/features/minigames/whack_a_mole/ui/wheel_popup_views.h"

#include <algorithm>

#include "client/features/minigames/whack_a_mole/amount_text.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

using minigames::FortuneWheelView;

void MoleWheelPopupView::Show(const minigames::FortuneWheel& prizes) {
  const int sectors = static_cast<int>(prizes.Sectors.size());
  const auto fitting = std::ranges::find_if(Wheels, [&](const auto& each) { return each->Sectors == sectors; });
  // Eight prizes with templates for six and ten sectors end here.
  if (fitting == Wheels.end()) return Hide();
  FortuneWheelView& wheel = (*fitting)->Wheel.Create(&*WheelParent);
  // The handler can't wait itself, so a task of its own sees the animation through.
  wheel.SpinCompleted += {this, [this, &wheel] { Spawn(HideWithWheel(wheel)); }};
  wheel.Owner().SetActive(true);
  wheel.Unlock(prizes);
}

Task<> MoleWheelPopupView::HideWithWheel(FortuneWheelView& wheel) {
  co_await wheel.PlayHideAnimation();
  Hide();
}

void WheelPrizePopupView::OnCreated() {
  CloseButton->Clicked += {this, [this] { Hide(); }};
}

void WheelPrizePopupView::Show(std::int64_t coins) { Value->SetText(AmountText(coins)); }

}  // namespace qs::whack_a_mole
