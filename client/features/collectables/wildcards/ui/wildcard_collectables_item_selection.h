/*
 * Shows a card with its level, points and rewards, and carries it from idle through selection to
 * its upgrade. The owner calls SetupItem first, passes selection changes on, then awaits LevelUp
 * for each step in turn and calls StopUpgradeAnimations after the last. The animator works in both
 * directions: triggers go to it, and two events come back that tell LevelUp when to go on.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/features/collectables/wildcards/impl/wildcard_upgrade.h"
#include "client/features/collectables/wildcards/ui/wildcard_collectables_item_level_display.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;

// One card among those that the player can raise with his wildcard.
class WildcardCollectablesItemSelection final : public Component {
 public:
  // The first five are triggers of TileAnimator. AssetChange is only waited for, and Upgrade and
  // End go to UpgradeParticlesAnimator.
  static constexpr AnimatorHash ToIdleAnimationHash = "ToIdle";
  static constexpr AnimatorHash ToSelectedAnimationHash = "ToSelected";
  static constexpr AnimatorHash ToDeselectedAnimationHash = "ToDeselected";
  static constexpr AnimatorHash SelectAnimationStartedHash = "SelectAnimationStarted";
  static constexpr AnimatorHash LevelUpAnimationHash = "LevelUp";  // also the event at its end
  // The moment in the level-up animation at which LevelUp replaces the picture, the level and the
  // points.
  static constexpr AnimatorHash AssetChangePointHash = "AssetChange";
  static constexpr AnimatorHash UpgradeAnimationHash = "Upgrade";
  static constexpr AnimatorHash EndUpgradeAnimationHash = "End";

  Ref<Animator> TileAnimator{"_animator"};
  Ref<Animator> UpgradeParticlesAnimator{"_upgradeParticlesAnimator"};
  Ref<WildcardCollectablesItemLevelDisplay> LevelDisplay{"_levelDisplay"};
  Ref<widgets::IncrementalCurrencyComponent> PointsText{"_pointsText"};
  Ref<GameObject> CanUpgradeIndicator{"_canUpgradeIndicator"};
  Ref<GameObject> ItemCompletedIndicator{"_itemCompletedIndicator"};
  Ref<rewards::RewardsInfiniteScrollView> RewardStrip{"_rewardsView"};
  Ref<GameObject> AssetParent{"_assetParent"};
  Ref<Button> SelectButton{"_selectButton"};
  // Runs between the start of the particles and the first count, and not before later steps.
  Setting<float> UpgradeAnimationDelay{"_upgradeAnimationDelay"};  // seconds
  Ref<Canvas> TileCanvas{"_canvas"};
  Setting<int> SortOrderOverride{"_sortOrderOverride", 50};  // while it is selected

  void SetupItem(const CollectablesWildcardUpgradeSelectionItem& item, CollectablesAlbumSetType setType);
  // Can be called again after SetupItem when the rewards change; it hides the strip if the card
  // cannot be raised.
  void ShowRewards(const CollectablesWildcardUpgradeSelectionItem& item);
  int ItemId() const { return _itemId; }
  void SetItemSelectedState(bool isSelected);
  void SetIdleState();
  // The player has confirmed his choice, which may be another card.
  void StartSelectionAnimation() { TileAnimator->SetTrigger(SelectAnimationStartedHash); }
  // Completes when the card shows the end of the step.
  Task<> LevelUp(ItemUpgradeStep step);
  // Needed after the last step, because LevelUp starts the particles but does not end them.
  void StopUpgradeAnimations() { UpgradeParticlesAnimator->SetTrigger(EndUpgradeAnimationHash); }

 private:
  // Clears the three triggers for idle, selected and deselected, and leaves those of the upgrade
  // alone.
  void ResetStates();
  // Reads _setType, so SetupItem has to store it first.
  void ShowState(const ItemUpgradeState& state);
  void ShowPicture(const std::string& assetId);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  int _itemId = 0;
  CollectablesAlbumSetType _setType = CollectablesAlbumSetType::Bronze;
  // The picture now shown, made by ShowPicture, which destroys it when the next one is ready.
  Handle<GameObject> _picture;
  int _defaultSortOrder = 0;
  // Cleared by the first LevelUp and not set again, so a tile is good for one upgrade sequence.
  bool _isFirstLevelUp = true;
};

}  // namespace qs::collectables
