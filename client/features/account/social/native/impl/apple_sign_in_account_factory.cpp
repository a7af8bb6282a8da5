#include "client/features/account/social/native/impl/json_parser.h"
#include "client/features/account/social/native/impl/social_account_object_factories.h"

namespace qs::account {
namespace {

using OptionalText = std::optional<std::string>;

NativeErrorType AppleErrorType(const OptionalText& domain, int code) {
  if (domain == "com.orvane.signinwithapple") {
    return code == 1000 || code == 1002 ? NativeErrorType::Unsupported : NativeErrorType::Unknown;
  }
  if (domain != "com.apple.AuthenticationServices.AuthorizationError") return NativeErrorType::Unknown;
  switch (code) {
    case 1001:
      return NativeErrorType::Cancelled;
    case 1002:  // invalid response
      return NativeErrorType::InternalError;
    case 1003:
      return NativeErrorType::NotHandled;
    case 1004:
      return NativeErrorType::SignInFailed;
    default:
      return NativeErrorType::Unknown;
  }
}

}  // namespace

NativeAccountPtr AppleSignInAccountFactory::CreateAccount(const std::string& json) const {
  return Parser::ToObject(json, [](const Json& account) -> NativeAccountPtr {
    if (account["user"].IsNull()) return nullptr;
    const Json fullName = Parser::Need<Json>(account, "fullName");
    return std::make_shared<NativeSocialAccount>(NativeSocialAccount{
        .Id = Parser::Value<OptionalText>(account, {"user"}),
        .Token = Parser::Value<OptionalText>(account, {"authorizationCode"}),
        .FirstName = Parser::Value<OptionalText>(fullName, {"givenName"}),
        .LastName = Parser::Value<OptionalText>(fullName, {"familyName"}),
        .Email = Parser::Value<OptionalText>(account, {"email"}),
        .Type = AccountType::Apple,
    });
  });
}

NativeErrorPtr AppleSignInAccountFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) -> NativeErrorPtr {
    if (error.IsNull()) return nullptr;
    const OptionalText description = Parser::Value<OptionalText>(error, {"description"});
    const int code = Parser::Value<int>(error, {"code"});
    const OptionalText domain = Parser::Value<OptionalText>(error, {"domain"});
    return std::make_shared<SocialAccountError>(description.value_or(""), code, AppleErrorType(domain, code), json);
  });
}

NativeErrorPtr AppleSignInAccountFactory::CreateInitError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) -> NativeErrorPtr {
    if (error.IsNull()) return nullptr;
    const int code = Parser::Value<int>(error, {"code"});
    return std::make_shared<SocialAccountError>(Parser::Value<OptionalText>(error, {"description"}).value_or(""), code,
                                                code == 1000 ? NativeErrorType::Unsupported : NativeErrorType::Unknown,
                                                json);
  });
}

SocialAccountStatus AppleSignInAccountFactory::CreateAccountStatus(const std::string& json) const {
  return Parser::ToObject(json, [this](const Json& status) -> SocialAccountStatus {
    if (status["isSignedIn"].IsNull()) return {};
    return {.Account = CreateAccount(status["account"].Or("")),
            .IsSignedIn = Parser::Value<bool>(status, {"isSignedIn"})};
  });
}

}  // namespace qs::account
