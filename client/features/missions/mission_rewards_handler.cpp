#include "client/features/missions/mission_rewards_handler.h"

#include <utility>

#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::missions {

using rewards::UncollectedRewardSeq;

void MissionRewardsHandler::Subscribe() {
  TryOn(_rewards.Updated);
  TryOn(MissionNews());
  TryWhenTrue(_missions.MissionsReceived().OnChange);
}

Event<>& MissionRewardsHandler::MissionNews() { return _missions.MissionsUpdatedPostprocess; }

bool MissionRewardsHandler::HasRewardsToSort() const {
  return _missions.MissionsReceived().Value() && !_rewards.UncollectedRewards().empty();
}

UncollectedRewardSeq MissionRewardsHandler::All() const { return _rewards.UncollectedRewards(); }

UncollectedRewardSeq MissionRewardsHandler::From(rewards::RewardSourceType source) const {
  return rewards::UncollectedRewardsUtilities::FilterBySourceTypes(All(), {source});
}

bool MissionRewardsHandler::TryOffer(const views::CataloguedView& popup, const UncollectedRewardSeq& rewards) {
  rewards::UncollectedRewardList waiting = rewards.ToVector();
  if (waiting.empty()) return false;
  _viewManager.OpenView(popup, {.Payload = views::Payload(std::move(waiting))});
  return true;
}

}  // namespace qs::missions
