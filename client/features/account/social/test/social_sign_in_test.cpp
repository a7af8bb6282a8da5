/*
 * Plays whole sign-ins through the client, with a scripted backend on one side and a fake phone on
 * the other. The model asks the phone for an account, sends it to the backend and then reports a
 * success, a conflict or a failure; the tests settle the phone's promises by hand, to hold a
 * sign-in at the step they want to look at. A newly published token makes a new service with its
 * own fake phone, so the last client in the list is the current one. Several tests let an answer
 * arrive after such a replacement or a restart, and check which session it may still change.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "api/social_networks/records.h"
#include "base/enum_name.h"
#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/social/impl/social_sign_in_service.h"
#include "client/features/account/social/native/social_account_client.h"
#include "client/features/account/social_sign_in_model.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

constexpr const char* kConfigs = "GET /api/social_networks/configs";
constexpr const char* kConnect = "POST /api/social_networks/connect";
constexpr const char* kList = "GET /api/social_networks/list";
constexpr const char* kLogout = "POST /api/social_networks/logout";
constexpr const char* kMigrate = "POST /api/social_networks/migrate";

// Carries a user token although nothing is decided yet: the client must keep its own token until a
// migration has succeeded.
constexpr const char* kConflict = R"({"connection_status": "conflict", "user": {"api_token": "guests"},
    "current_account_info": {"game_account_id": 1}, "other_account_info": {"game_account_id": 2}})";

// The phone's part of signing in, which answers when the test says so.
class FakeNativeClient final : public Object, public ISocialAccountClient {
 public:
  // The texts are appended without a separator, so Configs also shows the order of the Init calls
  // and would show a repeated one.
  void Init(const GoogleConfig& config) override { Configs += config.ToString(); }
  void Init(const AppleConfig& config) override { Configs += config.ToString(); }
  void Init(const FacebookConfig& config) override { Configs += config.ToString(); }
  std::shared_ptr<IPromise<std::shared_ptr<const NativeSocialAccount>>> SignIn(AccountType) override {
    // The same promise on each call. Once settled it stays so, and a test that wants to hold
    // another sign-in needs the new client that ReplaceService brings.
    return SigningIn;
  }
  std::shared_ptr<IPromise<>> SignOut(AccountType) override {
    // Counted so that a test can see whether the service signed the phone out after a failure.
    ++SignOuts;
    return SigningOut;
  }
  // Supports Apple too, so a refusal of Apple on Android comes from the code above this client.
  bool IsAccountTypeSupported(AccountType type) const override { return type != AccountType::Unknown; }
  qs::LogLevel LogLevel() const override { return Level; }
  void SetLogLevel(qs::LogLevel level) override { Level = level; }

  const std::shared_ptr<Promise<std::shared_ptr<const NativeSocialAccount>>> SigningIn =
      Make<Promise<std::shared_ptr<const NativeSocialAccount>>>();
  const std::shared_ptr<Promise<>> SigningOut = Make<Promise<>>();
  std::string Configs;
  int SignOuts = 0;
  qs::LogLevel Level = qs::LogLevel::Debug;
};

// The whole client of a guest with the token "token", on a phone that supports every network.
class SocialSignInTest : public testing::Test {
 protected:
  SocialSignInTest() {
    _stage.Platform().Device->Facts.Platform = RuntimePlatform::Android;
    // Must be in place before the stage starts, because the first token comes from here.
    _stage.InitData["user"] = Player("1", "token");
    _stage.Backend().Answer(kConfigs, {.Body = R"({"apple": {"app_id": "a"}, "google": {"client_id": "g"},
                                                   "facebook": {"app_id": "f", "permissions": ["email"]}})"});
    // The JWT names the token it was made for, so a test can tell whose it is, and it begins with
    // SECRET, so that the destructor would find it in the log.
    _stage.Backend().Answer("GET /api/auth", [](const SentRequest& request) {
      return ScriptedAnswer{.Body = R"({"jwt": "SECRET-JWT of )" + request.Parameter("api_token") +
                                    R"(", "expiry": 2000000000})"};
    });
    // Each service gets a fake of its own instead of sharing one, which lets a test answer the
    // former phone and the current one separately.
    _stage.Container()
        .BindFactory<ISocialAccountClient>([this](Container&) {
          const auto client = Make<FakeNativeClient>();
          // Kept as a weak pointer, so that the list keeps no client alive and a test can see when
          // the service that used it is gone.
          _clients.push_back(client);
          return client;
        })
        .Transient()
        .OnlyInto<SocialSignInService>();
  }
  ~SocialSignInTest() override {
    for (const std::string& each : _log()) EXPECT_THAT(each, Not(HasSubstr("SECRET")));
  }

  static Json Player(const char* id, const char* token) {
    return JsonObject{{"game_account_id", id}, {"api_token", token}, {"profile_language", "en"}};
  }
  ISocialSignInModel& Model() { return _stage.Get<ISocialSignInModel>(); }
  // Needs a client to have been made, since back() must not be called on an empty list. Gives null
  // if the newest client is gone.
  std::shared_ptr<FakeNativeClient> Phone() { return _clients.back().lock(); }

  // No last name is set, which is why the requests carry the name as "Ada " with a trailing space.
  static std::shared_ptr<const NativeSocialAccount> NativeAccount(AccountType type) {
    return std::make_shared<NativeSocialAccount>(NativeSocialAccount{
        .Id = "7", .Token = "SECRET-TOKEN", .FirstName = "Ada", .Email = "a@b.c", .PhotoUrl = "p", .Type = type});
  }
  void SignInOnPhone(AccountType type) { Phone()->SigningIn->Dispatch(NativeAccount(type)); }

  // What became of the promise after a second: "pending", its value, or the failure.
  template <class T>
  std::string OutcomeOf(const std::shared_ptr<IPromise<T>>& promise) {
    // Shared with the listeners, which stay on a promise that is still pending and may run after
    // this has returned.
    const auto outcome = std::make_shared<std::string>("pending");
    promise->Then([=](const T& value) { *outcome = TextOf(value); });
    promise->Fail(
        [=](const std::exception_ptr& failure) { *outcome = TypeNameOf(failure) + ": " + MessageOf(failure); });
    // The listeners are attached first; a second of stage time then lets requests go out and
    // answers come back.
    _stage.Wait(1);
    return *outcome;
  }
  static std::string TextOf(const std::shared_ptr<const SignInResponse>& response) {
    return response->IsConflicted ? "conflict" : "signed in for " + std::to_string(response->BonusAmount);
  }
  static std::string TextOf(std::int64_t amount) { return "migrated for " + std::to_string(amount); }
  static std::string TextOf(const SocialAccountDetails& details) { return std::to_string(details.size()) + " remain"; }

  // "Google on, Facebook off".
  std::string Connected() {
    std::vector<std::string> texts;
    for (const auto& each : Model().ConnectedAccounts()) {
      // Disabled accounts are listed too, so a network that is linked but signed out reads as
      // "off".
      texts.push_back(EnumName(each->Type) + (Model().IsAccountEnabled(each->Type) ? " on" : " off"));
    }
    return Join(texts, ", ");
  }
  // The reason for a refusal travels in the headers, and the body stays empty.
  static ScriptedAnswer Refusal(const char* code, const char* message) {
    return {.Status = 400, .Headers = {{"OV_ERROR_CODE", code}, {"OV_ERROR_MESSAGE", message}}};
  }
  // The player gets another token.
  void ReplaceService() {
    // The token differs each time, token1, token2 and so on, which makes the model replace its
    // service. The requests sent afterwards still carry "token" as their api_token.
    _stage.Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.ApiToken = "token" + std::to_string(++_tokens)}));
    _stage.Wait(1);
  }

  const LogLines _log;
  app::ClientStage _stage;
  std::vector<std::weak_ptr<FakeNativeClient>> _clients;
  int _tokens = 0;
};

TEST_F(SocialSignInTest, KnowsTheNetworksAndTheLinkedAccountsOnceTheBackendHasNamedThem) {
  // Facebook comes twice and the later entry wins, with its image and its disabled state. The
  // network that the client does not know is kept as Unknown rather than dropped.
  _stage.Backend().Answer(kList, {.Body = R"({"networks": [{"network": "facebook", "image": "old", "enabled": true},
      {"network": "unheard_of"}, {"network": "facebook", "image": "https://p/1?a=1", "enabled": false}]})"});
  _stage.StartToLobby();
  _stage.Wait(1);
  EXPECT_EQ(Phone()->Configs, "{type: Google, id: g}{type: Apple, id: a}{type: Facebook, id: f, permissions: [email]}");
  EXPECT_EQ(Connected(), "Unknown off, Facebook off");
  // A disabled account still counts as connected.
  EXPECT_TRUE(Model().IsAnyAccountConnected());
  EXPECT_TRUE(Model().IsConnected(AccountType::Facebook));
  EXPECT_FALSE(Model().IsConnected(AccountType::Google));
  EXPECT_THAT(Model().UnconnectedAccounts(), ElementsAre(AccountType::Apple, AccountType::Google));
  // The address has a query already, so the size is added with "&" and not with "?".
  EXPECT_EQ(Model().GetFacebookPicture(50, 60), "https://p/1?a=1&width=50&height=60");

  EXPECT_TRUE(Model().IsAccountSupported(AccountType::Google));
  EXPECT_FALSE(Model().IsAccountSupported(AccountType::Apple));  // not on Android
  EXPECT_FALSE(Model().IsAccountSupported(AccountType::Unknown));

  // No request went out before the player had a token.
  for (const SentRequest& each : _stage.Backend().Sent(kConfigs)) EXPECT_EQ(each.Parameter("api_token"), "token");
}

TEST_F(SocialSignInTest, BuildsThePictureUrlForEveryKindOfAddress) {
  // The separator depends on the address: "?" if it has no query, "&" if it has one, and none if
  // it ends in "&" already. Without an address there is no picture, so no size is added.
  const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                       {"https://p", "https://p?width=5&height=6"},
                                                       {"https://p?a", "https://p?a&width=5&height=6"},
                                                       {"https://p?a&", "https://p?a&width=5&height=6"}};
  _stage.StartToLobby();
  for (const auto& [image, picture] : cases) {
    _stage.Backend().Answer(
        kList, {.Body = R"({"networks": [{"network": "facebook", "image": ")" + std::string(image) + R"("}]})"});
    // A new service reads the list again, which makes the new image count.
    ReplaceService();
    EXPECT_EQ(Model().GetFacebookPicture(5, 6), picture);
  }
}

TEST_F(SocialSignInTest, ConnectsAnAccount) {
  // Each body names all three networks, with null for those not in use. The phone's token is sent
  // as id_token for Google and as authorisation_code for Apple, while Facebook's body has none.
  // The name is the first name, a space and the missing last name.
  const struct {
    AccountType Type;
    const char* Network;
    const char* Body;
  } cases[] = {
      {AccountType::Google, "google",
       R"({"apple":null,"google":{"id":"7","name":"Ada ","email":"a@b.c","id_token":"SECRET-TOKEN","photo_url":"p"},)"
       R"("facebook":null})"},
      {AccountType::Apple, "apple",
       R"({"apple":{"id":"7","name":"Ada ","email":"a@b.c","authorisation_code":"SECRET-TOKEN"},"google":null,)"
       R"("facebook":null})"},
      {AccountType::Facebook, "facebook",
       R"({"apple":null,"google":null,"facebook":{"id":"7","first_name":"Ada","last_name":null,"name":"Ada ",)"
       R"("email":"a@b.c","gender":null,"locale":null,"country":null,"state":null,"city":null,"birthday":null,)"
       R"("photo":"p","currency":null,"timezone":0,"tracking_mode":null}})"},
  };
  _stage.StartToLobby();
  _stage.Backend().Answer(kConnect, {.Body = R"({"connection_status": "added", "bonus": {"amount": 500},
                                                 "user": {"name": "Ada", "api_token": "token"}})"});
  for (const auto& each : cases) {
    const auto signIn = Model().SignIn(each.Type);
    EXPECT_EQ(OutcomeOf(signIn), "pending");
    SignInOnPhone(each.Type);
    EXPECT_EQ(OutcomeOf(signIn), "signed in for 500");
    EXPECT_TRUE(Model().IsAccountEnabled(each.Type));
    // The fake's promise is fulfilled by now, so the next network needs a fresh client; otherwise
    // its sign-in would not be pending at first.
    ReplaceService();

    const SentRequest sent = _stage.Backend().Sent(kConnect).back();
    EXPECT_EQ(sent.Body, each.Body);
    EXPECT_THAT(sent.Query, ElementsAre(testing::Pair("network", each.Network), testing::Pair("api_token", "token")));
  }
  EXPECT_EQ(_stage.Backend().Sent("GET /api/auth").size(), 3u);
  EXPECT_EQ(Model().ConnectedAccounts()[0]->Name, "Ada");
}

TEST_F(SocialSignInTest, SignsInEvenWithoutABearerToken) {
  _stage.StartToLobby();
  _stage.Backend().Answer(kConnect, {.Body = "{}"});
  // The bearer token is refused, yet the sign-in goes on. A response without a bonus counts as an
  // amount of 0.
  _stage.Backend().Answer("GET /api/auth", {.Status = 400});
  const auto signIn = Model().SignIn(AccountType::Google);
  SignInOnPhone(AccountType::Google);
  EXPECT_EQ(OutcomeOf(signIn), "signed in for 0");
}

TEST_F(SocialSignInTest, LoadsTheAccountOfASignInThatARestartInterrupted) {
  _stage.Backend().Answer(kConnect, {.Body = R"({"user": {"api_token": "others"}})"});
  _stage.StartToLobby();
  _stage.Wait(1);
  // Held by the test, so that the fake can still answer after the restart.
  const auto phone = Phone();
  Model().SignIn(AccountType::Google);
  // Restarts while the phone has not answered yet. The answer then comes during the new session,
  // and the backend names the token of another account.
  _stage.Restart();
  _stage.WaitForLobby();
  phone->SigningIn->Dispatch(NativeAccount(AccountType::Google));
  // Has to be set before the second restart, which the client makes by itself to load the other
  // account. The first restart is the test's own, hence the count of 2 below.
  _stage.InitData["user"] = Player("2", "others");
  _stage.WaitUntil([&] { return _stage.Restarts() == 2; });
  _stage.WaitForLobby();
  EXPECT_EQ(_stage.Backend().Sent("POST /api/init").back().Parameter("api_token"), "others");
}

TEST_F(SocialSignInTest, RestartsIntoTheAccountThatThePlayerKeeps) {
  _stage.Backend().Answer(kConnect, {.Body = kConflict});
  _stage.Backend().Answer(kList, {.Body = R"({"networks": [{"network": "apple", "enabled": true}]})"});
  _stage.StartToLobby();
  _stage.Wait(1);
  // Fetches the bearer token of the first player ahead of time, so that the last check would
  // notice it if it were kept after the change of account.
  Spawn(_stage.Get<IAuthenticationService>().GetToken({}));
  const auto signIn = Model().SignIn(AccountType::Google);
  SignInOnPhone(AccountType::Google);
  EXPECT_EQ(OutcomeOf(signIn), "conflict");
  const MigratedAccounts accounts = Model().AccountsToMigrate();
  ASSERT_EQ(accounts.size(), 2u);
  // The player's own account comes first and the other one second; accounts[1] below is therefore
  // the one with id 2.
  EXPECT_TRUE(accounts[0].IsLocalAccount && accounts[0].AccountInfo->GameAccountId == 1);
  EXPECT_TRUE(!accounts[1].IsLocalAccount && accounts[1].AccountInfo->GameAccountId == 2);
  EXPECT_EQ(_stage.Get<device::IApplicationContext>().ApiToken(), "token");  // nothing is decided yet

  ReplaceService();  // a new token does not undo the conflict
  // A failed migration leaves the conflict as it was, so the same account can be migrated on the
  // next try.
  _stage.Backend().AnswerOnce(kMigrate, {.Status = 400});
  EXPECT_THAT(OutcomeOf(Model().Migrate(accounts[1])), HasSubstr("Exception"));
  _stage.Backend().Answer(kMigrate, {.Body = R"({"bonus": {}, "user": {"api_token": "others"}})"});
  const auto migration = Model().Migrate(accounts[1]);
  std::size_t accountsAtTheEnd = 0;
  // Listeners of the migration still see both accounts. The list is empty by the time OutcomeOf
  // returns, so code that needs the accounts must read them in its listener.
  migration->Then({[&](std::int64_t) { accountsAtTheEnd = Model().AccountsToMigrate().size(); }});
  EXPECT_EQ(OutcomeOf(migration), "migrated for 0");
  EXPECT_EQ(accountsAtTheEnd, 2u);
  EXPECT_THAT(Model().AccountsToMigrate(), IsEmpty());
  EXPECT_THAT(_stage.Backend().Sent(kMigrate).back().Query,
              ElementsAre(testing::Pair("network", "google"), testing::Pair("game_account_id", "2"),
                          testing::Pair("api_token", "token")));
  // The conflict is used up, so even the player's own account, with id 1, can no longer be chosen.
  EXPECT_THAT(OutcomeOf(Model().Migrate(accounts[0])), HasSubstr("not cached via a previous conflict: 1"));

  // The next session belongs to the other player: the list of networks and the bearer token must
  // be fetched anew, not taken over from before.
  _stage.InitData["user"] = Player("2", "others");
  _stage.Backend().Answer(kList, {.Body = R"({"networks": [{"network": "google", "enabled": true}]})"});
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(1);
  EXPECT_EQ(_stage.Backend().Sent("POST /api/init").back().Parameter("api_token"), "others");
  EXPECT_EQ(Connected(), "Google on");
  const auto token = _stage.Get<IAuthenticationService>().GetToken({});
  _stage.WaitUntil([&] { return token.IsDone(); });
  EXPECT_EQ(token.Result(), "SECRET-JWT of others");
}

TEST_F(SocialSignInTest, ALateListDoesNotBringBackTheAccountsOfTheFormerPlayer) {
  _stage.Backend().Answer(kConnect, {.Body = kConflict});
  _stage.Backend().Answer(kMigrate, {.Body = R"({"user": {"api_token": "others"}})"});
  _stage.StartToLobby();
  const auto signIn = Model().SignIn(AccountType::Google);
  SignInOnPhone(AccountType::Google);
  EXPECT_EQ(OutcomeOf(signIn), "conflict");
  // Holds the list back for 8 seconds, so that it arrives after the change of player.
  // ReplaceService below asks for it and lets the first of these seconds pass.
  _stage.Backend().AnswerOnce(kList,
                              {.Body = R"({"networks": [{"network": "facebook", "enabled": true}]})", .Seconds = 8});
  ReplaceService();

  _stage.InitData["user"] = Player("2", "others");
  const auto migration = Model().Migrate(Model().AccountsToMigrate()[1]);
  // Restarts within the listener, so the old session ends as soon as the migration does, with its
  // list request still open.
  migration->Then({[&](std::int64_t) { _stage.Restart(); }});
  EXPECT_EQ(OutcomeOf(migration), "migrated for 0");
  _stage.WaitForLobby();
  // Longer than the 8 seconds of the held answer, so the late list has had its chance to do damage
  // before the checks.
  _stage.Wait(10);
  EXPECT_EQ(Connected(), "");
  EXPECT_FALSE(Model().IsAnyAccountConnected());
}

TEST_F(SocialSignInTest, AFailedSignInLeavesTheNextOnePossible) {
  _stage.StartToLobby();
  _stage.Wait(1);
  const struct {
    ScriptedAnswer Response;
    // Rows that leave this out expect Unknown: another error code, a connection status that cannot
    // be read, and a response that names another account without calling it a conflict.
    SocialAccountErrorType Type = SocialAccountErrorType::Unknown;
  } refusals[] = {{Refusal("1017", "wrong account"), SocialAccountErrorType::IncorrectAccountUsed},
                  {Refusal("500", "another code")},
                  {{.Body = R"({"connection_status": "SECRET"})"}},
                  {{.Body = R"({"other_account_info": {"game_account_id": 2}})"}}};
  for (const auto& [response, errorType] : refusals) {
    _stage.Backend().Answer(kConnect, response);
    const auto signIn = Model().SignIn(AccountType::Google);
    SignInOnPhone(AccountType::Google);
    // The backend has refused already, but the failure is held back until the phone's sign-out has
    // ended.
    EXPECT_EQ(OutcomeOf(signIn), "pending") << "until the device is signed out";
    EXPECT_EQ(Phone()->SignOuts, 1);
    // Even a failed sign-out lets the promise end, and it ends with the backend's refusal rather
    // than with "offline".
    Phone()->SigningOut->ReportFail(std::make_exception_ptr(Exception("offline")));
    // Stays empty if the failure is of another kind, which the comparison below then reports.
    std::optional<SocialAccountErrorType> type;
    signIn->Fail({[&](const std::exception_ptr& failure) {
      if (const auto* refused = As<ISocialAccountException>(failure)) type = refused->ErrorType();
    }});
    EXPECT_EQ(type, errorType) << response.Body;
    ReplaceService();
  }

  // The player cancelled on the phone, so no account was signed in there and no sign-out follows.
  const auto cancelled = Model().SignIn(AccountType::Google);
  Phone()->SigningIn->ReportFail(std::make_exception_ptr(SocialAccountError("", 1, NativeErrorType::Cancelled)));
  EXPECT_THAT(OutcomeOf(cancelled), HasSubstr("SocialAccountError"));
  EXPECT_EQ(Phone()->SignOuts, 0);
  EXPECT_THAT(OutcomeOf(Model().SignIn(AccountType::Unknown)), HasSubstr("Unknown AccountType."));
  EXPECT_EQ(Connected(), "");
}

TEST_F(SocialSignInTest, SignsOutOnTheDeviceAndThenOnTheBackend) {
  _stage.Backend().Answer(kList, {.Body = R"({"networks": [{"network": "facebook", "enabled": true}]})"});
  _stage.StartToLobby();
  _stage.Wait(1);
  // The first logout is refused and the later ones succeed, so one test covers a failure and the
  // retry after it.
  _stage.Backend().AnswerOnce(kLogout, Refusal("1018", "gone"));
  _stage.Backend().Answer(kLogout, {.Body = "{}"});

  const auto signOut = Model().SignOut(AccountType::Facebook);
  EXPECT_EQ(OutcomeOf(signOut), "pending");
  // The backend must not be asked before the phone has signed out.
  EXPECT_THAT(_stage.Backend().Sent(kLogout), IsEmpty());
  Phone()->SigningOut->Dispatch();
  EXPECT_THAT(OutcomeOf(signOut), HasSubstr("SocialSignInServiceException: gone"));
  // A refused logout leaves the account enabled, although the phone has signed out already.
  EXPECT_EQ(Connected(), "Facebook on");

  // The fake's sign-out is fulfilled by now, so this attempt goes straight on to the backend.
  EXPECT_EQ(OutcomeOf(Model().SignOut(AccountType::Facebook)), "0 remain");
  EXPECT_EQ(Connected(), "Facebook off");
  // After the sign-out Facebook is in both lists: connected but off, and open to be connected
  // again.
  EXPECT_THAT(Model().UnconnectedAccounts(), Contains(AccountType::Facebook));
  EXPECT_EQ(_stage.Backend().Sent(kLogout).back().Body, "");
  EXPECT_THAT(OutcomeOf(Model().SignOut(AccountType::Unknown)), HasSubstr("UNKNOWN"));
}

TEST_F(SocialSignInTest, ANewTokenReplacesTheServiceOnceItsSignInHasEnded) {
  _stage.Backend().Answer(kConnect, {.Body = "{}"});
  _stage.StartToLobby();
  _stage.Wait(1);
  const auto signIn = Model().SignIn(AccountType::Google);
  // Weak, so that the test does not itself keep the former client alive and can see it go.
  const std::weak_ptr<FakeNativeClient> former = Phone();
  ReplaceService();
  ReplaceService();
  EXPECT_NE(Phone(), former.lock());
  // Two clients are left after two replacements: the one whose sign-in still runs and the newest.
  // The one in between had nothing to finish and is gone.
  EXPECT_EQ(std::ranges::count_if(_clients, [](const auto& each) { return !each.expired(); }), 2);
  former.lock()->SigningIn->Dispatch(NativeAccount(AccountType::Google));
  EXPECT_EQ(OutcomeOf(signIn), "signed in for 0");
  // The former service lasts just as long as its sign-in; with the outcome delivered, its client
  // is released.
  EXPECT_TRUE(former.expired());

  // The former service stays if the new one cannot be initialised.
  const auto current = Phone();
  _stage.Backend().AnswerOnce(kConfigs, {.Status = 400});
  ReplaceService();
  EXPECT_FALSE(Model().IsAccountSupported(AccountType::Google));
  // Goes to the former service, because the new one got no configs; the count on the former client
  // shows it.
  Model().SignOutOnDevice(AccountType::Google);
  EXPECT_EQ(current->SignOuts, 1);
}

TEST_F(SocialSignInTest, ALateFailureDoesNotUndoALaterSuccess) {
  _stage.StartToLobby();
  _stage.Wait(1);
  // This failure arrives after 3 seconds. Each ReplaceService waits one, so the failure is still
  // on its way when the second service is ready and falls due about one second into the loop
  // below.
  _stage.Backend().AnswerOnce(kConfigs, {.Status = 400, .Seconds = 3});
  ReplaceService();
  // The first replacement is still waiting for its configs, so Google is not supported at this
  // point.
  EXPECT_FALSE(Model().IsAccountSupported(AccountType::Google));
  ReplaceService();
  // Checks every frame, because the client would soon recover from the failure by itself.
  for (int frame = 0; frame < 100; ++frame) {
    ASSERT_TRUE(Model().IsAccountSupported(AccountType::Google)) << frame;
    _stage.Step();
  }
}

}  // namespace
}  // namespace qs::account
