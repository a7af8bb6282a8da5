#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/social_networks/forward.h"
#include "base/event.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/features/account/social_account.h"

namespace qs::account {

// A network's account that is linked to the game account. Without a value, the backend has not sent that member.
struct SocialAccount {
  std::optional<std::string> Id;
  std::string Name;
  std::optional<std::string> Email;
  std::string AccountPhotoUrl;
  AccountType Type = AccountType::Unknown;
  std::optional<bool> Enabled;
};

// The same account as the backend lists it.
struct SocialAccountDetail {
  account::AccountType AccountType = account::AccountType::Unknown;
  std::string Name;
  std::string Image;
  std::optional<bool> Enabled;
};
using SocialAccountDetails = std::vector<SocialAccountDetail>;

// One of two game accounts that compete for one network's account.
struct MigratedAccount {
  bool IsLocalAccount = false;
  std::shared_ptr<api::social_networks::IAccountInfo> AccountInfo;
};
// The game account of this device first.
using MigratedAccounts = std::vector<MigratedAccount>;

struct SignInResponse {
  bool IsConflicted = false;  // the player must choose one of AccountsToMigrate
  std::int64_t BonusAmount = 0;
};

// Links the player's game account to accounts of social networks. For the type Unknown, every promise fails at once.
class ISocialSignInModel {
 public:
  virtual ~ISocialSignInModel() = default;

  Event<bool> OnConnectedAccountsUpdated;  // true if the backend's list has arrived, false if that failed

  // Whether the networks and the connected accounts are known. Absent while they are being fetched.
  virtual std::optional<bool> AreAccountsKnown() const { return true; }
  // Fetches again what could not be fetched.
  virtual Task<> CatchUp() { return Task<>::FromResult(); }
  // Stays true once the game account had an account connected.
  virtual bool IsAnyAccountConnected() const = 0;
  // Whether this device supports signing in with that account type. False until the networks are known.
  virtual bool IsAccountSupported(AccountType type) const = 0;
  // Also true for an account that the player has signed out of.
  virtual bool IsConnected(AccountType type) const = 0;
  // Whether the account is connected and signed in.
  virtual bool IsAccountEnabled(AccountType type) const = 0;
  // The URL of the player's picture at that size; empty without a connected Facebook account.
  virtual std::string GetFacebookPicture(int width, int height) const = 0;
  virtual std::vector<AccountType> UnconnectedAccounts() const = 0;
  virtual const std::vector<std::shared_ptr<SocialAccount>>& ConnectedAccounts() const = 0;
  virtual const MigratedAccounts& AccountsToMigrate() const = 0;

  // A conflict between two game accounts counts as success: see SignInResponse.
  virtual std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SignIn(AccountType type) = 0;
  // Also unlinks the account on the backend, whose remaining list is the result.
  virtual std::shared_ptr<IPromise<SocialAccountDetails>> SignOut(AccountType type) = 0;
  virtual std::shared_ptr<IPromise<>> SignOutOnDevice(AccountType type) = 0;
  // Keeps this one of AccountsToMigrate. The result is the amount of the bonus.
  virtual std::shared_ptr<IPromise<std::int64_t>> Migrate(const MigratedAccount& account) = 0;
};

}  // namespace qs::account
