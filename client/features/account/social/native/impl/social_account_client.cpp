/*
 * Runs sign-in and sign-out over the bridges and turns their answers into promises and events. A
 * sign-in begins with RequestStatus: an account that is already signed in settles the promise at
 * once, otherwise the bridge's SignIn follows and OnSignInComplete settles it. There is one
 * promise for sign-in and one for sign-out, shared by the account types. Init has to come before a
 * request, since a bridge that is not initialised gets the request refused.
 */
#include "client/features/account/social/native/impl/social_account_client.h"

#include <algorithm>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/promise_utils.h"

namespace qs::account {
namespace {

// The error must not be null. It is copied out of its pointer, so that whoever rethrows it can
// catch a SocialAccountError and not a pointer.
std::exception_ptr FailureOf(const NativeErrorPtr& error) { return std::make_exception_ptr(*error); }

// A Java failure must not leave the promise pending, since that would block every later request.
void AskBridge(ISocialAccountNativeBridge& bridge, void (ISocialAccountNativeBridge::*request)(), BasePromise& answer) {
  try {
    (bridge.*request)();
  } catch (...) {
    answer.ReportFail(std::current_exception());
  }
}

}  // namespace

SocialAccountClient::SocialAccountClient(const std::vector<std::shared_ptr<ISocialAccountNativeBridge>>& bridges) {
  for (const auto& bridge : bridges) {
    // The events do not name their network, and an error has no account to tell it by, so the
    // handlers capture the type by value.
    const AccountType type = bridge->AccountType();
    auto& answers = *bridge->EventNotifier;
    answers.OnRevoked += {this, &SocialAccountClient::OnRevoked};
    answers.OnSignInComplete += {this, [this, type](const NativeAccountPtr& account, const NativeErrorPtr& error) {
                                   OnSignInComplete(type, account, error);
                                 }};
    answers.OnSignOutComplete += {this, [this, type](const NativeErrorPtr& error) { OnSignOutComplete(type, error); }};
    answers.OnStatusRequestComplete +=
        {this, [this, type](const std::optional<SocialAccountStatus>& status, const NativeErrorPtr& error) {
           OnStatusRequestComplete(type, status, error);
         }};
    _nativeBridges[type] = bridge;
  }
}

template <class Config>
void SocialAccountClient::Configure(const Config& config) {
  // Config::Type finds the bridge, and the cast below then recovers its Init, which the common
  // interface lacks. A missing bridge is only logged here; a later request for that type fails.
  ISocialAccountNativeBridge* bridge = Find(Config::Type);
  if (!bridge) {
    Write(qs::LogLevel::Warn, "Failed to initialise {0}: unsupported platform", EnumName(Config::Type));
  } else if (auto* configurable = dynamic_cast<IConfigurableNativeBridge<Config>*>(bridge)) {
    configurable->Init(config);
  } else {
    Write(qs::LogLevel::Warn, "The native bridge for {0} takes another configuration", EnumName(Config::Type));
  }
}

std::shared_ptr<IPromise<NativeAccountPtr>> SocialAccountClient::SignIn(AccountType type) {
  return Request(type, _signInPromise, &ISocialAccountNativeBridge::RequestStatus);
}

std::shared_ptr<IPromise<>> SocialAccountClient::SignOut(AccountType type) {
  return Request(type, _signOutPromise, &ISocialAccountNativeBridge::SignOut);
}

template <class... Ts>
std::shared_ptr<IPromise<Ts...>> SocialAccountClient::Request(AccountType type,
                                                              std::shared_ptr<Promise<Ts...>>& current,
                                                              void (ISocialAccountNativeBridge::*request)()) {
  ISocialAccountNativeBridge* bridge = Find(type);
  std::string refusal;
  if (!bridge || !bridge->IsSupported()) {
    refusal = Format("The requested account type {0} is not supported", EnumName(type));
  } else if (!bridge->IsInitialised()) {
    refusal = Format("The native bridge for the requested account type {0} is not initialised", EnumName(type));
  }
  if (!refusal.empty()) {
    Write(qs::LogLevel::Warn, refusal);
    // The refusal leaves current untouched, so a request that is already running goes on.
    return FailedPromise<Ts...>(refusal);
  }
  // A second call joins the running request, even for another type: SignIn for Google during a
  // pending SignIn for Facebook gets the promise that Facebook's answer will settle.
  if (current && current->State() == PromiseState::Pending) return current;
  // Stored in current before the bridge is asked, because a handler that runs within that call
  // looks for the promise there. The local copy is still the right one to return if such a handler
  // starts another request and replaces current.
  const auto promise = current = Make<Promise<Ts...>>();
  AskBridge(*bridge, request, *promise);  // some answers come before it returns
  return promise;
}

bool SocialAccountClient::IsAccountTypeSupported(AccountType type) const {
  const auto* bridge = Find(type);
  return bridge && bridge->IsSupported();
}

bool SocialAccountClient::IsSignedIn(AccountType type) const {
  // Find needs no null check here, since a supported type has a bridge.
  if (IsAccountTypeSupported(type)) return Find(type)->IsSignedIn();
  Write(qs::LogLevel::Warn, "The requested account type {0} is not supported, returning false for IsSignedIn",
        EnumName(type));
  return false;
}

// The constructor passes no level on, so the bridges keep their own until this is called.
void SocialAccountClient::SetLogLevel(qs::LogLevel level) {
  _logLevel = level;
  for (const auto& [type, bridge] : _nativeBridges) bridge->SetLogLevel(level);
}

ISocialAccountNativeBridge* SocialAccountClient::Find(AccountType type) const {
  const auto found = _nativeBridges.find(type);
  return found == _nativeBridges.end() ? nullptr : found->second.get();
}

// The order of the branches matters. A cancelled request ends the sign-in even if a status came
// with it. An error of another kind beside a readable status is passed over, and the status
// decides.
void SocialAccountClient::OnStatusRequestComplete(AccountType type, const std::optional<SocialAccountStatus>& status,
                                                  const NativeErrorPtr& error) {
  const auto promise = _signInPromise;
  // An answer that comes too late must not open the network's sign-in screen.
  if (!promise || promise->State() != PromiseState::Pending) {
    Write(qs::LogLevel::Info, "OnStatusRequestCompleteHandler was invoked without a sign-in being in progress");
  } else if (error && error->Type() == NativeErrorType::Cancelled) {
    Write(qs::LogLevel::Info, "Request closed");
    promise->ReportFail(FailureOf(error));
  } else if (!status) {
    // error is not null here: the notifier leaves out the status only when it has an error to give
    // instead.
    promise->ReportFail(FailureOf(error));
  } else if (ISocialAccountNativeBridge* bridge = Find(type); !bridge->IsInitialised()) {
    // Checked again because the bridge's state may have changed since Request looked at it. Find
    // cannot give null, as the constructor stored a bridge for each type it attached this handler
    // for.
    constexpr const char* kUninitialised = "Trying to sign-in using an uninitialised native bridge";
    Write(qs::LogLevel::Warn, kUninitialised);
    promise->ReportFail(std::make_exception_ptr(Exception(kUninitialised)));
  } else if (status->IsSignedIn && status->Account) {
    // Only the promise learns of this account. It is not added to _signedInAccounts and SignedIn
    // is not raised, so a later sign-out may find no account to report.
    promise->Dispatch(status->Account);
  } else {
    // The promise stays pending until OnSignInComplete, unless the call itself throws.
    AskBridge(*bridge, &ISocialAccountNativeBridge::SignIn, *promise);
  }
}

void SocialAccountClient::OnSignInComplete(AccountType type, const NativeAccountPtr& account,
                                           const NativeErrorPtr& error) {
  const auto promise = _signInPromise;
  if (!promise) {
    Write(qs::LogLevel::Info, "OnSignInCompleteHandler was invoked without sign-in being in progress");
    return;
  }
  if (error || !account) {
    // An answer with neither account nor error is a failure too, so an error is made up for it;
    // otherwise FailureOf would have nothing to copy.
    const auto failure =
        error ? error
              : std::make_shared<SocialAccountError>("The sign-in gave no account", 0, NativeErrorType::SignInFailed);
    Write(qs::LogLevel::Warn, "Sign in failed to {0}: {1}", EnumName(type), failure->ToString());
    promise->ReportFail(FailureOf(failure));
    return;
  }
  Write(qs::LogLevel::Info, "Sign in succeeded to {0}: {1}", EnumName(type), account->ToString());
  // The former account of this type is removed first, which keeps the list at one a type. The list
  // is complete before the promise and the event are raised, so their handlers already see the new
  // account in it.
  TakeSignedInAccount(account->Type);
  _signedInAccounts.push_back(account);
  promise->Dispatch(account);
  SignedIn(account);
}

void SocialAccountClient::OnSignOutComplete(AccountType type, const NativeErrorPtr& error) {
  const auto promise = _signOutPromise;
  if (!promise) {
    Write(qs::LogLevel::Info, "OnSignOutCompleteHandler was invoked without sign-out being in progress");
  } else if (error) {
    Write(qs::LogLevel::Warn, "Sign out failed for account type {0}: {1}", EnumName(type), error->ToString());
    promise->ReportFail(FailureOf(error));
  } else {
    Write(qs::LogLevel::Info, "Sign out succeeded for {0}", EnumName(type));
    // Taken out before anyone is told, so handlers no longer find it in the list. It is null if no
    // sign-in was recorded, and SignedOut is raised all the same.
    const NativeAccountPtr account = TakeSignedInAccount(type);
    promise->Dispatch();
    SignedOut(account);
  }
}

// The answer does not tell whose account it was, so null is passed on and the list of signed-in
// accounts stays as it is.
void SocialAccountClient::OnRevoked(const NativeErrorPtr& error) {
  Write(qs::LogLevel::Warn, "Social account (of unknown type) was revoked.");
  Revoked(nullptr, error);
}

NativeAccountPtr SocialAccountClient::TakeSignedInAccount(AccountType type) {
  const auto found = std::ranges::find(_signedInAccounts, type, [](const auto& each) { return each->Type; });
  if (found == _signedInAccounts.end()) return nullptr;
  // Copied before the erase, which makes found invalid.
  const NativeAccountPtr account = *found;
  _signedInAccounts.erase(found);
  return account;
}

std::shared_ptr<ISocialAccountClient> MakeSocialAccountClient(
    std::vector<std::shared_ptr<ISocialAccountNativeBridge>> bridges) {
  return Make<SocialAccountClient>(bridges);
}

}  // namespace qs::account
