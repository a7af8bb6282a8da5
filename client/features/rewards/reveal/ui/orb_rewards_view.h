#pragma once

#include <functional>
#include <vector>

#include "base/token_source_utils.h"
#include "client/features/rewards/reveal/ui/reward_item_view.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// A fixed set of item views, each for one kind of reward.
class RewardPackRevealRewardsView : public Component {
 public:
  using ItemView = RewardPackRevealOrbRewardItemView;
  // Returns null if the reward has no target.
  using FindTarget = std::function<GameObject*(const std::shared_ptr<IReward>&)>;

  RefList<ItemView> RewardItemViews{"_rewardItemViews"};

  // Logs a warning and returns null if no view accepts the reward. Preactivate makes the view visible.
  ItemView* TryGetRewardItemView(const std::shared_ptr<IReward>& reward, bool preactivate) const;
  virtual void ClearAllRewardItemViews();
  // The views that hold a reward, in the order of their list.
  std::vector<ItemView*> ActiveRewardItemViews() const;
  void SetActiveRewardItemViewsMilestoneTarget(const FindTarget& findTarget);

 protected:
  void SortRewardItemViewsByAnimationIndex();
};

// The strip of totals above the orb.
class RewardPacksRevealTopBarRewardsView final : public RewardPackRevealRewardsView {
 public:
  Ref<GameObject> Header{"_header"};  // shown until the first rewards are

  void AddRewards(const RewardSeq& rewards);
  void DisableHeader() { Header->SetActive(false); }
};

struct RewardPackRevealRewardsContainerConfig {
  Ref<RectTransform> ContainerTransform{"ContainerTransform"};
  Setting<int> MaximumReward{"MaximumReward", 4};
};

// An open orb. Its rewards fill the containers one after another, in the order of their first appearance in the pack.
class RewardPackRevealOrbRewardsView final : public RewardPackRevealRewardsView {
 public:
  RecordList<RewardPackRevealRewardsContainerConfig> Containers{"_rewardsContainerConfigs"};
  RefList<GameObject> RegularObjects{"_regularObjects"};
  RefList<GameObject> SuperObjects{"_superObjects"};
  Ref<RectTransform> DefaultMilestone{"_defaultMilestoneRect", Presence::Optional};

  void Configure(const RewardSeq& rewards, bool isSuper);
  void AddRewards(const RewardSeq& rewards);
  // Counts every value on to its new total.
  void UpdateRewards(const RewardSeq& rewards);
  void ClearAllRewardItemViews() override;
  void SetSuperAnimationStatus(bool isSuper);

  // Reveals the item views one after another. Cancelled when the orb is cleared or skipped.
  Task<> StartRevealRewardsAndValues();
  void OnSkipMaxRewardsFlowClicked();

 private:
  RectTransform* GetNextContainer();
  bool Place(ItemView& view);
  void RevealAllValues();

  int _containerIndex = 0;
  int _countInContainer = 0;
  int _placedCount = 0;
  TokenSourceUtils::Source _reveal;
};

}  // namespace qs::rewards
