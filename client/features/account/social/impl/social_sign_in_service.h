#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "api/social_networks/forward.h"
#include "base/container.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/features/account/social/native/social_account_client.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::account {

class SocialAccountRestClient;

// Signs in on the device and links the account on the backend. Each instance has its own native client, and refuses to
// sign in or out until it is initialised.
//
// A sign-in screen can stay open for any time, so whoever signs in or out keeps the service until the promise settles.
// The promises hold only their listeners; otherwise an unanswered one would keep the service forever.
class SocialSignInService final : public Object {
 public:
  using BonusPtr = std::shared_ptr<api::social_networks::IBonus>;
  using PlayerPtr = std::shared_ptr<api::shared::IPlayer>;

  SocialSignInService();

  // Asks the backend for the networks and prepares those that this device supports.
  Task<> Initialise();

  bool IsSupported(AccountType type) const;
  // As the backend last reported them.
  const SocialAccountDetails& ConnectedAccounts() const { return _connectedAccounts; }
  // The supported networks without a connected account.
  std::vector<AccountType> UnconnectedAccounts() const;
  Task<SocialAccountDetails> RefreshConnectedAccounts();

  // Fails with a ConflictedAccountsException if the account belongs to another game account. It then stays signed in on
  // the device, for Migrate. Fails with a SocialSignInServiceException if the request fails.
  std::shared_ptr<IPromise<BonusPtr, PlayerPtr>> SignIn(AccountType type);
  // Keeps one of the two game accounts of a conflict that this service has reported.
  Task<std::shared_ptr<api::social_networks::IMigrationResponse>> Migrate(std::int64_t gameAccountIdToKeep);

  std::shared_ptr<IPromise<>> SignOutOnDevice(AccountType type);
  // Also unlinks the account on the backend. The result is the remaining accounts.
  std::shared_ptr<IPromise<SocialAccountDetails>> SignOut(AccountType type);

 private:
  using NativeAccountPtr = std::shared_ptr<const NativeSocialAccount>;
  using SignInPromise = std::shared_ptr<Promise<BonusPtr, PlayerPtr>>;

  template <class Config>
  void Configure(const std::optional<Config>& config);

  void Store(SocialAccountDetails accounts);
  Task<> Connect(NativeAccountPtr account, SignInPromise result);
  std::exception_ptr Remember(const NativeAccountPtr& account, const api::social_networks::IConnectResponse& conflict);
  void SignOutAfterFailure(AccountType type, std::exception_ptr failure, const SignInPromise& result);
  Task<> Logout(AccountType type, std::shared_ptr<Promise<SocialAccountDetails>> result);

  // A promise that has failed because the service is not initialised.
  template <class... Ts>
  std::shared_ptr<IPromise<Ts...>> Refuse(const char* action, AccountType type) const;

  template <class... Args>
  void Write(LogLevel level, std::string_view message, const Args&... args) const;

  ISocialAccountClient& _client = Inject<ISocialAccountClient>();
  SocialAccountRestClient& _restClient = Inject<SocialAccountRestClient>();
  bool _isInitialised = false;
  SocialAccountDetails _connectedAccounts;
  std::map<std::int64_t, NativeAccountPtr> _conflicts;  // by the ids of both game accounts
};

}  // namespace qs::account
