/*
 * Publishes player records, scripts backend responses and restarts the client to check how the
 * account state follows. Records travel through the data router to the user service, player info,
 * experience, currencies and flags, so many tests publish JSON and then read a model. Several
 * rules recur: a field that is left out keeps its value, another game account id clears what
 * belonged to the former one, and older versions are ignored until a restart. Where a response
 * must outlast a restart, the backend delays it by 8 seconds and the test waits for 10.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/user/client.h"
#include "api/user_flags/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/account/facebook_user.h"
#include "client/core/account/language_constraint.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/local_storage.h"
#include "client/features/account/api_token.h"
#include "client/features/account/currencies_model.h"
#include "client/features/account/impl/user_manager.h"
#include "client/features/account/impl/user_service.h"
#include "client/features/account/player_extensions.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/account/user_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/preloader/reset_user_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/user_level_storage.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {
namespace {

using api::shared::IPlayer;
using api::shared::Player;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class UserTest : public testing::Test {
 protected:
  UserTest() { _stage.Config["debugConsoleEnabled"] = "true"; }  // otherwise only errors are logged

  network::IDataRouterService& Router() { return _stage.Get<network::IDataRouterService>(); }
  // Routes the parsed record to the subscribers directly, with no request involved.
  void Publish(const char* json) { Router().Publish<IPlayer>(api::Read<Player>(json)); }
  // Reads storage rather than the service, to show what would survive to the next start.
  std::string StoredLanguage() { return _stage.Get<utils::ILocalStorage>().GetString("user_language", ""); }

  app::ClientStage _stage;
};

TEST_F(UserTest, TheServiceAnnouncesChangesAndKeepsWhatARecordLeavesOut) {
  _stage.Start();
  auto& user = _stage.Get<IUserService>();
  // The handlers append to one string, so the comparison checks their order as well: account, then
  // token, then the general update.
  std::string events;
  user.UserChanged += [&] { events += user.GameAccountId() + "/" + user.PlatformAccountId() + " "; };
  user.ApiTokenRefreshed += [&](const std::string& token) { events += token + " "; };
  const auto& store = _stage.Get<IMutableUserManager>();
  user.Updated += [&] { events += Format("{0}+{1} {2}", user.Balance(), user.CashbackBalance(), store.Language()); };

  const char* const first = R"({"game_account_id": "g1", "platform_account_id": "p1", "api_token": "t1",
                                "profile_language": "fr", "balance": 5, "cashback_balance": 2})";
  // Repeating the first record raises only the general update. Blank values count as left out, so
  // the third record changes nothing. The fourth sets the balance to 7 and keeps the cashback of
  // 2. The new account id in the last one empties the platform id, both balances and the language,
  // which is why its expected text ends in a space.
  const std::pair<const char*, const char*> cases[] = {
      {first, "g1/p1 t1 5+2 fr"},
      {first, "5+2 fr"},
      {R"({"game_account_id": " ", "platform_account_id": "", "api_token": " ", "profile_language": " "})", "5+2 fr"},
      {R"({"api_token": "t2", "balance": 7})", "t2 7+2 fr"},
      {R"({"game_account_id": "g2"})", "g2/ 0+0 "},
  };
  for (const auto& [record, expected] : cases) {
    events.clear();
    Publish(record);
    EXPECT_EQ(events, expected) << record;
  }
}

TEST_F(UserTest, TheServiceFetchesTheRecordAndKeepsTheLatestFacebookUser) {
  _stage.StartToLobby();
  auto& user = _stage.Get<IUserService>();
  _stage.Backend().AnswerOnce("GET /api/user", {.Body = R"({"balance": 9})"});
  _stage.Backend().AnswerOnce("GET /api/user", {.Status = 400});
  // The passes consume the two scripted answers in order. The first sets the balance to 9, and the
  // failure in the second must leave it there.
  for (const bool fails : {false, true}) {
    const Task<> fetch = user.GetUser();
    fetch.Ignore();
    _stage.WaitUntil([&] { return fetch.IsDone(); });
    EXPECT_EQ(fetch.IsFailed(), fails);
    EXPECT_EQ(user.Balance(), 9);
  }

  EXPECT_EQ(user.FacebookUser(), nullptr);
  for (const char* id : {"first", "second"}) {
    Router().Publish<const FacebookUser>(std::make_shared<FacebookUser>(FacebookUser{.Id = id}));
    EXPECT_EQ(user.FacebookUser()->Id, id);
  }
}

TEST_F(UserTest, TheLanguageStartsAsTheDevicesAndIsRestoredAtTheNextStart) {
  // Has to be set before Start, since the first start takes the language from the device and
  // stores it.
  _stage.Platform().Device->Facts.Language = SystemLanguage::ChineseTraditional;
  _stage.Start();
  EXPECT_EQ(StoredLanguage(), "zh");
  _stage.Get<IUserService>().SetLanguageCode("fr");

  // A second container with a new manager and service over the same storage stands for the next
  // start. The device still reports Chinese, so "fr" can only come from storage.
  const auto nextStart = Make<Container>();
  nextStart->Bind<UserManager>().As<IMutableUserManager>();
  nextStart->Instance(_stage.Container().Resolve<utils::ILocalStorage>());
  nextStart->Instance(_stage.Container().Resolve<api::user::IUserApi>());
  nextStart->Instance(_stage.Container().Resolve<network::IDataRouterService>());
  const auto user = nextStart->Create<UserService>();
  EXPECT_EQ(user->LanguageCode(), "fr");
  // An empty code is ignored and does not erase the choice.
  user->SetLanguageCode("");
  EXPECT_EQ(user->LanguageCode(), "fr");
  EXPECT_EQ(StoredLanguage(), "fr");
}

TEST_F(UserTest, AnUnsupportedLanguageIsReplacedByTheDefault) {
  struct EnglishOrFrench final : ILanguageConstraint {
    std::string Default() const override { return "en"; }
    std::set<std::string> SupportedLanguages() const override { return {"en", "fr"}; }
  };
  _stage.Start();
  auto& store = _stage.Get<IMutableUserManager>();
  store.LanguageConstraint = std::make_shared<EnglishOrFrench>();
  auto& user = _stage.Get<IUserService>();
  int updates = 0;
  user.LanguageUpdated += [&] { ++updates; };

  // The update count is cumulative. "fr" is supported and raises it to 1, and the empty code is
  // ignored. "de" falls back to "en" and raises it to 2, but asking for "de" again leaves the
  // language in use unchanged, so no further update follows.
  const std::tuple<const char*, const char*, int> cases[] = {
      {"fr", "fr", 1}, {"", "fr", 1}, {"de", "en", 2}, {"de", "en", 2}};
  for (const auto& [code, used, expectedUpdates] : cases) {
    user.SetLanguageCode(code);
    EXPECT_EQ(user.LanguageCode(), used);
    EXPECT_EQ(StoredLanguage(), used);
    EXPECT_EQ(updates, expectedUpdates);
  }
  // The code that was asked for is remembered apart from the one in use, although storage under
  // user_language holds "en".
  EXPECT_EQ(store.PreferredLanguage(), "de");
}

TEST_F(UserTest, ThePlayerInfoKeepsWhatARecordOfTheSameAccountLeavesOut) {
  _stage.Start();
  Publish(R"({"game_account_id": "g", "platform_account_id": "p", "email_address": "a@b", "api_token": "unused",
              "experience": {"level": 4}, "vip_program": {"current_vip_category_name": "gold"}})");
  // Has no account id, so it counts as the same account. A bare level without xp does not make an
  // experience, so the level stays 4 rather than becoming 9.
  Publish(R"({"level": 9})");
  auto& info = _stage.Get<IPlayerInfoStorage>();
  // The token is still empty here because player info ignores the api_token of a player record and
  // takes it from a routed ApiToken instead.
  EXPECT_THAT((std::vector{info.GameAccountId(), info.PlatformAccountId(), info.EmailAddress(),
                           info.VipCategory().Value(), info.ApiToken()}),
              ElementsAre("g", "p", "a@b", "gold", ""));
  const auto& level = _stage.Get<slots::IUserLevelStorage>().UserLevel();
  EXPECT_EQ(level.Value(), 4);

  Router().Publish<ApiToken>(std::make_shared<ApiToken>(ApiToken{"token"}));
  EXPECT_EQ(info.ApiToken(), "token");

  // A different account id clears everything, including the token that arrived by its own route
  // and the level.
  Publish(R"({"game_account_id": "another"})");
  EXPECT_EQ(info.PlatformAccountId() + info.EmailAddress() + info.VipCategory().Value() + info.ApiToken(), "");
  EXPECT_EQ(level.Value(), 0);
}

TEST_F(UserTest, TheExperienceIgnoresOlderRecordsUntilARestart) {
  _stage.StartToLobby();
  auto& user = _stage.Get<IUserModel>();
  // A versioned experience must be newer than the last one accepted: after 5, another 5 is
  // refused. One without a version is accepted but does not reset the remembered 5, so version 4
  // is still refused after it. Version 9 arrives without an experience and is not remembered
  // either, or the 6 that follows would be refused.
  const std::pair<const char*, int> cases[] = {
      {R"({"experience": {"level": 1}, "update_version": 5, "platform_account_id": "p"})", 1},
      {R"({"experience": {"level": 2}, "update_version": 5})", 1},
      {R"({"experience": {"level": 3}})", 3},
      {R"({"experience": {"level": 4}, "update_version": 4})", 3},
      {R"({"update_version": 9})", 3},
      {R"({"experience": {"level": 5}, "update_version": 6})", 5},
  };
  for (const auto& [record, level] : cases) {
    Publish(record);
    EXPECT_EQ(user.UserExperience().Value()->Level, level) << record;
  }

  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(user.UserExperience().Value(), nullptr);
  EXPECT_EQ(user.PlatformAccountId(), "");
  // Version 0 is below the 6 accepted earlier, so accepting it shows that the restart forgot the
  // version too.
  Publish(R"({"experience": {"level": 1}, "update_version": 0})");
  EXPECT_NE(user.UserExperience().Value(), nullptr);
}

TEST_F(UserTest, ARefreshAsksOnlyForWhatItNeeds) {
  _stage.StartToLobby();
  auto& user = _stage.Get<IUserModel>();
  const auto refresh = [&](bool player, bool rewards) {
    // Empties the record of sent requests, so that what is read below belongs to this refresh
    // alone.
    _stage.Backend().TakeSent();
    const Task<> task = user.RefreshUser(player, rewards);
    _stage.WaitUntil([&] { return task.IsDone(); });
    task.Result();
    std::string asked;
    // URL and body are joined so that the check holds wherever the parameters travel.
    for (const SentRequest& each : _stage.Backend().Sent("POST /api/game_updates")) asked += each.Url + each.Body;
    return asked;
  };
  // With neither part wanted, no request is sent at all.
  EXPECT_EQ(refresh(false, false), "");
  EXPECT_THAT(refresh(true, false),
              testing::AllOf(HasSubstr("user_info=true"), HasSubstr("uncollected_rewards=false")));
  EXPECT_THAT(refresh(false, true),
              testing::AllOf(HasSubstr("user_info=false"), HasSubstr("uncollected_rewards=true")));
}

TEST_F(UserTest, ARefreshPublishesTheRequestedPartsThatTheResponseHas) {
  _stage.StartToLobby();
  // The init backend's client publishes each part of the response first, and the whole response after them.
  const auto heard = std::make_shared<std::string>();
  // Clearing on the whole response discards what the init client published before it. What remains
  // in the string is what RefreshUser publishes itself. The string is shared because the handlers
  // stay subscribed after the test body ends.
  Router().Subscribe<api::init::IGameUpdate>([heard](const auto&) { heard->clear(); });
  Router().Subscribe<IPlayer>([heard](const auto&) { *heard += "player "; });
  Router().Subscribe<network::RecordList<api::shared::IUncollectedReward>>(
      [heard](const auto&) { *heard += "rewards "; });

  const char* const both = R"({"user": {}, "uncollected_rewards": []})";
  // The middle cases receive both parts but publish just the one that was requested. In the last
  // one both are requested and the response has neither, so nothing is published.
  const std::tuple<bool, bool, const char*, const char*> cases[] = {{true, true, both, "player rewards "},
                                                                    {true, false, both, "player "},
                                                                    {false, true, both, "rewards "},
                                                                    {true, true, "{}", ""}};
  for (const auto& [player, rewards, response, expected] : cases) {
    _stage.Backend().Answer("POST /api/game_updates", {.Body = response});
    const Task<> refresh = _stage.Get<IUserModel>().RefreshUser(player, rewards);
    _stage.WaitUntil([&] { return refresh.IsDone(); });
    EXPECT_EQ(*heard, expected);
  }
}

TEST_F(UserTest, ASlowDeactivationKeepsTheTokenOfTheNextAccount) {
  _stage.StartToLobby();
  // The response takes 8 seconds, so it arrives after the restart has already installed the next
  // account.
  _stage.Backend().Answer("POST /api/platform_accounts/deactivate", {.Body = "{}", .Seconds = 8});
  _stage.Backend().Answer("POST /api/install", {.Body = R"({"user": {"api_token": "next"}})"});
  _stage.Container().Resolve<preloader::IResetUserCommand>()->ResetUserAndDeactivateAccount();
  _stage.Restart();
  _stage.WaitForLobby();
  // Outlasts the deactivation, so the checks below run after its response has come in.
  _stage.Wait(10);

  // The deactivation must carry the former account's token even though the restart follows at
  // once.
  EXPECT_EQ(_stage.Backend().Sent("POST /api/platform_accounts/deactivate").at(0).Parameter("api_token"), "token");
  EXPECT_EQ(_stage.Get<device::IApplicationContext>().ApiToken(), "next");
  // A new request shows that the token in use, not just the stored value, is the next account's.
  _stage.Get<IUserFlagsModel>().GetFlags();
  _stage.Wait(1);
  EXPECT_EQ(_stage.Backend().Sent("GET /api/user_flags").back().Parameter("api_token"), "next");
}

TEST_F(UserTest, ResponsesFromBeforeARestartDoNotBringBackTheFormerAccount) {
  const auto describe = [](const char* account, int balance) {
    return JsonObject{{"game_account_id", account}, {"balance", balance}, {"profile_language", "en"}};
  };
  _stage.StartToLobby();
  auto& flags = _stage.Get<IUserFlagsModel>();
  _stage.Backend().AnswerOnce("POST /api/game_updates",
                              {.Body = Json(JsonObject{{"user", describe("former", 900)}}).ToString(), .Seconds = 8});
  const std::pair<const char*, const char*> late[] = {
      {"GET /api/user_flags", R"({"flags": {"seen": true}})"},
      {"POST /api/bonuses/status", R"({"bonuses": [{"type": "former"}]})"},
      {"POST /api/rewards/uncollected", R"({"uncollected_rewards": [{"uncollected_reward_id": 7}]})"},
  };
  for (const auto& [route, body] : late) _stage.Backend().AnswerOnce(route, {.Body = body, .Seconds = 8});
  const Task<> refresh = _stage.Get<IUserModel>().RefreshUser(true, false);
  refresh.Ignore();
  flags.GetFlags();
  Spawn(_stage.Get<bonuses::IBonusService>().RefreshBonuses());
  _stage.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  // Lets the requests leave before the restart. Otherwise there would be no late responses to
  // ignore.
  _stage.Step(2);

  // The init response of the restarted client now describes the next account, so a balance of 900
  // afterwards could only come from the late refresh.
  _stage.InitData["user"] = describe("next", 5);
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(10);
  EXPECT_TRUE(refresh.IsCancelled());
  EXPECT_EQ(_stage.Get<IUserService>().GameAccountId(), "next");
  EXPECT_EQ(_stage.Get<IUserService>().Balance(), 5);
  EXPECT_FALSE(flags.GetFlag("seen", false));
  EXPECT_THAT(_stage.Get<bonuses::IBonusService>().All(), IsEmpty());
  EXPECT_THAT(_stage.Get<rewards::IUncollectedRewardsModel>().UncollectedRewards(), IsEmpty());
}

TEST_F(UserTest, ACurrencyIgnoresOlderRecordsUntilARestart) {
  _stage.StartToLobby();
  auto& currencies = _stage.Get<ICurrenciesModel>();
  // A currency's own version takes precedence over the record's: the second record stores 5, not
  // 9, so the fourth with 6 is accepted. Its duplicate "keys" entry has the same version and is
  // ignored, which leaves 3. Versions are kept per currency, as the 50 of "other" does not block
  // "keys". An entry with no version at all is accepted and resets the remembered one, so version
  // 1 passes next. A change of account does the same, letting 2 follow 90.
  const std::pair<const char*, int> cases[] = {
      {R"({"currencies": [{"type": "other", "value": 9, "update_version": 50}]})", 0},
      {R"({"currencies": [{"type": "keys", "value": 1, "update_version": 5}], "update_version": 9})", 1},
      {R"({"currencies": [{"type": "keys", "value": 2}], "update_version": 5})", 1},
      {R"({"currencies": [{"type": "keys", "value": 3}, {"type": "keys", "value": 4}], "update_version": 6})", 3},
      {R"({"currencies": [{"type": "keys", "value": 5, "update_version": 4}]})", 3},
      {R"({"currencies": [{"type": "keys", "value": 6}]})", 6},
      {R"({"currencies": [{"type": "keys", "value": 7, "update_version": 1}]})", 7},
      {R"({"currencies": [{"type": "keys", "value": 8, "update_version": 90}], "game_account_id": "1"})", 8},
      {R"({"currencies": [{"type": "keys", "value": 9, "update_version": 2}], "game_account_id": "2"})", 9},
  };
  for (const auto& [record, balance] : cases) {
    Publish(record);
    EXPECT_EQ(currencies.GetServerBalance("keys"), balance) << record;
  }

  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(currencies.GetServerBalance("keys"), 0);
}

TEST_F(UserTest, FlagsAreDefaultsUntilAFetchSucceeds) {
  // Scripted before the start because the client fetches the flags on its way to the lobby.
  _stage.Backend().AnswerOnce("GET /api/user_flags", {.Status = 400});
  _stage.StartToLobby();
  auto& flags = _stage.Get<IUserFlagsModel>();
  const LogLines log;
  flags.SetFlag("seen", false);
  // Returning the default of true shows that the false set above was dropped, not kept for later.
  EXPECT_TRUE(flags.GetFlag("seen", true));
  EXPECT_FALSE(flags.FlagsAreReady());
  EXPECT_THAT(log(), ElementsAre(HasSubstr("User flags are null! Couldn't set seen to False")));
  // Gives an update request time to go out, so that its absence means something.
  _stage.Wait(1);
  EXPECT_THAT(_stage.Backend().Sent("POST /api/user_flags/update"), IsEmpty());
}

TEST_F(UserTest, AFlagIsSetSilentlyAndSentAloneAndSurvivesAFailedFetch) {
  _stage.Backend().AnswerOnce("GET /api/user_flags", {.Body = R"({"flags": {"old": false}})"});
  _stage.Backend().Answer("POST /api/user_flags/update", {.Body = "{}"});
  _stage.StartToLobby();
  auto& flags = _stage.Get<IUserFlagsModel>();
  // Notes whether the flags were ready when listeners ran. It is attached after the first fetch,
  // so that fetch is not counted.
  std::vector<bool> readyAtEachChange;
  flags.UserFlags().OnChange +=
      [&](std::shared_ptr<IUserFlags>) { readyAtEachChange.push_back(flags.FlagsAreReady()); };

  const LogLines warnings(LogLevel::Warn);
  // "old" exists, so its stored false beats the default. "new" does not, so the default is
  // returned with a warning; once SetFlag has added it, reading it again adds no second warning.
  EXPECT_FALSE(flags.GetFlag("old", true));
  EXPECT_TRUE(flags.GetFlag("new", true));
  flags.SetFlag("new", false);
  flags.SetFlag("old", true);
  EXPECT_FALSE(flags.GetFlag("new", true));
  EXPECT_TRUE(flags.UserFlags().Value()->Flags.at("old"));
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("User flag new does not exist")));
  _stage.Wait(1);
  std::vector<std::string> sent;
  for (const SentRequest& each : _stage.Backend().Sent("POST /api/user_flags/update")) sent.push_back(each.Body);
  // Each body holds the one flag that was set, in the order of the calls, and not the whole
  // record.
  EXPECT_THAT(sent, ElementsAre(R"({"flags":{"new":false}})", R"({"flags":{"old":true}})"));

  _stage.Backend().AnswerOnce("GET /api/user_flags", {.Status = 400});
  const auto failing = flags.GetFlags();
  _stage.WaitUntil([&] { return failing->State() == PromiseState::Failed; });
  // A failed fetch makes the flags not ready but keeps the old values and does not notify
  // listeners.
  EXPECT_FALSE(flags.FlagsAreReady());
  EXPECT_TRUE(flags.GetFlag("old", false));
  EXPECT_THAT(readyAtEachChange, IsEmpty());
  // Another account sets the property to null, which is the first change the listener sees, with
  // the flags not ready.
  Publish(R"({"game_account_id": "another"})");
  EXPECT_FALSE(flags.GetFlag("old", false));
  EXPECT_EQ(flags.UserFlags().Value(), nullptr);

  flags.GetFlags();
  _stage.Wait(1);
  // The second entry comes from the new fetch: readiness has already turned true when the
  // listeners are called.
  EXPECT_THAT(readyAtEachChange, ElementsAre(false, true));
}

// The nested experience wins over the top-level fields. Those make one only when level and xp are
// both present.
TEST(PlayerExperience, IsMadeFromLevelAndXpIfTheRecordHasNone) {
  const auto experienceOf = [](const char* record) {
    const auto experience = GetExperience(*api::Read<Player>(record));
    return experience ? Format("{0} {1}", experience->Level, experience->Xp) : "none";
  };
  EXPECT_EQ(experienceOf(R"({"level": 1, "xp": 2, "experience": {"level": 3, "xp": 4}})"), "3 4");
  EXPECT_EQ(experienceOf(R"({"level": 1, "xp": 2})"), "1 2");
  EXPECT_EQ(experienceOf(R"({"level": 1})"), "none");
  EXPECT_EQ(experienceOf(R"({"xp": 2})"), "none");
}

}  // namespace
}  // namespace qs::account
