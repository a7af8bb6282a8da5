/*
 * Narrows the waiting rewards first to this handler's sources and then to events that are not
 * over, and hands what is left to the popup of the derived class.
 */
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"

#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::rewards {

bool BaseUncollectedRewardsHandler::TryExecuteAction() {
  if (_rewards.UncollectedRewards().empty()) return false;
  const auto ofSources = UncollectedRewardsUtilities::FilterBySourceTypes(_rewards.UncollectedRewards(), _sources);
  auto waiting = LiveOpsRewards::FilterOutFinishedLiveOpsEvents(ofSources, _liveOps).ToVector();
  if (waiting.empty()) return false;
  // Only a non-empty list gets here, so an implementation can count on at least one reward.
  ShowUncollectedRewardsPopup(std::move(waiting));
  return true;
}

void BaseUncollectedRewardsHandler::Subscribe() { TryOn(_rewards.Updated); }

}  // namespace qs::rewards
