/*
 * Creates one object per winning symbol from that symbol's own template and keeps handles to them,
 * so repeated calls stack up until Clear destroys them.
 */
#include "client/features/slots/reels/reel_rewards_view.h"

#include <utility>

namespace qs::slots {

void ReelRewardsView::ShowWinAdditively(const ReelWinResult& symbols, const SymbolViewDataProvider& provider) {
  for (const ReelSymbolData& symbol : symbols) {
    if (!symbol.IsWin()) continue;
    const SymbolViewData look = provider.GetSymbolViewData(symbol);
    SlotMachineSymbolProperties& instance = look.Definition.WinTemplate.Create(&Owner());
    _instances.emplace_back(&instance.Owner());
    instance.Rect().SetSizeDelta({Rect().Size().X, SlotHeight()});
    instance.Rect().SetLocalPosition(GetSlotLocalPosition(symbol.PositionOnReel));
    instance.Owner().SetActive(true);
    instance.SetupSymbolVisuals(look, true);
  }
}

void ReelRewardsView::Clear() {
  // The list is emptied before anything is destroyed, and empty handles are skipped.
  for (const auto& instance : std::exchange(_instances, {})) {
    if (instance) DestroyNow(*instance);
  }
}

Vector3 ReelRewardsView::GetSlotLocalPosition(int index) const {
  // Index 0 is the bottom row, its centre half a slot above the lower edge.
  return {0, (index + 0.5f) * SlotHeight() - Rect().Size().Y / 2};
}

float ReelRewardsView::SlotHeight() const { return Rect().Size().Y / *Count; }

}  // namespace qs::slots
