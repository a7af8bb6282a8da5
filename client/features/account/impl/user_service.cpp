/*
 * Puts the account store behind one service and connects it with network, local storage and
 * listeners. Player records, whether routed or fetched by GetUser, go into the store, whose events
 * come back here and are raised again as the service's own. The language comes from local storage
 * at construction, or else from the device.
 */
#include "client/features/account/impl/user_service.h"

#include "api/user/client.h"
#include "base/log/log.h"
#include "client/core/account/social_accounts_manager.h"
#include "client/core/device/language_util.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/local_storage.h"

namespace qs::account {
namespace {

constexpr const char* kLanguageKey = "user_language";

// A tag such as en-US is cut to en.
std::string TwoLetterDeviceLanguage() { return device::LanguageUtil::GetIETFSystemLanguage().substr(0, 2); }

}  // namespace

UserService::UserService() {
  // Runs before the store's events are connected, so this first choice of a language is not
  // relayed as LanguageUpdated.
  RestoreLanguage();

  _store.Updated += {this, &UserService::OnUpdated};
  _store.ApiTokenRefreshed += {this, &UserService::OnApiTokenRefreshed};
  _store.UserChanged += {this, &UserService::OnUserChanged};
  _store.LanguageUpdated += {this, &UserService::OnLanguageUpdated};

  auto& dataRouter = Inject<network::IDataRouterService>();
  dataRouter.Subscribe<api::shared::IPlayer>({this, &UserService::OnPlayer});
  dataRouter.Subscribe<const account::FacebookUser>({this, &UserService::OnFacebookUser});
}

void UserService::RestoreLanguage() {
  _languageCode = _storage.GetString(kLanguageKey, "");
  // SetLanguageCode also saves the device's language, so later starts find it in the storage.
  if (_languageCode.empty()) SetLanguageCode(TwoLetterDeviceLanguage());
}

void UserService::SetLanguageCode(std::string code) {
  _store.SetLanguage(code);
  // The store does not know a restored language, so after an empty code it may still have none.
  if (_store.AppPreferredLanguage().empty()) return;
  // Read back from the store, which may have replaced an unsupported code by its default.
  _languageCode = _store.AppPreferredLanguage();
  _storage.SetString(kLanguageKey, _languageCode);
}

std::shared_ptr<const account::FacebookUser> UserService::FacebookUser() const {
  const auto account = _store.SocialAccounts().GetAccount(local::SocialAccount::Facebook);
  // A missing account gives null. The cast to a reference throws std::bad_cast if the entry has
  // another type.
  return account ? dynamic_cast<local::FacebookSocialAccount&>(*account).RawAccountDetails : nullptr;
}

// The store raises its events before this task completes.
Task<> UserService::GetUser(CancellationToken cancellation) { _store.Update(co_await _api.GetUser(cancellation)); }

void UserService::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) { _store.Update(player); }

void UserService::OnFacebookUser(const std::shared_ptr<const account::FacebookUser>& user) {
  _store.SocialAccounts().Add(std::make_shared<local::FacebookSocialAccount>(user));
}

void UserService::OnUpdated() {
  Log::Debug(this, "Updated");
  Updated();
}

void UserService::OnApiTokenRefreshed() {
  Log::Debug(this, "ApiTokenRefreshed");
  // Unlike the other relayed events, this one carries its value.
  ApiTokenRefreshed(_store.ApiToken());
}

void UserService::OnUserChanged() {
  Log::Debug(this, "UserChanged");
  UserChanged();
}

void UserService::OnLanguageUpdated() {
  Log::Debug(this, "LanguageUpdated");
  LanguageUpdated();
}

}  // namespace qs::account
