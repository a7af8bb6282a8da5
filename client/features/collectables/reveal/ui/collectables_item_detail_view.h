#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/features/collectables/cards/collectables_item_level_view.h"
#include "client/features/collectables/reveal/ui/collectables_item_progress_level_view.h"
#include "client/features/collectables/reveal/ui/collectables_items_detail_view_configuration.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/views/base_view.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/ui/button.h"

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::collectables {

// The page of one card: what it looks like now and on its next level, the way there, and the rewards. It follows the
// card as long as it exists.
class CollectablesItemDetailView final : public views::BaseView {
 public:
  Event<const Item&> HasSeenItemUpgrade;
  Event<> PrestigeClicked;

  Ref<GameObject> AllCompletedContainer{"_allCompletedContainer"};
  Ref<GameObject> InProgressContainer{"_inProgressContainer"};
  Ref<GameObject> ParticlesCompleted{"_particlesCompleted"};
  Ref<GameObject> RewardsNonFinalLevelText{"_rewardsNonFinalLevelText"};
  Ref<GameObject> RewardsFinalLevelText{"_rewardsFinalLevelText"};
  Ref<GameObject> LevelUpRewardNonPrestigeContainer{"_levelUpRewardNonPrestigeContainer"};
  Ref<GameObject> LevelUpRewardPrestigeContainer{"_levelUpRewardPrestigeContainer"};
  Ref<Image> RewardsAlbumSetImage{"_rewardsAlbumSetImage"};
  Ref<Text> HeaderText{"_headerText"};
  Ref<Text> ProgressItemText{"_progressItemText"};
  Ref<Text> DescriptionTitleText{"_descriptionTitleText"};
  Ref<Text> DescriptionSubtitleText{"_descriptionSubtitleText"};
  Ref<widgets::ProgressBar> Progress{"_progressBar"};
  Ref<Animator> ViewAnimator{"_viewAnimator"};
  Ref<Animator> UpgradeItemAnimator{"_upgradeItemAnimator"};
  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
  Ref<CollectablesItemLevelView> CurrentItem{"_currentItemAssetContainer"};
  Ref<CollectablesItemLevelView> NextItem{"_nextItemAssetContainer"};
  Ref<GameObject> ProgressContainer{"_progressContainer"};
  Ref<Button> PrestigeButton{"_prestigeButton"};
  TemplateRef<CollectablesItemProgressLevelView> ItemProgressLevel{"_itemProgressLevelView"};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_albumSetTypeSpriteConfiguration"};

  // The index is that of the card in its set.
  void SetupView(std::shared_ptr<const CollectablesItemsDetailViewConfiguration> set, int index);
  bool IsCurrentItemCompleted() const;

  // The first two refresh the page and show a new level, which the player sees once.
  void ShowItem();
  Task<> PlayShowAnimation(bool isForward);
  Task<> PlayHideAnimation(bool isForward);

 private:
  void RefreshItem();
  void ShowCards(const std::shared_ptr<ItemLevel>& level);
  void ShowRewards(const ItemLevel& level);
  void ShowViewStates(const ItemLevel& level);
  void ShowProgress(const ItemLevel& level);
  void ShowLevelMarkers(const ItemLevel& level);
  void ShowDescriptions();
  void AnimateUpgradeItem();

  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
  std::shared_ptr<const CollectablesItemsDetailViewConfiguration> _set;
  std::shared_ptr<Item> _item;
  bool _isUpgradePending = false;
  std::vector<Handle<CollectablesItemProgressLevelView>> _levelMarkers;
  Handle<CollectablesItemProgressLevelView> _currentLevelMarker;  // of the last level reached; null before the first
};

}  // namespace qs::collectables
