/*
 * Draws one card tile and plays its rise through the steps of an upgrade. SetupItem comes first,
 * since it stores the set type and the sort order that later calls read. Selection touches just
 * the sort order and the animator triggers. LevelUp counts the points up, and then either settles
 * on the final state or runs the level-up animation and swaps the card's look in the middle of it.
 */
#include "client/features/collectables/wildcards/ui/wildcard_collectables_item_selection.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/utils/point_format_utils.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "engine/waits.h"

namespace qs::collectables {
namespace {

// The lambda runs for its effect during static initialisation; the bool merely gives it something
// to initialise. It ties the LevelUp trigger to the two events that LevelUp waits for, because
// without them that method would wait until the tile is destroyed.
const bool kTileMovesWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(WildcardCollectablesItemSelection::LevelUpAnimationHash),
                      WildcardCollectablesItemSelection::AssetChangePointHash);
  AnimatorScript::Add(AnimatorStimulus::Trigger(WildcardCollectablesItemSelection::LevelUpAnimationHash),
                      WildcardCollectablesItemSelection::LevelUpAnimationHash, 0.5f);
  return true;
}();

}  // namespace

void WildcardCollectablesItemSelection::SetupItem(const CollectablesWildcardUpgradeSelectionItem& item,
                                                  CollectablesAlbumSetType setType) {
  _itemId = item.ItemId;
  _setType = setType;
  // Has to be read before a selection replaces it with SortOrderOverride.
  _defaultSortOrder = TileCanvas->SortingOrder;
  CanUpgradeIndicator->SetActive(item.CanUpgrade());
  ItemCompletedIndicator->SetActive(false);
  ShowRewards(item);
  ShowState(item.State);
}

void WildcardCollectablesItemSelection::ShowRewards(const CollectablesWildcardUpgradeSelectionItem& item) {
  RewardStrip->Owner().SetActive(item.CanUpgrade());
  if (item.CanUpgrade()) RewardStrip->SetRewards(item.UpgradeRewards);
}

void WildcardCollectablesItemSelection::SetItemSelectedState(bool isSelected) {
  // Clears what an earlier choice may have left set, so that just the latest one plays.
  ResetStates();
  TileCanvas->SortingOrder = isSelected ? *SortOrderOverride : _defaultSortOrder;
  TileAnimator->SetTrigger(isSelected ? ToSelectedAnimationHash : ToDeselectedAnimationHash);
}

void WildcardCollectablesItemSelection::SetIdleState() {
  ResetStates();
  TileAnimator->SetTrigger(ToIdleAnimationHash);
}

void WildcardCollectablesItemSelection::ResetStates() {
  TileAnimator->ResetTrigger(ToSelectedAnimationHash);
  TileAnimator->ResetTrigger(ToDeselectedAnimationHash);
  TileAnimator->ResetTrigger(ToIdleAnimationHash);
}

Task<> WildcardCollectablesItemSelection::LevelUp(ItemUpgradeStep step) {
  const CancellationToken destroyed = DestroyToken();
  CanUpgradeIndicator->SetActive(false);
  // The exchange reads the flag and clears it at once, so the particles start and the delay runs
  // in the first step only. Later steps go straight to the count.
  if (std::exchange(_isFirstLevelUp, false)) {
    UpgradeParticlesAnimator->SetTrigger(UpgradeAnimationHash);
    co_await RealDelay(TimeSpan::FromSeconds(*UpgradeAnimationDelay), destroyed);
  }
  // Puts the text at the start of the step, so that the count runs from Start.Points to
  // End.Points.
  ShowState(step.Start);
  PointsText->IncrementTo(step.End.Points);
  // The level and the picture must not change while the points are still counting.
  co_await WaitUntil([this] { return !PointsText->IsAnimationPlaying(); }, destroyed);

  // No level-up animation if the card is complete or stays on its level. A step from 30 to 70
  // points within level 2 ends here with its points still visible; a completed card shows the
  // indicator instead of the points.
  if (step.End.IsItemCompleted || step.End.Level == step.Start.Level) {
    PointsText->Owner().SetActive(!step.End.IsItemCompleted);
    ItemCompletedIndicator->SetActive(step.End.IsItemCompleted);
    LevelDisplay->Setup(_setType, step.End.Level, step.End.IsItemCompleted);
    co_return ShowPicture(step.End.AssetId);
  }
  TileAnimator->SetTrigger(LevelUpAnimationHash);
  co_await TileAnimator->WaitForEventAsync(AssetChangePointHash, destroyed);
  // The new level starts with an empty count. The step is this call's own copy, so the change
  // reaches nobody else.
  step.End.Points = 0;
  ShowState(step.End);
  // Waits for the end of the animation, so that the next step cannot set its trigger while this
  // one is still playing.
  co_await TileAnimator->WaitForEventAsync(LevelUpAnimationHash, destroyed);
}

void WildcardCollectablesItemSelection::ShowState(const ItemUpgradeState& state) {
  LevelDisplay->Setup(_setType, state.Level);
  ShowPicture(state.AssetId);
  PointsText->Initialize(state.Points, "",
                         "/" + utils::CollectablesSetItemPointUtil::Format(state.RequiredPoints, true));
}

// Keeps the former picture if the new one is missing.
void WildcardCollectablesItemSelection::ShowPicture(const std::string& assetId) {
  const auto picture = _assets.GetAsset(assetId);
  if (!picture) return Log::Warn(this, "Asset for item with asset id {0} is missing", assetId);
  // Empty at the first call. Later the former picture is removed, so that pictures do not pile up
  // under AssetParent.
  if (_picture) Destroy(*_picture);
  _picture = &Instantiate(*picture, AssetParent.Get());
}

}  // namespace qs::collectables
