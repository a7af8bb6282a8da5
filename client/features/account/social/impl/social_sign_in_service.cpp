/*
 * Joins the native sign-in on the device with the backend's record of linked accounts. Initialise
 * must succeed first, because it passes the backend's configurations to the native client, and
 * until then requests are refused or answered with nothing. A sign-in runs on the device and then
 * in Connect, which ends in success, in a conflict or in a sign-out from the device. Conflicting
 * accounts stay in _conflicts until Migrate succeeds with one of them, so the same instance has to
 * handle both calls.
 */
#include "client/features/account/social/impl/social_sign_in_service.h"

#include <algorithm>

#include "api/social_networks/records.h"
#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/promise_utils.h"
#include "client/features/account/social/impl/social_account_exceptions.h"
#include "client/features/account/social/impl/social_account_rest_client.h"

namespace qs::account {

using api::social_networks::IConnectResponse;
using api::social_networks::IMigrationResponse;

SocialSignInService::SocialSignInService() {
  // Lines of the native client go to the common log under the client's own name instead of this
  // service's.
  _client.Loggers += {this, [](LogLevel level, const std::string& line) {
                        Log::LogWithLevel(level, LogSource(TypeKey::Of<ISocialAccountClient>()), line);
                      }};
}

template <class... Args>
void SocialSignInService::Write(LogLevel level, std::string_view message, const Args&... args) const {
  // The client's log level also limits the service's own messages, so one setting governs both.
  if (level >= _client.LogLevel()) Log::LogWithLevel(level, this, message, args...);
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> SocialSignInService::Refuse(const char* action, AccountType type) const {
  const std::string refusal = Format(
      "Attempted to {0} social account of type {1} when SocialAccountService is not "
      "initialised",
      action, EnumName(type));
  Write(LogLevel::Warn, refusal);
  return FailedPromise<Ts...>(refusal);
}

Task<> SocialSignInService::Initialise() {
  // Cleared first, so a repeated initialisation that fails leaves the service refusing requests.
  _isInitialised = false;
  ConfigResponse configs;
  try {
    configs = co_await _restClient.Config();
  } catch (const std::exception& failure) {
    Write(LogLevel::Warn, "Retrieve all social network configs failed {0}", failure.what());
    // Logged here and thrown on, since the model has to learn of the failure to mark its state and
    // allow another attempt.
    throw;
  }
  Write(LogLevel::Info, "All social network configs are retrieved");
  Write(LogLevel::Debug, configs.ToString());
  Configure(configs.Google);
  Configure(configs.Apple);
  Configure(configs.Facebook);
  // Set even if a network had no configuration. A missing one costs just that network and not the
  // whole service.
  _isInitialised = true;
}

template <class Config>
void SocialSignInService::Configure(const std::optional<Config>& config) {
  // A type that this device's client does not support is skipped silently. The warning below is
  // for a supported type that the backend did not configure.
  if (!_client.IsAccountTypeSupported(Config::Type)) return;
  if (!config) {
    Write(LogLevel::Warn, "Could not create social account config object, unsupported account type ${0}?",
          Config::Type);
    return;
  }
  Write(LogLevel::Info, "Initialising client with accountType: {0}", Config::Type);
  _client.Init(*config);
}

bool SocialSignInService::IsSupported(AccountType type) const {
  if (_isInitialised) return _client.IsAccountTypeSupported(type);
  Write(LogLevel::Warn,
        "Attempted to call IsSupported for social account of type {0} when SocialAccountService is not initialised",
        type);
  return false;
}

std::vector<AccountType> SocialSignInService::UnconnectedAccounts() const {
  if (!_isInitialised) {
    Write(LogLevel::Warn, "Attempted to get UnconnectedSocialNetworks when SocialAccountService is not initialised");
    return {};
  }
  std::vector<AccountType> types = {AccountType::Apple, AccountType::Google, AccountType::Facebook};
  std::erase_if(types, [this](AccountType type) {
    // A listed account counts as connected whatever its Enabled says. If the client supports
    // Google and Facebook and the list holds Facebook, the result is Google alone.
    return !IsSupported(type) || std::ranges::count(_connectedAccounts, type, &SocialAccountDetail::AccountType) > 0;
  });
  return types;
}

void SocialSignInService::Store(SocialAccountDetails accounts) {
  Write(LogLevel::Info, "Refreshing list of connected social accounts");
  // The backend's list replaces the former one as a whole, so accounts that it no longer names
  // disappear.
  _connectedAccounts = std::move(accounts);
}

Task<SocialAccountDetails> SocialSignInService::RefreshConnectedAccounts() {
  Write(LogLevel::Debug, "Refreshing list of accounts");
  try {
    auto accounts = co_await _restClient.ConnectedAccounts();
    Write(LogLevel::Info, "List of accounts refreshed");
    // Reached only after a successful response, so a failed refresh keeps the former list.
    Store(std::move(accounts));
  } catch (const std::exception& failure) {
    Write(LogLevel::Warn, "Refresh list of accounts failed {0}", failure.what());
    throw;
  }
  co_return _connectedAccounts;
}

std::shared_ptr<IPromise<SocialSignInService::BonusPtr, SocialSignInService::PlayerPtr>> SocialSignInService::SignIn(
    AccountType type) {
  if (!_isInitialised) return Refuse<BonusPtr, PlayerPtr>("connect", type);
  Write(LogLevel::Debug, "Connect of {0}...", type);
  const auto result = Make<Promise<BonusPtr, PlayerPtr>>();
  // The native client finishes first. Its account, with the token that the backend needs, is
  // handed to Connect, which then settles the result. If the native step fails, the backend is not
  // called.
  _client.SignIn(type)
      ->Then({this, [this, result](const NativeAccountPtr& account) { Spawn(Connect(account, result)); }})
      ->Fail({this, [this, type, result](const std::exception_ptr& failure) {
                Write(LogLevel::Warn, "Native sign-in for {0} failed {1}", type, MessageOf(failure));
                result->ReportFail(failure);
              }});
  return result;
}

Task<> SocialSignInService::Connect(NativeAccountPtr account, SignInPromise result) {
  Write(LogLevel::Info, "Native sign-in succeeded for {0}", account->Type);
  Write(LogLevel::Debug, "Begin connect api call");
  std::shared_ptr<IConnectResponse> response;
  std::exception_ptr refusal;
  try {
    response = co_await _restClient.Connect(account);
    // A conflict needs both accounts, as Remember reads the ids of both. Throwing here sends an
    // incomplete one down the same path as a failed request.
    if (response->OtherAccountInfo && !response->CurrentAccountInfo) {
      throw InvalidOperationException("The backend reports a conflict without this player's account.");
    }
  } catch (...) {
    refusal = std::current_exception();
  }
  if (refusal) {
    // The backend has not linked the account, so the device should not stay signed in to it.
    SignOutAfterFailure(account->Type, refusal, result);
    co_return;
  }
  Write(LogLevel::Info, "Connect api call succeeded");
  if (response->OtherAccountInfo) {
    // The conflict travels as a failure, which the model recognises by its exception type. The
    // device stays signed in, because Migrate still needs the native account.
    result->ReportFail(Remember(account, *response));
  } else {
    result->Dispatch(response->Bonus, response->User);
  }
}

std::exception_ptr SocialSignInService::Remember(const NativeAccountPtr& account, const IConnectResponse& conflict) {
  const auto& current = conflict.CurrentAccountInfo;
  const auto& other = conflict.OtherAccountInfo;
  Write(LogLevel::Info, "Conflicted accounts detected: {0} and {1}", current->GameAccountId, other->GameAccountId);
  // The player may keep either game account, so both ids lead to the same native account. For a
  // conflict between 7 and 9, Migrate accepts 7 as well as 9.
  _conflicts[current->GameAccountId] = _conflicts[other->GameAccountId] = account;
  return std::make_exception_ptr(ConflictedAccountsException(current, other));
}

void SocialSignInService::SignOutAfterFailure(AccountType type, std::exception_ptr failure,
                                              const SignInPromise& result) {
  Write(LogLevel::Warn, "Connect api call failed {0}, now trying to sign out from device for {1}", MessageOf(failure),
        type);
  // The caller hears of the failure after the attempt to sign out has ended, whether it worked or
  // not. The reported cause is the failed connect, and trouble with the sign-out is just logged.
  SignOutOnDevice(type)
      ->Then({this, [this, type] { Write(LogLevel::Info, "{0} account is signed out on device.", type); }})
      ->Fail({this,
              [this, type](const std::exception_ptr& reason) {
                Write(LogLevel::Warn, "Could not sign out from {0} account on device due to {1}.", type,
                      MessageOf(reason));
              }})
      ->Finally(
          [result, failure] { result->ReportFail(std::make_exception_ptr(SocialSignInServiceException(failure))); });
}

Task<std::shared_ptr<IMigrationResponse>> SocialSignInService::Migrate(std::int64_t gameAccountIdToKeep) {
  Write(LogLevel::Debug, "Begin migrate api call");
  const auto conflict = _conflicts.find(gameAccountIdToKeep);
  if (conflict == _conflicts.end()) {
    const std::string refusal =
        Format("Attempted to migrate a user id which is not cached via a previous conflict: {0}", gameAccountIdToKeep);
    Write(LogLevel::Warn, refusal);
    throw Exception(refusal);
  }
  // This copy keeps the account alive during the request and identifies its entries afterwards,
  // when the iterator may no longer be valid.
  const auto account = conflict->second;
  std::shared_ptr<IMigrationResponse> response;
  try {
    response = co_await _restClient.Migrate(account, gameAccountIdToKeep);
  } catch (const std::exception& failure) {
    Write(LogLevel::Warn, "Migrate api call failed {0}", failure.what());
    throw;
  }
  Write(LogLevel::Info, "Migrate api call succeeded");
  // Removes both ids of the conflict, because they share one account pointer: keeping 7 also drops
  // 9. A failed request does not get here, so its conflict can be tried again.
  std::erase_if(_conflicts, [&](const auto& each) { return each.second == account; });
  co_return response;
}

std::shared_ptr<IPromise<>> SocialSignInService::SignOutOnDevice(AccountType type) {
  // Just the device is signed out. The backend is not told, and _connectedAccounts stays as it is.
  return _isInitialised ? _client.SignOut(type) : Refuse<>("sign out on device", type);
}

std::shared_ptr<IPromise<SocialAccountDetails>> SocialSignInService::SignOut(AccountType type) {
  if (!_isInitialised) return Refuse<SocialAccountDetails>("disconnect", type);
  const auto result = Make<Promise<SocialAccountDetails>>();
  // The device comes first. If its sign-out fails, the backend is not asked and the account stays
  // linked there.
  _client.SignOut(type)
      ->Then({this, [this, type, result] { Spawn(Logout(type, result)); }})
      ->Fail([result](auto reason) { result->ReportFail(reason); });
  return result;
}

Task<> SocialSignInService::Logout(AccountType type, std::shared_ptr<Promise<SocialAccountDetails>> result) {
  Write(LogLevel::Info, "Success native sign out for: {0}", type);
  try {
    // The response names the accounts that remain, so it can replace the list without another
    // request.
    Store(co_await _restClient.Logout(type));
  } catch (const std::exception& failure) {
    Write(LogLevel::Warn, "API logout call failed with exception {0}", failure.what());
    // The device is already signed out at this point, and that is not undone. The list also stays
    // as it was.
    result->ReportFail(std::make_exception_ptr(SocialSignInServiceException(std::current_exception())));
    co_return;
  }
  Write(LogLevel::Info, "Successful API logout call for {0} account", type);
  result->Dispatch(_connectedAccounts);
}

}  // namespace qs::account
