#pragma once

#include <vector>

#include "client/features/rewards/odds/drop_rates_reward_view_provider.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "engine/ui/image.h"

namespace qs::rewards {

// The base of the lists of rewards in the odds popups.
class BaseDropRatesItemInfoView : public Component {
 public:
  // With the object at which the hint belongs.
  Event<const std::shared_ptr<const RewardDropRate>&, GameObject&> RewardIconButtonPressed;
  Event<> TimeLimitedRewardInfoButtonPressed;

  Ref<Image> PackImage{"_packImage"};
  Ref<Text> PackName{"_packName"};
  Ref<GameObject> TimeLimitedHeader{"_timeLimitedHeader"};
  Ref<Button> TimeLimitedInfoButton{"_timeLimitedInfoButton"};
  Ref<GameObject> RewardsParent{"_rewardsParent"};
  Ref<GameObject> PermanentRewards{"_permanentRewards"};
  Ref<GameObject> TimeLimitedRewards{"_timeLimitedRewards"};
  Asset<RewardPackDropRatesRewardViewProvider> RewardViews{"_rewardViewProvider"};

 protected:
  using DropRates = std::vector<std::shared_ptr<const RewardDropRate>>;

  // Returns no rewards for a pack with one that the client does not know, so that the popup still shows the others.
  DropRates ReadDropRates(const RewardPackRewardDropRates& pack) const;
  // Returns null if there is no view for the reward.
  RewardPackDropRatesRewardView* AddRewardView(const std::shared_ptr<const RewardDropRate>& dropRate,
                                               GameObject& parent);

 private:
  void OnCreated() override;
  void OnRewardIconClicked(const std::shared_ptr<const RewardDropRate>& dropRate, GameObject& anchor);
  void OnTimeLimitedInfoClicked() { TimeLimitedRewardInfoButtonPressed(); }
};

// Lists the rewards of one pack: the permanent ones, then those that expire, each from the likeliest to the rarest.
class RewardPackDropRatesItemInfoView final : public BaseDropRatesItemInfoView {
 public:
  Asset<RewardPackIconSource> Icons{"_iconSource"};

  void SetupView(const RewardPackRewardDropRates& pack);

 private:
  void Fill(GameObject& container, DropRates dropRates);
};

}  // namespace qs::rewards
