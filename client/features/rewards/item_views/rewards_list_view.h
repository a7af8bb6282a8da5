#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "engine/assets/asset_field.h"

namespace qs::collectables {
class ICollectablesViewAssetsManager;
}

namespace qs::rewards {

struct RewardsListOptions {
  Callback<GameObject&> OnItemAdded;  // for each reward that is neither a pack nor a trophy
  // Without the pictures, a trophy is left out.
  collectables::ICollectablesViewAssetsManager* TrophyPictures = nullptr;
  bool IsPrestigeReplay = false;  // leaves out the trophy
  IRewardView::Multiplier RewardMultiplier;
  bool UseExtraRewardsView = false;  // for the multiplied rewards
};

// A list of rewards with separators between them: first an orb for each kind of reward pack, then the other rewards,
// then one trophy. A reward without a view leaves only its separator.
//
//   _rewards->SetRewards(milestone.Rewards, {.RewardMultiplier = frenzy.MultiplierRewardData});
class RewardsListView final : public Component {
 public:
  Asset<RewardViewProvider> Views{"_rewardViewProvider"};
  Ref<RectTransform> ContainerTransform{"_containerTransform"};
  TemplateRef<GameObject> Separator{"_separator", Presence::Optional};
  // For boosted and multiplied rewards.
  Asset<RewardViewProvider> ExtraViews{"_extraRewardViewProvider"};
  TemplateRef<GameObject> ExtraSeparator{"_extraRewardsSeparator", Presence::Optional};

  // These replace what the list shows.
  void SetRewards(const RewardSeq& rewards, const RewardsListOptions& options = {});
  // Also shows what coins, Zarnel, gems and orbs would be without a boost.
  void SetRewardsWithBaseRewards(const RewardSeq& rewards,
                                 const std::vector<std::shared_ptr<api::shared::IBaseReward>>& baseRewards);
  void SetReward(const std::shared_ptr<IReward>& reward);
  // Counts boxes of cards by their quantity.
  void SetRewardWithQuantity(const std::shared_ptr<IReward>& reward);
  void SetFirstReward(const WrappedRewardList& rewards);
  void Clear();

  // These add to what the list shows. Only the first two add separators.
  void AddRewards(const RewardSeq& rewards, bool useQuantityForCollectables);
  void SetExtraRewards(const RewardSeq& extraRewards, bool useExtraRewardsView);
  void AddReward(const WrappedReward& reward, const Callback<GameObject&>& onAdded = nullptr);
  void AddRewardWithShortenedAmount(const WrappedReward& reward, const Callback<GameObject&>& onAdded = nullptr);
  // One item for all rewards, which must be of one kind. It is not in RewardViews.
  void AddRewardWithTotalAmount(const RewardSeq& rewards);

  // Whether the next items come from the provider for extra rewards. Filling the list changes it too.
  void SetUseExtraRewardsView(bool useExtraRewardsView) { _usesExtraViews = useExtraRewardsView; }

  const std::vector<Handle<IRewardView>>& RewardViews() const { return _rewardViews; }
  const std::vector<Handle<RewardPackView>>& RewardPackViews() const { return _orbs; }

 private:
  GameObject& List() const { return ContainerTransform->Owner(); }
  void AddSeparated(const RewardPacksPayload& packs, const WrappedRewardList& items,
                    const Callback<const WrappedReward&>& addItem);
  void AddSeparator(const TemplateRef<GameObject>& separator);
  void AddOrb(const RewardPackCollection& packs);
  void AddBoxes(const std::shared_ptr<IReward>& boxes);
  void AddTrophy(const std::shared_ptr<collectables::TrophyData>& trophy,
                 collectables::ICollectablesViewAssetsManager* pictures);
  IRewardView* AddItem(const WrappedReward& reward);

  std::vector<Handle<GameObject>> _children;  // everything that the list has added
  std::vector<Handle<IRewardView>> _rewardViews;
  std::vector<Handle<RewardPackView>> _orbs;
  bool _usesExtraViews = false;
};

}  // namespace qs::rewards
