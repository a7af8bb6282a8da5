/*
 * Tests how the jackpot service turns server answers and push events into jackpot values,
 * uncollected wins and announcements. The fixture brings a staged app to the lobby. A test then
 * scripts the next answer of a route, makes the call, awaits it and reads the model, so the answer
 * has to be set before the call that uses it. Game 10 uses version 1 with template 1 and starts at
 * 1000; game 20 uses version 2 with template 2 and starts at 2000.
 */
#include "client/features/jackpots/jackpot_service.h"

#include "api/jackpots/records.h"
#include "client/features/jackpots/test/jackpots_stage.h"
#include "client/features/jackpots/ticker_update_configuration.h"

namespace qs::jackpots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class JackpotServiceTest : public testing::Test {
 protected:
  JackpotServiceTest() {
    stage.StartToLobby();
    // Uses up a second of the update clock, so that less than 14 seconds left means that the clock
    // was not restarted, and more than 14.9 that it was.
    stage.Wait(1);
    // Stores copies, so that tests can compare the announced wins by value. The player's own wins
    // are read through WinIds or UncollectedWins instead.
    stage.Jackpots().JackpotWinsReceived += [this](const auto& win) { announced.push_back(*win); };
  }

  IJackpotService& Service() { return stage.Get<IJackpotService>(); }
  // Takes bare members and adds the braces, so callers can join several members with commas.
  void AnswerOnce(const std::string& route, const std::string& members) {
    stage.Backend().AnswerOnce(route, {.Body = '{' + members + '}'});
  }
  double SecondsLeft() { return stage.Jackpots().UpdateConfiguration().SecondsLeftToUpdate().TotalSeconds(); }

  JackpotsStage stage;
  std::vector<WinInfoNotification> announced;
};

// Version 1 is polled by game id in a form body, version 2 by template id in the query. Both kinds
// of poll restart the clock.
TEST_F(JackpotServiceTest, PollsOneGameThroughTheEndpointOfItsVersion) {
  AnswerOnce("POST /api/game_updates", stage.V1Values(1100));
  stage.Await(Service().UpdateStatuses(10));
  EXPECT_EQ(stage.Backend().Sent("POST /api/game_updates").back().Body,
            "jackpots=true&game_id=10&jackpots_templates=false");
  EXPECT_EQ(stage.ValueOf(10), 1100);
  EXPECT_GT(SecondsLeft(), 14.9);

  // Lets the clock drop below 14.9 again; otherwise the last check on it would pass even if the
  // version 2 poll did not restart it.
  stage.Wait(1);
  AnswerOnce(kValuesRoute, stage.V2Values(2200) + R"(, "uncollected_wins": [{"win_id": 4, "win_info": {}}])");
  stage.Await(Service().UpdateStatuses(20));
  EXPECT_THAT(stage.Backend().Sent(kValuesRoute).back().Query,
              ElementsAre(Pair("template_ids[]", "2"), Pair("api_token", "token")));
  EXPECT_EQ(stage.ValueOf(20), 2200);
  EXPECT_THAT(stage.WinIds(), ElementsAre(4));
  EXPECT_GT(SecondsLeft(), 14.9);

  // An unknown id fails without a request, so the result can be read at once, with no answer
  // scripted.
  EXPECT_THAT([&] { Service().UpdateStatuses(99).Result(); },
              testing::ThrowsMessage<ArgumentException>("Game with id 99 not found"));
}

TEST_F(JackpotServiceTest, AppliesNoneOfAFaultyListAndKeepsTheClock) {
  // The first entry is complete, but the second has no value, so neither is applied and game 10
  // stays at 1000.
  AnswerOnce(kValuesRoute, R"("jackpots": [{"template_id": 1, "value": 5}, {"template_id": 1}])");
  EXPECT_THROW(stage.Await(Service().UpdateStatuses()), FormatException);
  EXPECT_EQ(stage.ValueOf(10), 1000);

  // The two lists are applied separately: the good version 1 list takes game 10 to 1100, while the
  // second bracket without instances voids the whole version 2 list and leaves game 20 at 2000.
  AnswerOnce(kValuesRoute, stage.V1Values(1100) + R"(, "jackpot_values": [
      {"template_id": 2, "brackets": [{"instances": [{"value": 5}]}, {}]}])");
  EXPECT_THROW(stage.Await(Service().UpdateStatuses()), ArgumentException);
  EXPECT_EQ(stage.ValueOf(10), 1100);
  EXPECT_EQ(stage.ValueOf(20), 2000);
  // Game 10 did change, yet a poll that ends in an exception does not restart the clock.
  EXPECT_LT(SecondsLeft(), 14);

  // One list is enough for a poll to succeed; the lack of the other is logged as a warning.
  AnswerOnce(kValuesRoute, stage.V2Values(2200));
  stage.Await(Service().UpdateStatuses());
  EXPECT_EQ(stage.ValueOf(20), 2200);
  EXPECT_EQ(stage.Logged(LogKind::Warning, "No jackpot updates received"), 1);
}

TEST_F(JackpotServiceTest, FailsOnAnIncompleteCatalogueAndKeepsWhatCameBefore) {
  int raised = 0;
  stage.Jackpots().TemplatesUpdated += [&] { ++raised; };
  const std::string start = R"("settings": {}, "websockets": {"channels": {"user": "mine", "client": "ours"}}, )";
  // The number is how many templates remain after the failure. Two templates with the same default
  // id are refused together, which leaves 0. In the last case 1 and 2 are added before the missing
  // games of 2 stop the loading, so 3 is not reached and 2 remain.
  for (const auto& [members, kept] : {std::pair{std::string(R"("templates": [{"games": []}])"), 0u},
                                      {start + R"("jackpots_templates": [{"id": 1}])", 1u},
                                      {start + R"("jackpots_templates": [{}, {}], "templates": [])", 0u},
                                      {start + R"("templates": [{"id": 1, "games": []}, {"id": 2}, {"id": 3}])", 2u}}) {
    AnswerOnce(kCatalogueRoute, members);
    EXPECT_THROW(stage.Await(Service().Initialise()), Exception) << members;
    EXPECT_EQ(stage.Jackpots().JackpotTemplates().size(), kept) << members;
  }
  // A load that fails part of the way does not raise the event, even if some templates were kept.
  EXPECT_EQ(raised, 0);
}

TEST_F(JackpotServiceTest, TakesValuesAndOwnWinsFromPushEventsWithoutRestartingTheClock) {
  stage.Push("after_spin_update", stage.V1Values(1100) + R"(, "jackpots_wins": [
      {"win_id": 3, "template_id": 1, "type": "wap", "value": 70, "tier_position": 5, "collected": true}])");
  stage.Push("jackpot_updates", stage.V2Values(2100));
  // Version 2 nests the details in win_info and calls the type and value tier_type and
  // total_value. Without a collected member the win counts as not collected.
  stage.Push("jackpot_updates", stage.V2Values(2200) + R"(, "jackpot_win": {"win_id": 4, "template_id": 2,
      "win_info": {"tier_type": "sap", "total_value": 80, "tier_position": 6}})");
  EXPECT_EQ(stage.ValueOf(10), 1100);
  EXPECT_EQ(stage.ValueOf(20), 2200);
  EXPECT_THAT(stage.Jackpots().UncollectedWins(),
              ElementsAre(testing::Pointee(testing::FieldsAre(3, "wap", 70, true, 5, 1)),
                          testing::Pointee(testing::FieldsAre(4, "sap", 80, false, 6, 2))));
  EXPECT_LT(SecondsLeft(), 14);
  // The player's own wins go to the uncollected list and are not announced.
  EXPECT_THAT(announced, IsEmpty());
}

TEST_F(JackpotServiceTest, AnnouncesVersion1WinsOfKnownGames) {
  // Rises with each push, which shows that the jackpot value is applied even if the win beside it
  // is not announced.
  int value = 1000;
  const auto push = [&](int game, int jackpot, int position) {
    const Json info =
        JsonObject{{"game_id", game},       {"template_id", jackpot}, {"tier_position", position}, {"name", "Big"},
                   {"profile_name", "Ada"}, {"type", "wap"},          {"platform_account_id", 7},  {"value", 900}};
    stage.Push(
        "jackpot_win_info",
        R"("jackpot": {"template_id": 1, "value": )" + std::to_string(++value) + R"(}, "win_info": )" + info.ToString(),
        "ours");
    EXPECT_EQ(stage.ValueOf(10), value);
  };
  push(99, 1, 0);
  EXPECT_THAT(announced, IsEmpty());
  push(10, 1, 0);
  EXPECT_THAT(announced, ElementsAre(testing::FieldsAre(stage.TierOf(10), "Big", 7, "Ada", "wap", 10, 900, 0)));

  // Template 9 does not exist, 2 belongs to another game, and template 1 has no tier at positions
  // 1, -1 and 5. Such a win is still announced, but with a null tier.
  for (const auto& [jackpot, position] : {std::pair{9, 0}, {2, 0}, {1, 1}, {1, -1}, {1, 5}}) {
    // Without this, at(0) would find the win of the previous round.
    announced.clear();
    push(10, jackpot, position);
    EXPECT_EQ(announced.at(0).Tier, nullptr) << jackpot << ' ' << position;
  }
  // One warning for each of the three bad positions; the two foreign templates are not counted by
  // this text.
  EXPECT_EQ(stage.Logged(LogKind::Warning, "not found in template 1"), 3);
}

TEST_F(JackpotServiceTest, AnnouncesVersion2WinsOfKnownGamesThatNameTheWinner) {
  int value = 2000;
  // The first names an unknown game and the second no winner, so neither is announced. A missing
  // name falls back to the default name, but an empty one is kept as it is.
  for (const char* each : {R"("game_id": 99, "player_profile": {})", R"("game_id": 20)",
                           R"("game_id": 20, "player_profile": {"user_id": 7, "default_name": "Guest"})",
                           R"("game_id": 20, "player_profile": {"user_id": 8, "default_name": "Guest", "name": ""})"}) {
    stage.Push("jackpot_win_updates",
               stage.V2Values(++value) +
                   R"(, "jackpot_win": {"win_info": {"tier_type": "wap", "total_value": 900, "tier_position": 1}, )" +
                   each + '}',
               "ours");
    EXPECT_EQ(stage.ValueOf(20), value);
  }
  EXPECT_THAT(announced, ElementsAre(testing::FieldsAre(nullptr, "", 7, "Guest", "wap", 20, 900, 1),
                                     testing::FieldsAre(nullptr, "", 8, "", "wap", 20, 900, 1)));
  // These wins belong to other players, so they must not become collectable here.
  EXPECT_THAT(stage.WinIds(), IsEmpty());
}

TEST_F(JackpotServiceTest, TriggersAWinThroughTheEndpointOfTheGamesVersion) {
  const char* v1 = "POST /api/providers/tolvar/jackpot_win";
  const char* v2 = "POST /api/providers/tolvar/trigger_jackpot_win";
  const auto trigger = [&](int game, const char* payload, const char* user = "u") {
    return stage.Await(Service().TolvarTriggerJackpotWin(user, game, payload));
  };
  // The game must be known and the payload must be a JSON object; an array is refused.
  EXPECT_THROW(trigger(99, "{}"), ArgumentException);
  EXPECT_THROW(trigger(10, "[]"), JsonException);

  AnswerOnce(v1, stage.V1Values(5) + R"(, "jackpots_wins": [{"win_id": 1}, {"win_id": 2}])");
  EXPECT_EQ(trigger(10, R"({"z": 1.50, "a": null})").size(), 2u);
  // The payload goes out as written: z stays before a, 1.50 keeps its last zero and null is not
  // dropped.
  EXPECT_EQ(stage.Backend().Sent(v1).at(0).Body, R"({"user_id":"u","game_id":10,"tolvar_params":{"z":1.50,"a":null}})");
  AnswerOnce(v2, stage.V2Values(6) + R"(, "jackpot_win": {"win_id": 3, "win_info": {}})");
  // An empty user is sent as null.
  EXPECT_EQ(trigger(20, "{}", "").at(0)->Id, 3);
  EXPECT_EQ(stage.Backend().Sent(v2).at(0).Body, R"({"user_id":null,"game_id":20,"tolvar_params":{}})");
  EXPECT_THAT(stage.WinIds(), ElementsAre(1, 2, 3));

  // An earlier attempt has reported the win, so the last response names none.
  for (const auto& [route, game, win] : {std::tuple(v1, 10, 4), std::tuple(v2, 20, 5)}) {
    AnswerOnce(route, "");
    // With no win in the response, the service polls the values and picks the win of the game's
    // own template: 4 on template 1 for game 10, 5 on template 2 for game 20.
    AnswerOnce(kValuesRoute, R"("uncollected_wins": [{"win_id": 4, "template_id": 1, "win_info": {}},
                                                     {"win_id": 5, "template_id": 2, "win_info": {}}])");
    EXPECT_EQ(trigger(game, "{}").at(0)->Id, win);
  }
}

TEST_F(JackpotServiceTest, OffersAWinOnlyToTheAccountThatTriggeredIt) {
  for (const char* account : {"", "2"}) {  // after the restart
    // The answer takes 10 seconds, so it arrives after the restart, when the account may be a
    // different one.
    stage.Backend().AnswerOnce(
        "POST /api/providers/tolvar/trigger_jackpot_win",
        {.Body = '{' + stage.V2Values(6) + R"(, "jackpot_win": {"win_id": 3, "win_info": {}}})", .Seconds = 10});
    const auto trigger = Service().TolvarTriggerJackpotWin("u", 20, "{}");
    stage.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}};
    stage.Restart();
    stage.WaitForLobby();
    EXPECT_FALSE(trigger.IsDone());
    stage.Await(trigger);
    // With the empty id the win is kept. The second round starts from that id and changes to 2, so
    // the late win is dropped, and the restart has also cleared the one from the first round.
    EXPECT_EQ(stage.WinIds().size(), *account ? 0u : 1u);
  }
}

TEST_F(JackpotServiceTest, KeepsAWinUntilItsCollectionSucceeds) {
  stage.Push("after_spin_update", R"("jackpots": [], "jackpots_wins": [{"win_id": 3}])");
  stage.Backend().AnswerOnce(kCollectRoute, {.Status = 400});
  // An ordinary failure leaves the win in place, so that the player can try again.
  EXPECT_THROW(stage.Await(Service().CollectJackpot(3)), Exception);
  EXPECT_THAT(stage.WinIds(), ElementsAre(3));

  AnswerOnce(kCollectRoute, R"("collected_coins": 70)");
  EXPECT_EQ(stage.Await(Service().CollectJackpot(3))->CollectedCoins, 70);
  EXPECT_EQ(stage.Backend().Sent(kCollectRoute).back().Parameter("uncollected_win_id"), "3");
  EXPECT_THAT(stage.WinIds(), IsEmpty());

  // The response to an earlier attempt was lost.
  stage.Push("after_spin_update", R"("jackpots": [], "jackpots_wins": [{"win_id": 4}])");
  // This error code is treated as a collection that has already happened: the call succeeds with a
  // result that has no User, and the win is removed.
  stage.Backend().AnswerOnce(
      kCollectRoute, {.Status = 400, .Headers = {{"OV_ERROR_CODE", "27"}, {"OV_ERROR_MESSAGE", "no such win"}}});
  EXPECT_FALSE(stage.Await(Service().CollectJackpot(4))->User);
  EXPECT_THAT(stage.WinIds(), IsEmpty());
}

TEST_F(JackpotServiceTest, HearsEachEventOnceAfterAnyNumberOfInitialisations) {
  const auto timesHeard = [&] {
    int heard = 0;
    const Action count = [&] { ++heard; };
    // The same action is removed below, so one call's handler does not count the events of the
    // next.
    stage.Jackpots().TickersUpdated += count;
    stage.Push("jackpot_updates", stage.V2Values(1) + R"(, "jackpot_win": {"win_id": 4, "win_info": {}})");
    stage.Jackpots().TickersUpdated -= count;
    return heard;
  };
  stage.Await(Service().Initialise());
  EXPECT_EQ(timesHeard(), 1);
  Service().Dispose();
  EXPECT_EQ(timesHeard(), 0);
  // The first event had added win 4, so the empty list shows that Dispose clears the wins as well
  // as ending the subscriptions.
  EXPECT_THAT(stage.WinIds(), IsEmpty());
  stage.Await(Service().Initialise());
  EXPECT_EQ(timesHeard(), 1);
}

}  // namespace
}  // namespace qs::jackpots
