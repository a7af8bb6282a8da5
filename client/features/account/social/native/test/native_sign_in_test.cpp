/*
 * Runs the real client and the real Android bridges against a fake Java bridge that records calls
 * and calls back from another thread. A sign-in first asks Java for the status: an account in the
 * answer ends it, and an empty answer leads to the network's own sign-in call, whose answer
 * settles the promise. The parameterised tests go through this for Google and for Facebook, with
 * the differences held in a table of names and texts. The remaining tests look at which networks a
 * device offers, what is refused and what reaches the logs.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/enum_name.h"
#include "base/main_thread.h"
#include "client/features/account/social/native/impl/social_account_client.h"
#include "client/features/account/social/native/native_bridge_factory.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"

namespace qs::account {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// What the application's Java class of a network is called and answers.
struct Network {
  AccountType Type;
  const char* JavaClass;
  const char* Callback;
  // The callback methods through which Java answers a sign-in and a status request; their names
  // differ between the networks.
  const char* SignInAnswer;
  const char* StatusAnswer;
  // The call as the fake bridge writes it down, arguments included.
  const char* SignInCall;
  const char* Account;
  const char* Cancelled;
  const char* Failed;
};

// The account and both errors hold TOP-SECRET in a member, so a log line that copies an answer
// fails the check in the fixture's destructor.
const Network kGoogle = {
    .Type = AccountType::Google,
    .JavaClass = "com.orvane.android.googleaccount.SocialAccountClient",
    .Callback = "com.orvane.android.googleaccount.SocialAccountCallback",
    .SignInAnswer = "signInComplete",
    .StatusAnswer = "statusRequestComplete",
    .SignInCall = "signIn()",
    .Account = R"({"id": "7", "idToken": "TOP-SECRET", "givenName": "Ada", "familyName": "L", "photoUrl": "p"})",
    .Cancelled = R"({"statusCode": 12501, "message": "closed", "idToken": "TOP-SECRET"})",
    .Failed = R"({"statusCode": 12500, "message": "broken", "idToken": "TOP-SECRET"})",
};
// The first list in the sign-in call repeats the permissions that Configure hands over, so the two
// must change together. Failed has code 250, which becomes InternalError, while Google's 12500
// becomes SignInFailed.
const Network kFacebook = {
    .Type = AccountType::Facebook,
    .JavaClass = "com.orvane.android.facebooklogin.FacebookLogin",
    .Callback = "com.orvane.android.facebooklogin.NativeCallback",
    .SignInAnswer = "onLoginResponse",
    .StatusAnswer = "onRequestStatusResponse",
    .SignInCall =
        "loginWithUserFields([\"email\", \"public_profile\"], [\"picture\", \"name\", \"email\", \"id\", "
        "\"permissions\", \"first_name\", \"last_name\"])",
    .Account = R"({"id": "7", "accessToken": {"token": "TOP-SECRET"}, "first_name": "Ada", "last_name": "L",
                   "picture": {"data": {"url": "p"}}})",
    .Cancelled = R"({"errorType": "NativePluginException", "errorCode": 0, "subErrorCode": 0, "errorMessage": "closed",
                     "token": "TOP-SECRET"})",
    .Failed = R"({"errorType": "Other", "errorCode": 250, "subErrorCode": 0, "errorMessage": "broken",
                  "token": "TOP-SECRET"})",
};

// The real client of one network, against a Java class that answers from its own thread.
class NativeSignInTest : public testing::TestWithParam<Network> {
 protected:
  // The platform and the Java class are set up before Create, because the factory looks at both
  // when it chooses bridges. The client gets the bridge of the tested network alone.
  NativeSignInTest() {
    _platform.Device->Facts.Platform = RuntimePlatform::Android;
    _java.AddClass(GetParam().JavaClass);
    _java.Answer(kFacebook.JavaClass, "isLoggedIn", false);
    _client = std::make_shared<SocialAccountClient>(NativeBridgeFactory().Create(nullptr, false, {GetParam().Type}));
    _client->Loggers += [this](LogLevel, const std::string& line) { _lines.push_back(line); };
    _client->SignedIn += [this](const NativeAccountPtr& account) { _notes.push_back("+" + *account->Id); };
    // The account is null if nobody was signed in; this is noted as "-nobody".
    _client->SignedOut +=
        [this](const NativeAccountPtr& account) { _notes.push_back("-" + (account ? *account->Id : "nobody")); };
  }
  // Runs after each test and looks through both the captured log and the client's own lines, so
  // every parameterised test also checks that no token is logged.
  ~NativeSignInTest() override {
    for (const auto& lines : {_log(), _lines}) {
      for (const std::string& each : lines) EXPECT_THAT(each, Not(HasSubstr("TOP-SECRET")));
    }
  }

  // Sends both configs although the client has one bridge. Dropping the calls made so far lets the
  // later checks name just the calls that belong to the sign-in.
  void Configure() {
    _client->Init(GoogleConfig{.Id = "client"});
    _client->Init(FacebookConfig{.Permissions = {{"email", "public_profile"}}, .Id = "app"});
    _java.TakeCalls();
  }
  template <class... Texts>
  void Answer(const char* method, const Texts&... texts) {
    // The callback arrives on a Java thread and its effect waits for the main thread. Without the
    // drain that follows, the outcome would still be pending when a test looks at it.
    _java.CallBackFromJavaThread(GetParam().Callback, method, texts...);
    MainThread::Drain();
  }
  // Each call is handed out once, so the next check sees just what has happened since.
  std::vector<std::string> TakeCalls() { return _java.TakeCallsTo(GetParam().JavaClass); }
  // "7 Ada", the kind of failure with its message, or "pending".
  static std::string OutcomeOf(const std::shared_ptr<IPromise<NativeAccountPtr>>& promise) {
    const auto outcome = std::make_shared<std::string>("pending");  // the listeners stay with a pending promise
    promise->Then([=](const NativeAccountPtr& account) { *outcome = *account->Id + " " + *account->FirstName; });
    promise->Fail([=](const std::exception_ptr& failure) {
      // A native error is shown by its kind. Another exception, such as one that Java throws
      // during the call, is shown as "Refused".
      const auto* native = As<ISocialAccountNativeError>(failure);
      *outcome = (native ? EnumName(native->Type()) : "Refused") + ": " + MessageOf(failure);
    });
    return *outcome;
  }

  // Declared first, so it listens before the platform and the client exist and is destroyed after
  // them.
  const LogLines _log;
  FakePlatform _platform;
  // Refers into _platform, which must therefore be declared before it.
  FakeJavaBridge& _java = *_platform.Java;
  std::shared_ptr<SocialAccountClient> _client;
  std::vector<std::string> _lines;
  std::vector<std::string> _notes;
};

// The network's name ends the name of each test, as in SignsInAndOut/Google.
INSTANTIATE_TEST_SUITE_P(, NativeSignInTest, testing::Values(kGoogle, kFacebook),
                         [](const auto& info) { return EnumName(info.param.Type); });

TEST_P(NativeSignInTest, SignsInAndOut) {
  Configure();
  const auto signIn = _client->SignIn(GetParam().Type);
  // A second call during a sign-in joins the first: it returns the same promise, and Java sees a
  // single status request.
  EXPECT_EQ(_client->SignIn(GetParam().Type), signIn);
  EXPECT_THAT(TakeCalls(), ElementsAre("requestStatus()"));
  // Null for both account and error means that nobody is signed in, so the client goes on to the
  // sign-in call.
  Answer(GetParam().StatusAnswer, nullptr, nullptr);
  EXPECT_THAT(TakeCalls(), ElementsAre(GetParam().SignInCall));
  EXPECT_EQ(OutcomeOf(signIn), "pending");
  Answer(GetParam().SignInAnswer, GetParam().Account, "");
  EXPECT_EQ(OutcomeOf(signIn), "7 Ada");
  ASSERT_EQ(_client->SignedInAccounts().size(), 1u);
  EXPECT_EQ(_client->SignedInAccounts()[0]->Token, "TOP-SECRET");

  // The second run signs out when nobody is signed in. It still calls Java and still raises
  // SignedOut, with a null account.
  for (int run = 0; run < 2; ++run) {
    const auto signOut = _client->SignOut(GetParam().Type);
    EXPECT_THAT(TakeCalls(), Contains(GetParam().Type == AccountType::Google ? "signOut()" : "logOut()"));
    // Google's sign-out ends with a callback; Facebook's is fulfilled without one.
    if (GetParam().Type == AccountType::Google) Answer("signOutComplete", nullptr);
    EXPECT_EQ(signOut->State(), PromiseState::Fulfilled);
  }
  EXPECT_THAT(_notes, ElementsAre("+7", "-7", "-nobody"));
  EXPECT_THAT(_client->SignedInAccounts(), IsEmpty());
}

// An account found by the status request fulfils the promise, but it raises no SignedIn event and
// is not listed among the signed-in accounts.
TEST_P(NativeSignInTest, UsesTheAccountThatIsSignedInAlready) {
  Configure();
  const auto signIn = _client->SignIn(GetParam().Type);
  Answer(GetParam().StatusAnswer, GetParam().Account, GetParam().Failed);  // a failure matters less than the status
  EXPECT_EQ(OutcomeOf(signIn), "7 Ada");
  EXPECT_THAT(_notes, IsEmpty());
  EXPECT_THAT(_client->SignedInAccounts(), IsEmpty());
}

TEST_P(NativeSignInTest, LeavesTheNextSignInPossible) {
  Configure();
  const Network& network = GetParam();
  const bool isGoogle = network.Type == AccountType::Google;
  // An error that can be read wins over a result that cannot: the broken result with Failed gives
  // "broken". A good account does not make up for an unreadable error, which gives InternalError.
  // A sign-in answer is accepted although just the status was asked for so far. With null for both
  // texts, a status answer would let the sign-in go on, but a sign-in answer counts as a failure.
  const struct {
    const char *Method, *Result, *Error;
    std::string Outcome;
  } answers[] = {
      {network.StatusAnswer, nullptr, network.Cancelled, "Cancelled: closed"},
      {network.StatusAnswer, "[TOP-SECRET", nullptr, "InternalError: Unable to parse json"},
      {network.SignInAnswer, nullptr, network.Cancelled, "Cancelled: closed"},
      {network.SignInAnswer, "{\"TOP-SECRET\"", network.Failed,
       isGoogle ? "SignInFailed: broken" : "InternalError: broken"},
      {network.SignInAnswer, "TOP-SECRET", "", "InternalError: Unable to parse json"},
      {network.SignInAnswer, network.Account, "TOP-SECRET", "InternalError: Unable to parse json"},
      {network.SignInAnswer, nullptr, nullptr, "SignInFailed: The sign-in gave no account"},
  };
  for (const auto& each : answers) {
    const auto signIn = _client->SignIn(network.Type);
    EXPECT_THAT(TakeCalls(), ElementsAre("requestStatus()"));
    // Keeps a Java null apart from a text, as the rows use both.
    const auto text = [](const char* json) { return json ? JavaValue(json) : JavaValue(); };
    Answer(each.Method, text(each.Result), text(each.Error));
    EXPECT_EQ(OutcomeOf(signIn), each.Outcome);
    // The sign-in has ended, so this null status must not start another one, though the same
    // answer makes a running sign-in call Java.
    Answer(network.StatusAnswer, nullptr, nullptr);  // late
    EXPECT_THAT(TakeCalls(), IsEmpty());
  }
  // Java now throws inside the call itself. The promise has to carry that exception, which has no
  // native kind, rather than let it escape from SignIn.
  _java.On(network.JavaClass, "requestStatus",
           [](const JavaArguments&) -> JavaValue { throw JavaException("Error", "gone"); });
  EXPECT_EQ(OutcomeOf(_client->SignIn(network.Type)), "Refused: Error: gone");
  EXPECT_THAT(_notes, IsEmpty());
}

TEST_P(NativeSignInTest, LogsTheNamesOfMissingMembersOnly) {
  Configure();
  const auto signIn = _client->SignIn(GetParam().Type);
  Answer(GetParam().StatusAnswer, GetParam().Account, nullptr);
  // The account has no email. The log names the members that are there but not their values, so
  // the token stays out of it.
  EXPECT_THAT(_log(), Contains(HasSubstr("The field email is missing from json {id, ")));
}

TEST_P(NativeSignInTest, MayAnswerAfterTheClientIsGone) {
  Configure();
  _client->SignIn(GetParam().Type);
  // The client goes away while its sign-in is still open on the Java side. The answer that follows
  // must then reach no listener.
  _client.reset();
  Answer(GetParam().SignInAnswer, GetParam().Account, nullptr);
  EXPECT_THAT(_notes, IsEmpty());
}

class AndroidAccounts : public testing::Test {
 protected:
  AndroidAccounts() {
    _platform.Device->Facts.Platform = RuntimePlatform::Android;
    _platform.Java->AddClass(kGoogle.JavaClass);
    _platform.Java->AddClass(kFacebook.JavaClass);
  }
  // Each call makes new bridges, so a change to the device's facts counts from the next Connect
  // on. The default list of types asks for every network.
  std::shared_ptr<SocialAccountClient> Connect() {
    const auto client = std::make_shared<SocialAccountClient>(NativeBridgeFactory().Create(nullptr, false));
    client->Loggers +=
        [this](LogLevel level, const std::string& line) { _lines.push_back(EnumName(level) + " " + line); };
    return client;
  }

  FakePlatform _platform;
  std::vector<std::string> _lines;
};

TEST_F(AndroidAccounts, AreThoseOfTheDevice) {
  const auto supported = [this] {
    std::string names;
    for (const auto type : {AccountType::Google, AccountType::Apple, AccountType::Facebook}) {
      if (Connect()->IsAccountTypeSupported(type)) names += EnumName(type) + " ";
    }
    return names;
  };
  EXPECT_EQ(supported(), "Google Facebook ");
  // With this model Google drops out while Facebook stays.
  _platform.Device->Facts.Model = "Amazon KFMAWI";
  EXPECT_EQ(supported(), "Facebook ");
  _platform.Device->Facts.Platform = RuntimePlatform::Linux;
  EXPECT_EQ(supported(), "");
  // No class was added to this platform, so although it is Android, the factory leaves out both
  // networks.
  FakePlatform withoutJavaClasses;
  withoutJavaClasses.Device->Facts.Platform = RuntimePlatform::Android;
  EXPECT_EQ(supported(), "");
}

TEST_F(AndroidAccounts, RefuseWhatTheyCannotDo) {
  const auto client = Connect();
  // The listener refers to a local string, so this is for promises that have failed already; on a
  // pending one the listener would outlive the string.
  const auto refusal = [](const auto& promise) {
    std::string message;
    promise->Fail([&](const std::exception_ptr& failure) { message = MessageOf(failure); });
    return message;
  };
  EXPECT_EQ(refusal(client->SignIn(AccountType::Apple)), "The requested account type Apple is not supported");
  EXPECT_EQ(refusal(client->SignOut(AccountType::Google)),
            "The native bridge for the requested account type Google is not initialised");
  client->Init(AppleConfig{.Id = "app"});
  // Without an id the config leaves the bridge uninitialised, so the sign-in below is still
  // refused.
  client->Init(GoogleConfig{});
  EXPECT_EQ(refusal(client->SignIn(AccountType::Google)),
            "The native bridge for the requested account type Google is not initialised");
  client->Init(GoogleConfig{.Id = ""});
  // The first Init with an id counts: "second" never reaches Java.
  client->Init(GoogleConfig{.Id = "second"});
  EXPECT_EQ(client->SignIn(AccountType::Google)->State(), PromiseState::Pending);
  EXPECT_THAT(_platform.Java->Calls(), Contains(kGoogle.JavaClass + std::string(".init(\"\")")));
  EXPECT_THAT(_platform.Java->Calls(), Not(Contains(HasSubstr("second"))));
  EXPECT_THAT(_lines, Contains("Warn Failed to initialise Apple: unsupported platform"));
}

TEST_F(AndroidAccounts, SendTheLogLevel) {
  const auto client = Connect();
  // Forgets what Connect has sent, so that the calls below come from SetLogLevel.
  _platform.Java->TakeCalls();
  // Google's class is told the level on each call, here 0, 3 and 3. Facebook's gets a single call
  // with 3: neither the first Debug nor the repeated Error is passed on.
  for (const auto level : {LogLevel::Debug, LogLevel::Error, LogLevel::Error}) client->SetLogLevel(level);
  const std::string google = kGoogle.JavaClass + std::string(".setLogLevel("),
                    facebook = kFacebook.JavaClass + std::string(".setLogLevel(");
  EXPECT_THAT(_platform.Java->Calls(),
              testing::UnorderedElementsAre(google + "0)", google + "3)", google + "3)", facebook + "3)"));
  // The level is Error by now, so a refused sign-in adds no line to Loggers.
  client->SignIn(AccountType::Apple);
  EXPECT_THAT(_lines, IsEmpty());
}

TEST(NativeAccountTexts, NameNoSecret) {
  // The account's text leaves the token out altogether, whereas the error below keeps its JSON and
  // masks the value: "tokenString" shows as "***" and the code stays readable.
  EXPECT_EQ((NativeSocialAccount{.Id = "7", .Token = "TOP-SECRET", .Type = AccountType::Apple}).ToString(),
            "{type: Apple, id: 7}");
  EXPECT_EQ((FacebookConfig{.Permissions = {{"a", "b"}}, .Id = "7"}).ToString(),
            "{type: Facebook, id: 7, permissions: [a,b]}");
  EXPECT_EQ(GoogleConfig().ToString(), "{type: Google, id: }");
  EXPECT_EQ(
      SocialAccountError("no", 1, NativeErrorType::Unknown, R"({"code":1,"tokenString":"TOP-SECRET"})").ToString(),
      R"({"code":1,"tokenString":"***"})");
}

}  // namespace
}  // namespace qs::account
