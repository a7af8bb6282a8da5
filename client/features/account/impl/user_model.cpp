/*
 * Follows the player's experience and platform id from the records on the data router. RefreshUser
 * publishes the backend's answer on that same router, so this model receives it through OnPlayer
 * like any other record.
 */
#include "client/features/account/impl/user_model.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_service.h"

namespace qs::account {

void UserModel::Initialize() { _dataRouter.Subscribe<api::shared::IPlayer>({this, &UserModel::OnPlayer}); }

void UserModel::Reset() {
  // Otherwise a record with the same version would be dropped after the reset and the experience
  // would stay null.
  _experienceVersion = kNoVersion;
  _experience.Set(nullptr);
  _platformAccountId.clear();
}

void UserModel::ResetUser() { Spawn(_meridial.DeactivatePlatformAccount()); }

Task<> UserModel::RefreshUser(bool refreshUser, bool refreshUncollectedRewards, CancellationToken cancellation) {
  if (!refreshUser && !refreshUncollectedRewards) co_return;
  const api::init::GameUpdateRequest request{.User = refreshUser, .UncollectedRewards = refreshUncollectedRewards};
  const auto update = co_await _meridial.GameUpdateCall(request, cancellation);
  // Published only if it was both requested and delivered.
  if (refreshUser && update->User) _dataRouter.Publish<api::shared::IPlayer>(update->User);
  if (refreshUncollectedRewards && update->UncollectedRewards) {
    _dataRouter.Publish<network::RecordList<api::shared::IUncollectedReward>>(*update->UncollectedRewards);
  }
}

void UserModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // Must come before the update, since versions are compared within one account: a new account's
  // version 3 would lose against a stored 40.
  if (_account.HasChanged(*player)) _experienceVersion = kNoVersion;
  if (player->Experience) UpdateExperience(*player);
  if (player->PlatformAccountId) _platformAccountId = *player->PlatformAccountId;
}

// Records can arrive out of order. One without a version always counts.
void UserModel::UpdateExperience(api::shared::IPlayer& player) {
  if (player.UpdateVersion) {
    // After version 5, another 5 or a late 4 is dropped, and 6 is taken.
    if (*player.UpdateVersion <= _experienceVersion) return;
    _experienceVersion = *player.UpdateVersion;
  }
  _experience.Set(player.Experience);
}

}  // namespace qs::account
