#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "api/init/forward.h"
#include "api/shared/forward.h"
#include "api/social_networks/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/network/http_client_configuration.h"
#include "client/features/account/social/impl/social_account_lists.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::account {

class IAuthenticationService;
class IUserService;
class SocialSignInService;

enum class SocialSignInModelState { Ready, InitializationPending, InitializationInProgress, InitializationFailed };

// Replaces its sign-in service at every start and whenever the player's token changes. The former service stays in use
// until the new one is initialised, and after that until its last sign-in or sign-out has ended.
class SocialSignInModel final : public SocialAccountLists {
 public:
  void Initialize() override;
  void Reset() override;

  std::optional<bool> AreAccountsKnown() const override;
  Task<> CatchUp() override;
  bool IsAnyAccountConnected() const override { return _isAnyAccountConnected; }
  bool IsAccountSupported(AccountType type) const override;
  std::string GetFacebookPicture(int width, int height) const override;
  std::vector<AccountType> UnconnectedAccounts() const override;

  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SignIn(AccountType type) override;
  std::shared_ptr<IPromise<SocialAccountDetails>> SignOut(AccountType type) override;
  std::shared_ptr<IPromise<>> SignOutOnDevice(AccountType type) override;
  std::shared_ptr<IPromise<std::int64_t>> Migrate(const MigratedAccount& account) override;

 private:
  using BonusPtr = std::shared_ptr<api::social_networks::IBonus>;
  using PlayerPtr = std::shared_ptr<api::shared::IPlayer>;
  using SignInPromise = std::shared_ptr<Promise<std::shared_ptr<const SignInResponse>>>;

  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnApiTokenRefreshed(const std::string& token);
  void OnUserChanged();
  void ForgetConflict();

  void SetUp();
  Task<> ReplaceService();
  Task<> RefreshConnectedAccounts();

  // Fails the promise of an unknown type, or while there is no service yet. Otherwise returns null.
  template <class... Ts>
  std::shared_ptr<IPromise<Ts...>> Refuse(AccountType type, const char* refusal) const;
  template <class... Ts>
  std::shared_ptr<IPromise<Ts...>> KeepServiceFor(std::shared_ptr<IPromise<Ts...>> promise);

  Task<> FinishSignIn(AccountType type, BonusPtr bonus, PlayerPtr player, SignInPromise result);
  void FailSignIn(const std::exception_ptr& failure, std::shared_ptr<SocialSignInService> service,
                  const SignInPromise& result);
  Task<> FinishMigration(std::shared_ptr<SocialSignInService> service, std::int64_t gameAccountId,
                         std::shared_ptr<Promise<std::int64_t>> result);
  // Returns whether the token is a new one.
  bool AdoptToken(const PlayerPtr& player);
  // Marks the account as signed out once the service has done so. The name is for the log.
  template <class... Ts>
  std::shared_ptr<IPromise<Ts...>> FollowSignOut(const char* name, AccountType type,
                                                 std::shared_ptr<IPromise<Ts...>> signOut);

  Container& _container = Inject<Container>();
  IAuthenticationService& _authentication = Inject<IAuthenticationService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IUserService& _user = Inject<IUserService>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  network::HttpClientConfiguration& _configuration = Inject<network::HttpClientConfiguration>();

  SocialSignInModelState _state = SocialSignInModelState::InitializationPending;
  std::optional<bool> _isListKnown;  // of the connected accounts; absent until its response
  bool _isAnyAccountConnected = false;
  std::shared_ptr<SocialSignInService> _service;  // null until the first one is initialised
  // Only the service that reported the conflict can migrate, so a new token must not replace it.
  std::shared_ptr<SocialSignInService> _conflictedService;
  std::map<const BasePromise*, std::shared_ptr<SocialSignInService>> _servicesInUse;
};

}  // namespace qs::account
