/*
 * Gathers the wildcard rewards the player has received, keyed by their Id. Missions feed it
 * through two events, whose rewards are reduced to wildcards and then to those collected
 * automatically, while other code can add rewards directly. A change of user or the end of the
 * season empties the collection.
 */
#include "client/features/collectables/impl/collectables_wild_cards_rewards_model.h"

#include "api/shared/records.h"
#include "client/core/account/user_service.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/collectable_boxes.h"

namespace qs::collectables {

void CollectablesWildCardsRewardsModel::Initialize() {
  _missions.MissionRewarded += {this, &CollectablesWildCardsRewardsModel::OnMissionRewarded};
  _missions.ObjectivesCompleted += {this, &CollectablesWildCardsRewardsModel::OnObjectivesCompleted};
  _user.UserChanged += {this, &CollectablesWildCardsRewardsModel::ClearCollectedWildCardRewards};
  _seasonEnd.OnSeasonEnd += {this, &CollectablesWildCardsRewardsModel::ClearCollectedWildCardRewards};
}

void CollectablesWildCardsRewardsModel::OnMissionRewarded(
    const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& rewards) {
  // The event delivers uncollected rewards, and the filter needs the reward inside each, so Item
  // is taken out first.
  AddAutoCollected(Seq(rewards).Select([](const auto& reward) { return reward->Item; }));
}

void CollectablesWildCardsRewardsModel::OnObjectivesCompleted(
    const std::vector<std::shared_ptr<missions::Objective>>& objectives) {
  for (const auto& objective : objectives) AddAutoCollected(objective->Rewards);
}

void CollectablesWildCardsRewardsModel::AddAutoCollected(const rewards::RewardSeq& rewards) {
  // Two filters in a row: first the wildcards among the rewards, then those of them that need no
  // collecting by the player.
  AddCollectedWildCardRewards(CollectablesExtensions::GetAutoCollectedCollectablesBoxRewards(
      rewards::CollectableBoxes::GetWildCardsFromRewards(rewards)));
}

void CollectablesWildCardsRewardsModel::AddCollectedWildCardRewards(
    Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> rewards) {
  // Unlike an assignment, insert does not replace a reward already held under the same Id.
  for (const auto& reward : rewards) _rewards.insert({reward->Id, reward});
}

}  // namespace qs::collectables
