/*
 * Offers to buy the stage back and keeps the answer, which stays false unless the buy button is
 * pressed, while an empty price takes that button away.
 */
#include "client/features/minigames/whack_a_mole/ui/stage_back_popup_view.h"

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void StageBackPopupView::OnCreated() {
  GiveUpButton->Clicked += {this, [this] { Hide(); }};
  // Without an animation, because the store takes over.
  StopMoleButton->Clicked += {this, [this] {
                                if (IsHiding()) return;
                                // Set before the event, so that its listeners already find the
                                // answer.
                                _shouldBuy = true;
                                RaiseHidden();
                              }};
}

void StageBackPopupView::Show(const std::string& price) {
  PriceText->SetText(Format(PriceText->GetText(), price));
  StopMoleButton->Owner().SetActive(!price.empty());
}

}  // namespace qs::whack_a_mole
