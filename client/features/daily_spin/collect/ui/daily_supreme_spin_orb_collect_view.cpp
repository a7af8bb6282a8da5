/*
 * Shows the packs by kind, one slot for each, and passes on the player's tap.
 */
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_orb_collect_view.h"

#include "api/shared/records.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

// Two packs of a kind read "2X".
constexpr const char* kAmountText = "{0:N0}X";

[[maybe_unused]] const bool kHasOrbCollectSkeleton = FinishSkeleton<DailySupremeSpinOrbCollectView>(
    [](DailySupremeSpinOrbCollectView& view) { view.LoadingPanel->SetActive(false); });

}  // namespace

void DailySupremeSpinOrbCollectView::Initialize() {
  CollectButton->Clicked += {this, &DailySupremeSpinOrbCollectView::OnCollectClicked};
}

// Goes by the slots, not the kinds: with two slots and three kinds the third is dropped, and with
// one kind the second slot is hidden.
void DailySupremeSpinOrbCollectView::Configure(const rewards::RewardPacksPayload& orbs) {
  std::size_t shown = 0;
  for (const auto& each : Rewards) {
    const bool isUsed = shown < orbs.Collections().size();
    each->Owner().SetActive(isUsed);
    if (!isUsed) continue;
    const auto& [assetId, packs] = orbs.Collections()[shown++];
    // Each kind must have at least one pack. The pack's value may be null, and the name is then
    // empty.
    const auto& pack = packs.front()->Value;
    each->SetReward(assetId, kAmountText, static_cast<int>(packs.size()), pack ? pack->Name : "");
  }
}

void DailySupremeSpinOrbCollectView::OnCollectClicked() {
  LoadingPanel->SetActive(true);
  // Nothing in this view switches it on again, so a tap collects once.
  CollectButton->Interactable = false;
  CollectButtonPressed();
}

}  // namespace qs::daily_spin
