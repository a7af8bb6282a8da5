/*
 * Turns the tasks of the profile service into promises and takes in the profiles that the service
 * announces.
 */
#include "client/features/account/profile/impl/player_profile_stats_model.h"

#include "base/promise_bridge.h"
#include "client/core/account/profile_service.h"

namespace qs::account {

void PlayerProfileStatsModel::Initialize() {
  _service.PlayerProfileReceived += {this, &PlayerProfileStatsModel::OnProfileReceived};
}

int PlayerProfileStatsModel::MaxNameLength() const { return _service.MaxNameLength(); }

// The promise carries no profile; that arrives through the event, which the service raises before
// its task completes.
std::shared_ptr<IPromise<>> PlayerProfileStatsModel::Startup() { return ToPromise(_service.RequestPlayerProfile()); }

std::shared_ptr<IPromise<>> PlayerProfileStatsModel::ChangeUserName(const std::string& name) {
  return ToPromise(_service.ChangeUserName(name));
}

}  // namespace qs::account
