#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>

#include "client/core/account/facebook_user.h"

// The social accounts known on this device, not those that the backend has linked to the player.
namespace qs::account::local {

enum class SocialAccount { Facebook };

class ISocialAccount {
 public:
  virtual ~ISocialAccount() = default;
  virtual SocialAccount Type() const = 0;
  virtual const std::string& Id() const = 0;
  virtual const std::string& UserName() const = 0;
};

class FacebookSocialAccount final : public ISocialAccount {
 public:
  explicit FacebookSocialAccount(std::shared_ptr<const FacebookUser> user) : RawAccountDetails(std::move(user)) {}

  SocialAccount Type() const override { return SocialAccount::Facebook; }
  const std::string& Id() const override { return RawAccountDetails->Id; }
  const std::string& UserName() const override { return RawAccountDetails->Name; }

  std::shared_ptr<const FacebookUser> RawAccountDetails;
};

// Holds at most one account for each network.
class SocialAccountsManager {
 public:
  bool HasAccount(SocialAccount type) const { return _accounts.contains(type); }
  // Null if there is none.
  std::shared_ptr<ISocialAccount> GetAccount(SocialAccount type) const {
    return HasAccount(type) ? _accounts.at(type) : nullptr;
  }

  void Add(const std::shared_ptr<ISocialAccount>& account) { _accounts[account->Type()] = account; }
  void Remove(SocialAccount type) { _accounts.erase(type); }
  void RemoveAll() { _accounts.clear(); }

 private:
  std::map<SocialAccount, std::shared_ptr<ISocialAccount>> _accounts;
};

}  // namespace qs::account::local
