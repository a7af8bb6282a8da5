#include "client/features/account/social/native/impl/json_parser.h"
#include "client/features/account/social/native/impl/social_account_object_factories.h"

namespace qs::account {
namespace {

NativeErrorType GoogleErrorType(int statusCode) {
  switch (statusCode) {
    case -2:
      return NativeErrorType::SignOutFailed;
    case 4:  // SIGN_IN_REQUIRED
      return NativeErrorType::SignInRequired;
    case 5:  // INVALID_ACCOUNT
      return NativeErrorType::InvalidAccount;
    case 7:  // NETWORK_ERROR
      return NativeErrorType::NoNetwork;
    case 8:  // INTERNAL_ERROR
      return NativeErrorType::InternalError;
    case 15:  // TIMEOUT
      return NativeErrorType::Timeout;
    case 16:     // CANCELED
    case 12501:  // SIGN_IN_CANCELLED
      return NativeErrorType::Cancelled;
    case 12500:  // SIGN_IN_FAILED
      return NativeErrorType::SignInFailed;
    case 12502:  // SIGN_IN_CURRENTLY_IN_PROGRESS
      return NativeErrorType::SignInCurrentlyInProgress;
    default:
      return NativeErrorType::Unknown;
  }
}

}  // namespace

NativeAccountPtr GoogleAccountFactory::CreateAccount(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& account) -> NativeAccountPtr {
    if (account.IsNull()) return nullptr;
    using Text = std::optional<std::string>;
    return std::make_shared<NativeSocialAccount>(NativeSocialAccount{
        .Id = Parser::Value<Text>(account, {"id"}),
        .Token = Parser::Value<Text>(account, {"idToken"}),
        .FirstName = Parser::Value<Text>(account, {"givenName"}),
        .LastName = Parser::Value<Text>(account, {"familyName"}),
        .Email = Parser::Value<Text>(account, {"email"}),
        .PhotoUrl = Parser::Value<Text>(account, {"photoUrl"}),
        .Type = AccountType::Google,
    });
  });
}

NativeErrorPtr GoogleAccountFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) -> NativeErrorPtr {
    if (error.IsNull()) return nullptr;
    const int code = Parser::Need<int>(error, "statusCode");
    const auto message = Parser::Need<std::optional<std::string>>(error, "message");
    return std::make_shared<SocialAccountError>(message.value_or(""), code, GoogleErrorType(code), json);
  });
}

SocialAccountStatus GoogleAccountFactory::CreateAccountStatus(const std::string& json) const {
  if (json.empty()) return {};
  return {.Account = CreateAccount(json), .IsSignedIn = true};
}

}  // namespace qs::account
