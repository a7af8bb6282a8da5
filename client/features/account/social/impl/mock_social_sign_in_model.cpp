/*
 * Plays the part of the social sign-in service with fixed delays and made-up answers. Sign-in and
 * sign-out run as coroutines that wait, look at the held keys and then throw or return, and
 * ToPromise turns them into the promises callers expect. The account lists kept by the base class
 * are updated along the way.
 */
#include "client/features/account/social/impl/mock_social_sign_in_model.h"

#include "api/social_networks/records.h"
#include "base/enum_name.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
#include "client/core/network/api_exception.h"
#include "client/features/account/social/impl/social_account_exceptions.h"
#include "client/features/account/social/native/native_social_account.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/waits.h"

namespace qs::account {
namespace {

const TimeSpan kShortDelay = TimeSpan::FromSeconds(2);
const TimeSpan kLongDelay = TimeSpan::FromSeconds(5);

// The character's own value is used as the key code, so callers pass lower-case letters.
bool IsHeld(char key) { return Engine::Current().Get<InputSystem>().KeyHeld(static_cast<Key>(key)); }

MigratedAccount EmptyAccount(bool isLocal) {
  using namespace api::social_networks;
  // Only Type is set on each currency, so the popup finds an entry for all three and formats its
  // default value.
  AccountResponse summary;
  for (const char* type : {"coins", "gems", "zarnel"}) {
    summary.Currencies.push_back(std::make_shared<Currency>(Currency{.Type = type}));
  }
  return {.IsLocalAccount = isLocal,
          .AccountInfo =
              std::make_shared<AccountInfo>(AccountInfo{.UserSummary = std::make_shared<AccountResponse>(summary),
                                                        .Starscapes = std::make_shared<StarscapeDetails>()})};
}

template <class T>
Task<T> After(TimeSpan delay, T value) {
  co_await Delay(delay);
  co_return value;
}

}  // namespace

std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> MockSocialSignInModel::SignIn(AccountType type) {
  return ToPromise(AnswerSignIn(type));
}

Task<std::shared_ptr<const SignInResponse>> MockSocialSignInModel::AnswerSignIn(AccountType type) {
  // Keys are read after the wait, so a key must still be down two seconds after the call. If
  // several are held, the first check below wins: C and A together cancel.
  co_await Delay(kShortDelay);
  if (IsHeld('c')) throw SocialAccountError("", 1, NativeErrorType::Cancelled);
  if (IsHeld('f')) throw SocialAccountError("", 1, NativeErrorType::SignInFailed);
  if (IsHeld('e')) throw Exception("Object reference not set to an instance of an object");
  if (IsHeld('a')) {
    // Wrapped like a server refusal, so that the exception's constructor maps the code back to
    // IncorrectAccountUsed.
    constexpr int kWrongAccount = static_cast<int>(SocialAccountErrorType::IncorrectAccountUsed);
    throw SocialSignInServiceException(std::make_exception_ptr(network::ApiException(kWrongAccount, "")));
  }
  if (type == AccountType::Facebook) PutTestAccount(true);
  // Set before the answer is returned, so the accounts are there once the caller learns of the
  // conflict. The local one comes first, as the popup's presenter expects.
  _accountsToMigrate = {EmptyAccount(true), EmptyAccount(false)};
  co_return std::make_shared<SignInResponse>(SignInResponse{.IsConflicted = true, .BonusAmount = 100'000});
}

std::shared_ptr<IPromise<SocialAccountDetails>> MockSocialSignInModel::SignOut(AccountType type) {
  return ToPromise(AnswerSignOut(type));
}

Task<SocialAccountDetails> MockSocialSignInModel::AnswerSignOut(AccountType type) {
  co_await Delay(kLongDelay);
  // F is the only key that matters here, read after five seconds.
  if (IsHeld('f')) throw SocialAccountError("test", 4, NativeErrorType::Timeout, "{}");
  if (type == AccountType::Facebook) PutTestAccount(false);
  co_return SocialAccountDetails();
}

std::shared_ptr<IPromise<>> MockSocialSignInModel::SignOutOnDevice(AccountType type) {
  // Only Apple succeeds, after the long delay; other types get a promise that has already failed.
  if (type == AccountType::Apple) return ToPromise(Delay(kLongDelay));
  return FailedPromise("cannot SignOutOnDevice accountType: " + EnumName(type));
}

std::shared_ptr<IPromise<std::int64_t>> MockSocialSignInModel::Migrate(const MigratedAccount&) {
  // The chosen account is ignored, and the result is 10,000 after two seconds.
  return ToPromise(After<std::int64_t>(kShortDelay, 10'000));
}

void MockSocialSignInModel::PutTestAccount(bool isEnabled) {
  Put({.Id = "id",
       .Name = "test",
       .Email = "test@quellstar.example",
       .Type = AccountType::Facebook,
       .Enabled = isEnabled});
}

}  // namespace qs::account
