/*
 * Checks how the JSON that a network's native sign-in hands over becomes typed errors, accounts
 * and events. The first tests give text straight to the account factories and look at the error or
 * status that comes back. The later ones put a fake iOS layer below a real bridge: the layer keeps
 * callbacks it got in Init, the bridge calls the layer, and the answer travels through the event
 * notifier to the listeners. The fakes answer inside the call, so a result can be read as soon as
 * it returns, but Init must have come first.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/enum_name.h"
#include "client/features/account/social/native/impl/native_bridges.h"
#include "client/features/account/social/native/impl/social_account_client.h"
#include "client/features/account/social/native/native_bridge_factory.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"

namespace qs::account {
namespace {

using facebook_login::LoginTrackingMode;
using testing::ElementsAre;
using testing::IsEmpty;
using enum NativeErrorType;

// Joins the kind, the code and the message with spaces, so an empty message leaves a trailing
// space: code 12501 with a null message gives "Cancelled 12501 ". The error is dereferenced
// unchecked, so the text must describe one; blank text makes CreateError return null.
std::string ErrorOf(const ISocialAccountObjectFactory& factory, const std::string& json) {
  const auto error = factory.CreateError(json);
  return EnumName(error->Type()) + " " + std::to_string(error->Code) + " " + error->Message();
}

TEST(NativeErrors, OfGoogleFollowItsStatusCodes) {
  // Two codes may share a kind: 16 and 12501 are both Cancelled. A code without a kind of its own,
  // such as 9, becomes Unknown, and the error still carries the original number.
  const std::pair<int, NativeErrorType> cases[] = {
      {-2, SignOutFailed}, {-1, Unknown},         {4, SignInRequired}, {5, InvalidAccount},
      {7, NoNetwork},      {8, InternalError},    {9, Unknown},        {15, Timeout},
      {16, Cancelled},     {12500, SignInFailed}, {12501, Cancelled},  {12502, SignInCurrentlyInProgress}};
  for (const auto& [code, type] : cases) {
    const std::string number = std::to_string(code);
    EXPECT_EQ(ErrorOf(GoogleAccountFactory(), R"({"statusCode": )" + number + R"(, "message": "m"})"),
              EnumName(type) + " " + number + " m");
  }
  EXPECT_EQ(ErrorOf(GoogleAccountFactory(), R"({"statusCode": 12501, "message": null})"), "Cancelled 12501 ");
  // Blank text stands for no error and gives null, while an object that lacks its message throws.
  // A message that is present but null is accepted, as the case above shows.
  EXPECT_EQ(GoogleAccountFactory().CreateError(" "), nullptr);
  EXPECT_THROW(GoogleAccountFactory().CreateError(R"({"statusCode": 4})"), SocialAccountError);
}

TEST(NativeErrors, OfFacebookOnAndroidFollowTypeThenSubcodeThenCode) {
  // The rows show which member decides. For NativePluginException it is the code: 0 is Cancelled
  // although the subcode is 463, and 190 is Unknown although the same code without that type asks
  // for a new sign-in. Without a type, the subcode 463 turns 250 from InternalError into
  // SignInRequired. 299 is still InternalError and 300 is Unknown, which pins the upper end of
  // that range.
  const struct {
    const char* Type;
    int Code, SubCode;
    NativeErrorType Expected;
  } cases[] = {
      {"NativePluginException", 0, 463, Cancelled},
      {"NativePluginException", 9999, 0, SignInRequired},
      {"NativePluginException", 190, 0, Unknown},
      {"OAuthException", 1, 0, SignInRequired},
      {"", 190, 0, SignInRequired},
      {"", 250, 463, SignInRequired},
      {"", 250, 0, InternalError},
      {"", 299, 0, InternalError},
      {"", 300, 0, Unknown},
      {"", 1, 463, SignInRequired},
      {"", 1, 0, Unknown},
      {"", 1609005, 0, InternalError},
  };
  for (const auto& each : cases) {
    const std::string error = R"({"errorType": ")" + std::string(each.Type) + R"(", "errorCode": )" +
                              std::to_string(each.Code) + R"(, "subErrorCode": )" + std::to_string(each.SubCode) +
                              R"(, "errorMessage": "m"})";
    // The JSON is printed on a mismatch, since the loop gives no other hint at the failing row.
    EXPECT_EQ(AndroidFacebookAccountFactory().CreateError(error)->Type(), each.Expected) << error;
  }
}

TEST(NativeErrors, OnIosFollowTheirDomains) {
  const IosFacebookAccountFactory facebook;
  const AppleSignInAccountFactory apple;
  // Left without its closing brace, so that a row can either close it or add userInfo first. In
  // the same way, key below opens a member name with its quote and each row supplies the rest of
  // the name.
  const std::string graphError = R"({"domain": "com.facebook.sdk.core", "code": 8, "description": "m")";
  const std::string key = R"("com.facebook.sdk:FBSDKGraphRequestError)";
  // Code 8 in the core domain says nothing by itself and gives Unknown; the details in userInfo
  // then settle the kind, be it the type OAuthException in the parsed response, a subcode of 460
  // or a Graph code. A code is read within its domain: 10 in the core domain asks for a new
  // sign-in, 1 in the login domain is SignInFailed.
  const struct {
    const ISocialAccountObjectFactory& Factory;
    std::string Error;
    NativeErrorType Expected;
  } cases[] = {
      {facebook, R"({"domain": "com.facebook.sdk.core", "code": 4, "description": "m"})", NoNetwork},
      {facebook, R"({"domain": "com.facebook.sdk.core", "code": 10, "description": "m"})", SignInRequired},
      {facebook, R"({"domain": "com.facebook.sdk.login", "code": 1, "description": "m"})", SignInFailed},
      {facebook, R"({"domain": "com.orvane.facebook", "code": 0, "description": "m"})", Cancelled},
      {facebook, R"({"domain": "", "code": 4, "description": "m"})", Unknown},
      {facebook, graphError + "}", Unknown},
      {facebook,
       graphError + R"(, "userInfo": {)" + key +
           R"(ParsedJSONResponseKey": {"body": {"error": {"type": "OAuthException"}}}}})",
       SignInRequired},
      {facebook, graphError + R"(, "userInfo": {)" + key + R"(GraphErrorSubcodeKey": 460}})", SignInRequired},
      {facebook, graphError + R"(, "userInfo": {)" + key + R"(GraphErrorCodeKey": 200}})", InternalError},
      {facebook, graphError + R"(, "userInfo": {)" + key + R"(GraphErrorCodeKey": 102}})", SignInRequired},
      {apple, R"({"domain": "com.apple.AuthenticationServices.AuthorizationError", "code": 1000, "description": "m"})",
       Unknown},
      {apple, R"({"domain": "com.apple.AuthenticationServices.AuthorizationError", "code": 1001, "description": "m"})",
       Cancelled},
      {apple, R"({"domain": "com.orvane.signinwithapple", "code": 1002, "description": "m"})", Unsupported},
      {apple, R"({"domain": "", "code": 1001, "description": "m"})", Unknown},
  };
  for (const auto& each : cases) EXPECT_EQ(each.Factory.CreateError(each.Error)->Type(), each.Expected) << each.Error;
}

TEST(NativeStatus, TellsWhetherThePlayerIsSignedIn) {
  // An id is enough for an account, but a token is needed to count as signed in: {} gives no
  // account, and {"id": "7"} gives an account without a token and IsSignedIn false.
  const AndroidFacebookAccountFactory facebook;
  EXPECT_FALSE(facebook.CreateAccountStatus("{}").Account);
  const auto withoutToken = facebook.CreateAccountStatus(R"({"id": "7"})");
  EXPECT_FALSE(withoutToken.IsSignedIn);
  EXPECT_EQ(withoutToken.Account->Id, "7");
  EXPECT_FALSE(withoutToken.Account->Token);
}

// The iOS layer of an application that has one.
struct IosFacebook final : facebook_login::IosFacebookLayer {
  // Keeps the first of the four callbacks, the one for logins; this fake never answers through the
  // others.
  void Init(Answer login, Answer, Answer, Answer) override { Login = std::move(login); }
  // Answers before it returns. The empty second text means that there was no error.
  void LoginWithUserFields(const facebook_login::Texts&, const facebook_login::Texts&) override {
    Login(R"({"id": "7", "name": "Ada L", "accessToken": {"tokenString": "t"}, "tracking_mode": "limited"})", "");
  }
  void SetLoginTrackingMode(LoginTrackingMode mode) override { Mode = mode; }
  LoginTrackingMode GetLoginTrackingMode() const override { return Mode; }
  bool IsLoggedIn() const override { return HasLogin; }

  Answer Login;
  LoginTrackingMode Mode = LoginTrackingMode::Limited;
  bool HasLogin = false;
};

// Reports Denied whatever AppTrackingStatusUpdated announces, since the event carries its own
// value and changes nothing here.
struct TrackingStatus final : IAppTrackingStatusProvider {
  device::AppTrackingStatus AppTrackingStatus() const override { return device::AppTrackingStatus::Denied; }
};

// With stayLoggedIn set, a change of consent must not disturb a login that exists. Without a login
// the layer switches its mode at once, here to Enabled; with one, it keeps the old mode until the
// next SignIn, which applies Limited.
TEST(IosFacebookLogin, FollowsThePlayersConsentToTracking) {
  const auto layer = std::make_shared<IosFacebook>();
  const auto consent = std::make_shared<TrackingStatus>();
  const auto answers = Make<SocialAccountNativeEventNotifier>(std::make_shared<IosFacebookAccountFactory>());
  const auto bridge = Make<FacebookAccountNativeBridge>(
      answers, consent, std::make_shared<facebook_login::IosNativeBridge>(layer), /*stayLoggedIn=*/true);
  EXPECT_EQ(layer->Mode, LoginTrackingMode::Limited);
  consent->AppTrackingStatusUpdated(device::AppTrackingStatus::Authorized);
  EXPECT_EQ(layer->Mode, LoginTrackingMode::Enabled);

  layer->HasLogin = true;
  consent->AppTrackingStatusUpdated(device::AppTrackingStatus::Restricted);
  EXPECT_EQ(layer->Mode, LoginTrackingMode::Enabled);
  NativeAccountPtr account;
  // Subscribed before SignIn, because the fake layer answers during that call and the event would
  // be missed otherwise.
  answers->OnSignInComplete += [&](const NativeAccountPtr& signedIn, const NativeErrorPtr&) { account = signedIn; };
  bridge->SignIn();
  EXPECT_EQ(layer->Mode, LoginTrackingMode::Limited);
  ASSERT_TRUE(account);
  // The answer has a name but no first_name, so the whole name is used as the first name.
  EXPECT_EQ(account->FirstName, "Ada L");
  EXPECT_EQ(account->Token, "t");
  EXPECT_EQ(account->TrackingMode, "limited");
}

struct IosApple final : IosAppleSignInLayer {
  // Keeps the callbacks and still returns an error, so the sign-in can go on after a warning. The
  // token in the error text must not reach the log.
  std::string Init(Answer signIn, Answer status, std::function<void(const std::string&)> revoked) override {
    SignedIn = std::move(signIn);
    Status = std::move(status);
    Revoked = std::move(revoked);
    return R"({"code": 1000, "description": "too old", "token": "TOP-SECRET"})";
  }
  // Says that nobody is signed in, which makes the client go on to SignIn.
  void RequestStatus() override { Status(R"({"isSignedIn": false})", ""); }
  void SignIn() override {
    SignedIn(R"({"user": "7", "authorizationCode": "code", "fullName": {"givenName": "Ada"}})", "");
  }
  bool IsSupported() const override { return true; }
  // Counts as initialised once the callback is there, in spite of the error that Init returns.
  bool IsInitialised() const override { return SignedIn != nullptr; }

  Answer SignedIn, Status;
  std::function<void(const std::string&)> Revoked;
};

TEST(IosAppleSignIn, SignsInAndOut) {
  const LogLines warnings(LogLevel::Warn);
  const auto layer = std::make_shared<IosApple>();
  const auto bridge = std::make_shared<AppleSignInNativeBridge>(
      Make<SocialAccountNativeEventNotifier>(std::make_shared<AppleSignInAccountFactory>()), layer);
  const auto client = Make<SocialAccountClient>(std::vector<std::shared_ptr<ISocialAccountNativeBridge>>{bridge});
  std::vector<std::string> notes;
  // The authorization code of the answer serves as the account's token, hence "+code" in the
  // notes.
  client->SignedIn += [&](const NativeAccountPtr& account) { notes.push_back("+" + *account->Token); };
  client->SignedOut += [&](const NativeAccountPtr& account) { notes.push_back("-" + *account->Id); };
  client->Revoked += [&](const NativeAccountPtr&, const NativeErrorPtr& error) { notes.push_back(error->Message()); };
  client->Init(AppleConfig{.Id = "app"});
  EXPECT_THAT(warnings(), testing::Contains(testing::HasSubstr("too old")));
  EXPECT_THAT(warnings(), testing::Not(testing::Contains(testing::HasSubstr("TOP-SECRET"))));

  EXPECT_EQ(client->SignIn(AccountType::Apple)->State(), PromiseState::Fulfilled);
  // A revocation is passed on to the listeners, but the account stays in the list until SignOut
  // takes it out. That is why the size is still 1 and "revoked" comes before "-7".
  layer->Revoked(R"({"domain": "", "code": 1, "description": "revoked"})");
  EXPECT_EQ(client->SignedInAccounts().size(), 1u);
  EXPECT_EQ(client->SignOut(AccountType::Apple)->State(), PromiseState::Fulfilled);
  EXPECT_THAT(notes, ElementsAre("+code", "revoked", "-7"));
}

TEST(IosAccounts, AreMissingInThisApplication) {
  FakePlatform platform;
  platform.Device->Facts.Platform = RuntimePlatform::IPhone;
  // The default list of types asks for every network, and the platform has to be set before
  // Create, which chooses the bridges by it. On an iPhone just the Facebook bridge reports support
  // here.
  const auto client = MakeSocialAccountClient(NativeBridgeFactory().Create(nullptr, true));
  EXPECT_FALSE(client->IsAccountTypeSupported(AccountType::Apple));
  EXPECT_FALSE(client->IsAccountTypeSupported(AccountType::Google));
  EXPECT_TRUE(client->IsAccountTypeSupported(AccountType::Facebook));
}

}  // namespace
}  // namespace qs::account
