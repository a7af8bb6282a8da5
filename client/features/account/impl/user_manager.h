/*
 * Declares the in-memory store of the account: ids, token, balances, languages and linked social
 * accounts. Readers get references into it, while Update and SetLanguage write to it and raise the
 * inherited events.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/core/account/social_accounts_manager.h"
#include "client/core/account/user_manager.h"

namespace qs::account {

class UserManager final : public Object, public IMutableUserManager {
 public:
  local::SocialAccountsManager& SocialAccounts() override { return _socialAccounts; }
  const std::string& AppPreferredLanguage() const override { return _appPreferredLanguage; }
  const std::string& PreferredLanguage() const override { return _preferredLanguage; }
  const std::string& GameAccountId() const override { return _gameAccountId; }
  const std::string& PlatformAccountId() const override { return _platformAccountId; }
  const std::string& ApiToken() const override { return _apiToken; }
  std::int64_t CashbackBalance() const override { return _cashbackBalance; }
  const std::string& Language() const override { return _language; }
  std::int64_t Balance() const override { return _balance; }

  // A null record is ignored. Any other raises Updated, even if no value differs.
  void Update(const std::shared_ptr<api::shared::IPlayer>& player) override;
  void SetLanguage(const std::string& code) override;

 private:
  local::SocialAccountsManager _socialAccounts;
  // The language last asked for, supported or not; _appPreferredLanguage is what the app uses for
  // it.
  std::string _preferredLanguage;
  std::string _appPreferredLanguage;
  std::string _gameAccountId;
  std::string _platformAccountId;
  std::string _apiToken;
  std::int64_t _cashbackBalance = 0;
  std::int64_t _balance = 0;
  // Comes from the player record and is independent of SetLanguage.
  std::string _language;
};

}  // namespace qs::account
