/*
 * Provides the shared steps for offering uncollected mission rewards in a pop-up. Subscribe
 * registers the occasions for an attempt: changed rewards, mission news and the arrival of the
 * missions. HasRewardsToSort tells whether there is anything to work on, From picks the rewards of
 * one source, and TryOffer opens the pop-up with them.
 */
#include "client/features/missions/mission_rewards_handler.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "api/shared/records.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::missions {

using rewards::UncollectedRewardList;

void MissionRewardsHandler::Subscribe() {
  TryOn(_rewards.Updated);
  TryOn(MissionNews());
  TryWhenTrue(_missions.MissionsReceived().OnChange);
}

Event<>& MissionRewardsHandler::MissionNews() { return _missions.MissionsUpdatedPostprocess; }

bool MissionRewardsHandler::HasRewardsToSort() const {
  // Rewards alone are not enough: the missions must have been received too.
  return _missions.MissionsReceived().Value() && !_rewards.UncollectedRewards().empty();
}

const UncollectedRewardList& MissionRewardsHandler::All() const { return _rewards.UncollectedRewards(); }

// Called several times in each frame, so it copies only what it finds.
UncollectedRewardList MissionRewardsHandler::From(rewards::RewardSourceType source) const {
  UncollectedRewardList found;
  std::ranges::copy_if(All(), std::back_inserter(found), [&](const auto& each) { return each->Source == source; });
  return found;
}

bool MissionRewardsHandler::TryOffer(const views::CataloguedView& popup, UncollectedRewardList rewards) {
  // Returning false without opening a view lets a caller go on to another source.
  if (rewards.empty()) return false;
  _viewManager.OpenView(popup, {.Payload = views::Payload(std::move(rewards))});
  return true;
}

}  // namespace qs::missions
