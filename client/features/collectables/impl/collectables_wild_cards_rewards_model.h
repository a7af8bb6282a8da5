/*
 * Declares the collection of wildcard rewards the player has obtained. It fills itself from
 * mission events and also accepts rewards from outside, which skip the filter for automatic
 * collection. Readers get a reference to the live collection, so they see later additions and an
 * emptied one after a clear.
 */
#pragma once

#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/rewards/reward_types.h"

namespace qs::account {
class IUserService;
}
namespace qs::missions {
class IMissionsModel;
struct Objective;
}  // namespace qs::missions

namespace qs::collectables {

class ICollectablesSeasonEndModel;

// Also notices the wildcards that missions grant.
class CollectablesWildCardsRewardsModel final : public Model, public ICollectablesWildCardsRewardsModel {
 public:
  void Initialize() override;

  const Rewards& CollectedWildCardRewards() const override { return _rewards; }
  void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> rewards) override;
  // Also the listener for a change of user and for the end of the season, so it can run while no
  // view has asked for it.
  void ClearCollectedWildCardRewards() override { _rewards.clear(); }

 private:
  void OnMissionRewarded(const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& rewards);
  void OnObjectivesCompleted(const std::vector<std::shared_ptr<missions::Objective>>& objectives);
  // The others are added when the player collects them.
  void AddAutoCollected(const rewards::RewardSeq& rewards);

  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  account::IUserService& _user = Inject<account::IUserService>();
  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  Rewards _rewards;
};

}  // namespace qs::collectables
