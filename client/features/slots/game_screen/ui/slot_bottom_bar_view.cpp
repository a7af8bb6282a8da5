/*
 * Passes the clicks of the inner buttons on as events of the views, and fits the bar to the game.
 * Scale first places the parent container over the game and then scales the bar to the container's
 * width.
 */
#include "client/features/slots/game_screen/ui/slot_bottom_bar_view.h"

#include <utility>

#include "engine/scene/game_object.h"
#include "engine/ui/canvas.h"

namespace qs::slots {

void BetView::OnCreated() {
  DecreaseBet->Click += {this, [this] { DecreaseBetClicked(); }};
  IncreaseBet->Click += {this, [this] { IncreaseBetClicked(); }};
  MaxBet->Click += {this, [this] { MaxBetClicked(); }};
}

void BetView::SetHasBalance(bool hasBalance) { BetValue->Tint = hasBalance ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1}; }

void BetView::SetCurrentBetValue(std::string formattedValue) { BetValue->SetText(std::move(formattedValue)); }

void SlotBottomBarView::OnCreated() {
  OpenGameRules->Click += {this, [this] { OpenRulesClicked(); }};
}

void SlotBottomBarView::Scale(const Rectangle& slotRect) {
  constexpr Vector2 kTopCentre{0.5f, 1};
  const float pixelsPerUnit = Handle(Owner().GetInParents<Canvas>())->ScaleFactor();
  RectTransform& container = *Rect().Parent();
  // With anchor and pivot at the top centre, the game's Y becomes a downward offset. slotRect.X is
  // not used, so the container stays centred.
  container.SetAnchors(kTopCentre, kTopCentre);
  container.SetPivot(kTopCentre);
  container.SetAnchoredPosition({0, -slotRect.Y / pixelsPerUnit});
  container.SetSizeDelta(slotRect.Size() / pixelsPerUnit);

  // Avoids a division by zero. The container is already placed by then.
  if (Rect().Size().X <= 0) return;
  // A container 960 units wide gives a bar of 1920 a scale of 0.5.
  const float scale = container.Size().X / Rect().Size().X;
  Rect().SetLocalScale({scale, scale, scale});
}

void SlotBottomBarView::SetWinMeterValue(std::string formattedValue) { WinMeter->SetText(std::move(formattedValue)); }

}  // namespace qs::slots
