/*
 * Declares the service through which the client reads the account. Ids, token and balances are
 * passed through from the injected store, so there is no second copy to keep in step. The language
 * code is held here, because it is also saved in local storage.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/account/user_manager.h"
#include "client/core/account/user_service.h"

namespace qs::api::user {
class IUserApi;
}
namespace qs::utils {
class ILocalStorage;
}

namespace qs::account {

// The monitoring creates this service during the composition, so it can only inject what the first slots bind.
class UserService final : public Object, public IUserService {
 public:
  UserService();

  std::int64_t Balance() const override { return _store.Balance(); }
  std::int64_t CashbackBalance() const override { return _store.CashbackBalance(); }
  const std::string& LanguageCode() const override { return _languageCode; }
  const std::string& ApiToken() const override { return _store.ApiToken(); }
  // Refers to the store's own string, which changes when a record of another account arrives.
  const std::string& GameAccountId() const override { return _store.GameAccountId(); }
  const std::string& PlatformAccountId() const override { return _store.PlatformAccountId(); }
  std::shared_ptr<const account::FacebookUser> FacebookUser() const override;

  Task<> GetUser(CancellationToken cancellation) override;
  // An unsupported code is no error: the store's default is then used and saved. Read LanguageCode
  // afterwards to learn the language in use.
  void SetLanguageCode(std::string code) override;

 private:
  void RestoreLanguage();

  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnFacebookUser(const std::shared_ptr<const account::FacebookUser>& user);
  void OnUpdated();
  void OnApiTokenRefreshed();
  void OnUserChanged();
  void OnLanguageUpdated();

  IMutableUserManager& _store = Inject<IMutableUserManager>();
  utils::ILocalStorage& _storage = Inject<utils::ILocalStorage>();
  api::user::IUserApi& _api = Inject<api::user::IUserApi>();
  std::string _languageCode;
};

}  // namespace qs::account
