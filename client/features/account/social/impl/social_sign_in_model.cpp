/*
 * Keeps the player's social accounts for the rest of the client and carries out sign-in, sign-out
 * and the choice between two conflicting game accounts. A known API token makes SetUp spawn
 * ReplaceService, which initialises a new SocialSignInService, publishes it in _service and then
 * loads the list of accounts. Requests go to that service, and their results update the lists
 * before the caller's promise is settled. A sign-in or migration may bring another token, which is
 * stored for the next start while the running session keeps the former one.
 */
#include "client/features/account/social/impl/social_sign_in_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/social_networks/records.h"
#include "base/log/kit_log.h"
#include "base/log/log.h"
#include "base/promise_utils.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/app/restart_manager.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/social/impl/social_account_exceptions.h"
#include "client/features/account/social/impl/social_sign_in_service.h"

namespace qs::account {

using api::init::IInitData;

namespace {

constexpr const char* kCannotConnect = "Cannot connect Account with Unknown AccountType.";
constexpr const char* kCannotSignOut = "Cannot sign out of the UNKNOWN account type";

// A missing bonus and a bonus without an amount both count as 0.
std::int64_t AmountOf(const std::shared_ptr<api::social_networks::IBonus>& bonus) {
  return bonus ? bonus->Amount.value_or(0) : 0;
}

}  // namespace

void SocialSignInModel::Initialize() {
  _dataRouter.Subscribe<IInitData>({this, &SocialSignInModel::OnInitData});
  _user.ApiTokenRefreshed += {this, &SocialSignInModel::OnApiTokenRefreshed};
  _user.UserChanged += {this, &SocialSignInModel::OnUserChanged};
  // The token may already be configured before the subscriptions exist. If it is not, this call
  // does nothing and a later event starts the set-up.
  SetUp();
}

// The account of the stored token is loaded next. Without one, the start registers a new installation.
void SocialSignInModel::Reset() {
  const std::string token = _context.ApiToken().value_or("");
  if (!token.empty()) _configuration.AddApiKey(network::kApiToken, token);
  // Absent means that no answer has come yet. CatchUp repeats the request on false alone, so it
  // leaves the list to the coming set-up.
  _isListKnown.reset();
  ForgetConflict();
}

// Nobody can choose between its accounts any more.
void SocialSignInModel::ForgetConflict() {
  _accountsToMigrate.clear();
  _conflictedService = nullptr;
}

// The data itself is not read. Its arrival is just the moment to look for a token again.
void SocialSignInModel::OnInitData(const std::shared_ptr<IInitData>&) { SetUp(); }
void SocialSignInModel::OnApiTokenRefreshed(const std::string&) { SetUp(); }

// The accounts were linked to the former game account.
void SocialSignInModel::OnUserChanged() {
  _connectedAccounts.clear();
  _isAnyAccountConnected = false;
}

// A stored token is not enough: until the start has handed it to the HTTP client, the backend refuses every request.
void SocialSignInModel::SetUp() {
  if (!Trim(_configuration.GetApiKey(network::kApiToken)).empty()) Spawn(ReplaceService());
}

Task<> SocialSignInModel::ReplaceService() {
  using enum SocialSignInModelState;
  _state = InitializationInProgress;
  // The new service stays local until it is initialised. If that fails, _service still holds the
  // former one, and SignIn and SignOut go on working with it, because Refuse looks at _service and
  // not at _state.
  const auto service = _container.Resolve<SocialSignInService>();
  try {
    co_await service->Initialise();
  } catch (const std::exception& failure) {
    // A late failure must not undo the success of a later attempt.
    if (_state == InitializationInProgress) _state = InitializationFailed;
    kit::Log::Info("Social Account Service Initialisation failed: {0}", failure.what());
    co_return;
  }
  // The service must be in place before the state becomes Ready, as IsAccountSupported then uses
  // it without a null check.
  _service = service;
  _state = Ready;
  co_await RefreshConnectedAccounts();
}

Task<> SocialSignInModel::RefreshConnectedAccounts() {
  // The copy keeps this service alive during the request, even if ReplaceService swaps _service
  // meanwhile.
  const auto service = _service;
  if (!service) co_return;
  bool isRefreshed = false;
  try {
    const SocialAccountDetails accounts = co_await service->RefreshConnectedAccounts();
    for (const auto& each : accounts) {
      _isAnyAccountConnected = true;
      // The whole entry is replaced, so an Id and Email from an earlier sign-in are dropped: the
      // list does not carry them.
      Put({.Name = each.Name, .AccountPhotoUrl = each.Image, .Type = each.AccountType, .Enabled = each.Enabled});
    }
    isRefreshed = true;
  } catch (const std::exception&) {  // the service has logged it
  }
  // A failure stores false rather than leaving the value absent, which is what lets CatchUp ask
  // again.
  _isListKnown = isRefreshed;
  OnConnectedAccountsUpdated(isRefreshed);
}

Task<> SocialSignInModel::CatchUp() {
  if (_state == SocialSignInModelState::InitializationFailed) SetUp();
  // An absent value is left alone, because the first request is then still to come or under way.
  if (_isListKnown == false) co_await RefreshConnectedAccounts();
}

std::optional<bool> SocialSignInModel::AreAccountsKnown() const {
  // There are three answers: false after a failed set-up or list request, true once the list has
  // arrived, and absent while either is still pending.
  if (_state == SocialSignInModelState::InitializationFailed) return false;
  return _state == SocialSignInModelState::Ready ? _isListKnown : std::nullopt;
}

bool SocialSignInModel::IsAccountSupported(AccountType type) const {
  // This also answers false while a replacement is being initialised, although the former service
  // can still sign in.
  if (_state != SocialSignInModelState::Ready) return false;
  const device::Platform platform = _context.Platform();
  if (type == AccountType::Apple && platform == device::Platform::Android) return false;
  if (type == AccountType::Google && device::IsApple(platform)) return false;
  return type != AccountType::Unknown && _service->IsSupported(type);
}

std::string SocialSignInModel::GetFacebookPicture(int width, int height) const {
  const auto account = Find(AccountType::Facebook);
  if (!account || account->AccountPhotoUrl.empty()) return {};
  const std::string& url = account->AccountPhotoUrl;
  // Continues whatever query the address already has. For a width and height of 50, "a.jpg"
  // becomes "a.jpg?width=50&height=50", "a.jpg?x=1" gets "&width=50&height=50", and "a.jpg?x=1&"
  // gets the same without another "&".
  const char* separator = url.find('?') == std::string::npos ? "?" : url.ends_with('&') ? "" : "&";
  return Format("{0}{1}width={2}&height={3}", url, separator, width, height);
}

std::vector<AccountType> SocialSignInModel::UnconnectedAccounts() const {
  return _service ? _service->UnconnectedAccounts() : std::vector<AccountType>();
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> SocialSignInModel::Refuse(AccountType type, const char* refusal) const {
  // The type is checked first, so an unknown one gives InvalidAccountTypeException even when there
  // is no service either.
  if (type == AccountType::Unknown) {
    return FailedPromise<Ts...>(std::make_exception_ptr(InvalidAccountTypeException(refusal)));
  }
  // Null tells the caller to go ahead, and it also guarantees that _service can be dereferenced.
  return _service ? nullptr : FailedPromise<Ts...>("The social networks are not known yet");
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> SocialSignInModel::KeepServiceFor(std::shared_ptr<IPromise<Ts...>> promise) {
  // The address serves as the key, which is unique as long as the promise lives. The entry is made
  // before Finally is attached, so the callback finds it even if the promise has already been
  // settled. Without the entry, a replaced service could be destroyed in the middle of its work.
  const BasePromise* key = promise.get();
  _servicesInUse[key] = _service;
  promise->Finally({this, [this, key] { _servicesInUse.erase(key); }});
  return promise;
}

std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SocialSignInModel::SignIn(AccountType type) {
  if (const auto refused = Refuse<std::shared_ptr<const SignInResponse>>(type, kCannotConnect)) return refused;
  // The caller gets a promise of its own, because the sign-in is complete only after the account
  // is stored and the authentication is renewed.
  const auto result = Make<Promise<std::shared_ptr<const SignInResponse>>>();
  KeepServiceFor(_service->SignIn(type))
      ->Then(
          {this, [this, type, result](const BonusPtr& bonus,
                                      const PlayerPtr& player) { Spawn(FinishSignIn(type, bonus, player, result)); }})
      ->Fail({this, [this, result, service = std::weak_ptr(_service)](const std::exception_ptr& failure) {
                // The service is the one that ran this sign-in. By now _service may be another
                // one, which knows nothing of the conflict.
                FailSignIn(failure, service.lock(), result);
              }});
  return result;
}

Task<> SocialSignInModel::FinishSignIn(AccountType type, BonusPtr bonus, PlayerPtr player, SignInPromise result) {
  SocialAccount account{.Type = type, .Enabled = true};
  if (player) {
    account.Id = player->GameAccountId;
    account.Name = player->Name;
    account.Email = player->EmailAddress;
  }
  // Stored before the first co_await, so the account is listed while the authentication is still
  // being renewed.
  Put(std::move(account));
  const bool isNewToken = AdoptToken(player);
  // The count is compared again after the dispatch. If it went from 2 to 3, a restart has been
  // started meanwhile and another is not needed. If it is still 2, nobody has loaded the new
  // token's account yet.
  const int restarts = _restarts.RestartAttempts();
  _isAnyAccountConnected = true;
  try {
    if (isNewToken) {
      _authentication.ClearToken();  // the next start asks for one in the name of the new account
    } else {
      // The game account is the same, so its authentication can be renewed at once without a
      // restart.
      co_await _authentication.ForceReauthenticate();
    }
  } catch (const std::exception& failure) {  // the player is signed in all the same
    _authentication.ClearToken();
    Log::Info(this, "Authentication failed with error message {0}", failure.what());
  }
  result->Dispatch(std::make_shared<SignInResponse>(SignInResponse{.BonusAmount = AmountOf(bonus)}));
  // The command that asked for the sign-in restarts the client. If a restart has ended that command meanwhile, do it
  // here, because the token may belong to another game account, which must be loaded.
  if (isNewToken && _restarts.RestartAttempts() == restarts) _restarts.Restart();
}

void SocialSignInModel::FailSignIn(const std::exception_ptr& failure, std::shared_ptr<SocialSignInService> service,
                                   const SignInPromise& result) {
  const auto* conflict = As<ConflictedAccountsException>(failure);
  if (!conflict) return result->ReportFail(failure);
  // A conflict is a question to the player and not a failure, so the promise succeeds with
  // IsConflicted. The service and both accounts are set before the dispatch, so that a listener
  // can read AccountsToMigrate and call Migrate straight away.
  _conflictedService = std::move(service);
  _accountsToMigrate = {{.IsLocalAccount = true, .AccountInfo = conflict->CurrentAccount},
                        {.IsLocalAccount = false, .AccountInfo = conflict->OtherAccount}};
  result->Dispatch(std::make_shared<SignInResponse>(SignInResponse{.IsConflicted = true}));
}

// Stores the token for the restart. Until then, the requests are still about the former account. The backend decides
// whether another game account comes with a token of its own.
bool SocialSignInModel::AdoptToken(const PlayerPtr& player) {
  // A null player can come from a repeated connect whose first response was lost. It changes
  // nothing, like a blank token or the one already stored.
  if (!player || Trim(player->ApiToken).empty() || player->ApiToken == _context.ApiToken()) return false;
  _context.SetApiToken(player->ApiToken);
  return true;
}

std::shared_ptr<IPromise<std::int64_t>> SocialSignInModel::Migrate(const MigratedAccount& account) {
  const auto service = _conflictedService ? _conflictedService : _service;
  if (!service) return FailedPromise<std::int64_t>("The social networks are not known yet");
  const auto result = Make<Promise<std::int64_t>>();
  // The id is read now, so the caller's account need not outlive this call. The service is passed
  // by value and thus stays alive until the migration ends.
  Spawn(FinishMigration(service, account.AccountInfo->GameAccountId, result));
  return result;
}

Task<> SocialSignInModel::FinishMigration(std::shared_ptr<SocialSignInService> service, std::int64_t gameAccountId,
                                          std::shared_ptr<Promise<std::int64_t>> result) {
  std::shared_ptr<api::social_networks::IMigrationResponse> response;
  try {
    response = co_await service->Migrate(gameAccountId);
  } catch (...) {
    _authentication.ClearToken();  // the backend may have changed the account all the same
    result->ReportFail(std::current_exception());
    // The conflict is not forgotten here, so the player can choose again with the same service.
    co_return;
  }
  const bool isNewToken = AdoptToken(response->User);
  _authentication.ClearToken();                 // it may belong to the account that was given up
  result->Dispatch(AmountOf(response->Bonus));  // the listeners may still read AccountsToMigrate
  ForgetConflict();
  _isAnyAccountConnected = true;
  if (!isNewToken) co_await RefreshConnectedAccounts();  // a new token still has to replace the former account's
}

std::shared_ptr<IPromise<SocialAccountDetails>> SocialSignInModel::SignOut(AccountType type) {
  if (const auto refused = Refuse<SocialAccountDetails>(type, kCannotSignOut)) return refused;
  return FollowSignOut("Sign Out", type, _service->SignOut(type));
}

std::shared_ptr<IPromise<>> SocialSignInModel::SignOutOnDevice(AccountType type) {
  if (const auto refused = Refuse<>(type, kCannotConnect)) return refused;
  return FollowSignOut("Sign Out on Device", type, _service->SignOutOnDevice(type));
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> SocialSignInModel::FollowSignOut(const char* name, AccountType type,
                                                                  std::shared_ptr<IPromise<Ts...>> signOut) {
  const auto result = Make<Promise<Ts...>>();
  KeepServiceFor(std::move(signOut))
      ->Then({this,
              [this, name, type, result](const Ts&... remaining) {
                // The entry is marked and not removed, so IsConnected stays true while
                // IsAccountEnabled turns false. This happens before the dispatch, so listeners
                // already see the account as signed out. A type that is not listed needs no mark.
                if (const auto account = Find(type)) account->Enabled = false;
                result->Dispatch(remaining...);
                Log::Info(this, "{0} completed successfully", name);
              }})
      ->Fail({this, [this, result](const std::exception_ptr& failure) {
                Log::Info(this, "Sign Out failed with error message {0}", MessageOf(failure));
                result->ReportFail(failure);
              }});
  return result;
}

}  // namespace qs::account
