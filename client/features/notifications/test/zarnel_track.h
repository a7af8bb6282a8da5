#pragma once

#include "base/container.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"

namespace qs::notifications {

// Fakes everything the milestones depend on. Two tiers, with milestones at 100, 200, 300 and at 400, 500, 600 points.
// Each milestone grants coins, whose id equals its points, and then gems, whose id is one higher.
class ZarnelTrack final : public Object,
                          public rewards::FakeTierRewardsModel,
                          public wallet::FakeWalletModel<wallet::IZarnelWalletModel>,
                          public seasons::FakeSeasonModel {
 public:
  ZarnelTrack() {
    for (int points = 100; points <= 600; points += 100) {
      if (points % 300 == 100)
        Tiers.push_back(std::make_shared<rewards::RewardTier>(rewards::RewardTier{.TierIndex = points / 300}));
      Tiers.back()->Milestones.push_back(std::make_shared<rewards::RewardMilestone>(
          rewards::RewardMilestone{points,
                                   {std::make_shared<rewards::Reward>(points, rewards::RewardType::Coins, false),
                                    std::make_shared<rewards::Reward>(points + 1, rewards::RewardType::Gems, false)}}));
    }
  }

  // Also binds the notifications model and the milestone model.
  void BindTo(Container& container) {
    container.Instance(Self(this)).As<ITierRewardsModel, wallet::IZarnelWalletModel, ISeasonModel>();
    container.Instance(Make<account::FakeUserService>()).As<account::IUserService>();
    app::BindSlot(container, "NotificationsModel");
    app::BindSlot(container, "MilestoneNotificationModel");
  }

  std::shared_ptr<rewards::RewardTier> GetTierByAmount(std::int64_t points) const override {
    return Tiers[points > 300];
  }
  std::shared_ptr<rewards::RewardMilestone> GetMilestoneByAmount(std::int64_t points) const override {
    const auto reached = points / 100 - 1;
    return reached < 0 ? nullptr : Tiers[reached / 3]->Milestones[reached % 3];
  }

  std::vector<std::shared_ptr<rewards::RewardTier>> Tiers;
};

}  // namespace qs::notifications
