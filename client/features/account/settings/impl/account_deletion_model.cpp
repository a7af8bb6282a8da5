/*
 * Keeps what the init data says about account deletion and builds the player's deletion address
 * from it. Each delivery of init data replaces both the flag and the address with placeholders.
 * The placeholders are filled at each call of DeleteAccountUrl, so the result follows the current
 * profile, e-mail address and token.
 */
#include "client/features/account/settings/impl/account_deletion_model.h"

#include "api/init/records.h"
#include "api/user_profiles/records.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/account/profile/player_profile_stats_model.h"
#include "client/features/account/settings/impl/account_deletion_url.h"

namespace qs::account {

void AccountDeletionModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &AccountDeletionModel::HandleInitDataReceived});
}

void AccountDeletionModel::HandleInitDataReceived(const std::shared_ptr<api::init::IInitData>& data) {
  _isEnabled = AccountDeletionEnabledStatus::IsAccountDeletionEnabled(data->AbTesting);
  // Init data without settings also drops an address received earlier.
  _receivedAccountDeletionUrl =
      data->Settings ? AccountDeletionURL::GetAccountDeletionRedirectUrl(*data->Settings) : std::nullopt;
}

bool AccountDeletionModel::IsIOSPlatform() const { return device::IsApple(_context.Platform()); }

std::optional<std::string> AccountDeletionModel::DeleteAccountUrl() const {
  const auto profile = _profile.PlayerProfile().Value();
  // The parameters are string views. The temporary strings passed here live until the call has
  // returned, and the result owns its text.
  return AccountDeletionURL::GetDeleteAccountUrl(_receivedAccountDeletionUrl.value_or(""), _player.EmailAddress(),
                                                 profile ? profile->ProfileName : "", _player.PlatformAccountId(),
                                                 _context.ApiToken().value_or(""));
}

}  // namespace qs::account
