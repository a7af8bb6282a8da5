#include <algorithm>

#include "client/features/account/social/native/impl/json_parser.h"
#include "client/features/account/social/native/impl/social_account_object_factories.h"

namespace qs::account {
namespace {

using Text = std::optional<std::string>;

constexpr const char* kFacebookOAuthException = "OAuthException";

// Errors of the application's own Facebook layer.
NativeErrorType ParseNativePluginError(int code) {
  return code == 0      ? NativeErrorType::Cancelled
         : code == 9999 ? NativeErrorType::SignInRequired
                        : NativeErrorType::Unknown;
}

bool IsNewSignInNeeded(int subCode) {
  constexpr int kSubCodes[] = {
      458,  // the application is not installed
      459,  // the user is checkpointed
      460,  // the password has changed
      463,  // expired
      464,  // the user is unconfirmed
      467,  // invalid access token
      492,  // invalid session
  };
  return std::ranges::find(kSubCodes, subCode) != std::end(kSubCodes);
}

NativeErrorType GraphErrorType(int code) {
  if (code >= 200 && code <= 299) return NativeErrorType::InternalError;  // a missing permission
  switch (code) {
    case 2:        // the service is unavailable
    case 4:        // too many calls
    case 10:       // permission denied
    case 17:       // too many calls of this user
    case 341:      // application limit reached
    case 506:      // duplicate post
    case 1609005:  // error posting a link
      return NativeErrorType::InternalError;
    case 102:  // session
    case 190:  // the access token has expired
    case 2500:
      return NativeErrorType::SignInRequired;
    default:
      return NativeErrorType::Unknown;
  }
}

NativeErrorType AndroidErrorType(const Text& type, int code, int subCode) {
  if (type == "NativePluginException") return ParseNativePluginError(code);
  if (type == kFacebookOAuthException || IsNewSignInNeeded(subCode)) return NativeErrorType::SignInRequired;
  return GraphErrorType(code);
}

NativeErrorType IosGraphErrorType(const Json& error) {
  const Json& info = error["userInfo"];
  const Json& response = info["com.facebook.sdk:FBSDKGraphRequestErrorParsedJSONResponseKey"];
  const Json& subCode = info["com.facebook.sdk:FBSDKGraphRequestErrorGraphErrorSubcodeKey"];
  const Json& code = info["com.facebook.sdk:FBSDKGraphRequestErrorGraphErrorCodeKey"];
  if (response["body"]["error"]["type"].Or("") == kFacebookOAuthException) return NativeErrorType::SignInRequired;
  if (!subCode.IsNull() && IsNewSignInNeeded(subCode.As<int>())) return NativeErrorType::SignInRequired;
  return code.IsNull() ? NativeErrorType::Unknown : GraphErrorType(code.As<int>());
}

NativeErrorType IosErrorType(const Text& domain, int code, const Json& error) {
  if (domain == "com.facebook.sdk.login") return NativeErrorType::SignInFailed;
  if (domain == "com.orvane.facebook") return ParseNativePluginError(code);
  if (domain != "com.facebook.sdk.core") return NativeErrorType::Unknown;
  constexpr int kNetwork = 4, kGraphRequest = 8, kAccessTokenRequired = 10;
  return code == kNetwork               ? NativeErrorType::NoNetwork
         : code == kGraphRequest        ? IosGraphErrorType(error)
         : code == kAccessTokenRequired ? NativeErrorType::SignInRequired
                                        : NativeErrorType::Unknown;
}

// The parts that Android and iOS write alike.
NativeSocialAccount ReadFacebookAccount(const Json& account, std::string_view tokenName) {
  return {
      .Id = Parser::Value<Text>(account, {"id"}),
      .Token = Parser::Value<Text>(account, {"accessToken", tokenName}),
      .LastName = Parser::Value<Text>(account, {"last_name"}),
      .Email = Parser::Value<Text>(account, {"email"}),
      .PhotoUrl = Parser::Value<Text>(account, {"picture", "data", "url"}),
      .Type = AccountType::Facebook,
  };
}

}  // namespace

NativeAccountPtr FacebookAccountFactory::CreateAccount(const std::string& json) const {
  return Parser::ToObject(json, [this](const Json& account) -> NativeAccountPtr {
    if (account.Members().empty()) return nullptr;
    return std::make_shared<NativeSocialAccount>(ReadAccount(account));
  });
}

SocialAccountStatus FacebookAccountFactory::CreateAccountStatus(const std::string& json) const {
  const bool isSignedIn = Parser::ToObject(json, [](const Json& account) { return !account["accessToken"].IsNull(); });
  return {.Account = CreateAccount(json), .IsSignedIn = isSignedIn};
}

NativeSocialAccount AndroidFacebookAccountFactory::ReadAccount(const Json& account) const {
  NativeSocialAccount read = ReadFacebookAccount(account, "token");
  read.FirstName = Parser::Value<Text>(account, {"first_name"});
  return read;
}

NativeErrorPtr AndroidFacebookAccountFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) -> NativeErrorPtr {
    if (error.IsNull()) return nullptr;
    const int code = Parser::Value<int>(error, {"errorCode"});
    const int subCode = Parser::Value<int>(error, {"subErrorCode"});
    const Text type = Parser::Value<Text>(error, {"errorType"});
    return std::make_shared<SocialAccountError>(Parser::Value<Text>(error, {"errorMessage"}).value_or(""), code,
                                                AndroidErrorType(type, code, subCode), json);
  });
}

NativeSocialAccount IosFacebookAccountFactory::ReadAccount(const Json& account) const {
  NativeSocialAccount read = ReadFacebookAccount(account, "tokenString");
  const bool hasFirstName = !account["first_name"].IsNull();
  read.FirstName = Parser::Value<Text>(account, {hasFirstName ? "first_name" : "name"});
  read.TrackingMode = Parser::Value<Text>(account, {"tracking_mode"});
  return read;
}

NativeErrorPtr IosFacebookAccountFactory::CreateError(const std::string& json) const {
  return Parser::ToObject(json, [&](const Json& error) -> NativeErrorPtr {
    if (error.IsNull()) return nullptr;
    const Text domain = Parser::Value<Text>(error, {"domain"});
    const int code = Parser::Value<int>(error, {"code"});
    return std::make_shared<SocialAccountError>(Parser::Value<Text>(error, {"description"}).value_or(""), code,
                                                IosErrorType(domain, code, error), json);
  });
}

}  // namespace qs::account
