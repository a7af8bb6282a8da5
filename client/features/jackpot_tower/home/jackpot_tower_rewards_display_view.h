#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

namespace qs::jackpot_tower {

// Lists the rewards that the player has gathered in his run. Rewards of one kind share an item, which shows their
// total. Coins come first, then the kind that was added last.
class JackpotTowerRewardsDisplayView final : public views::SubView {
 public:
  Event<rewards::RewardList> ExitClicked;  // carries what GetOrderedRewards returns

  Ref<Button> ExitButton{"_exitButton"};
  Ref<Text> ExitText{"_exitButtonText"};  // until there are rewards to collect
  Ref<Text> CollectText{"_collectButtonText"};
  Ref<RectTransform> CollectionTarget{"_rewardsDestinationDefaultTarget"};
  Ref<GameObject> RewardsParent{"_rewardsParent"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Setting<float> CollectionDelay{"_rewardsCollectionAnimationDelay", 0.1f};  // in seconds
  Ref<ScrollView> RewardsScroll{"_rewardsScrollView"};
  Ref<GameObject> DescriptionPanel{"_rewardsDescriptionPanel"};  // until there are rewards

  void Initialize() override;

  void ConfigureInitialRewards(const rewards::RewardList& burnableRewards);
  // Adds rewards of one kind.
  Task<> AddRewardsToDisplay(rewards::RewardList rewards, CancellationToken token);

  rewards::RewardList GetOrderedRewards() const;
  // In world space.
  Vector3 GetRewardsCollectionDestination() const { return CollectionTarget->Position(); }

 private:
  struct Item {
    Handle<rewards::IRewardView> View;  // null if the template has none for this kind
    rewards::RewardList Rewards;
  };

  void OnCreated() override { ShowCollectionState(false); }
  void ShowCollectionState(bool hasRewards);
  void Add(const rewards::RewardList& rewards);

  std::vector<Item> _items;
};

}  // namespace qs::jackpot_tower
