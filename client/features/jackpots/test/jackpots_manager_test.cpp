/*
 * Tests the jackpot feature in a whole staged app, from start to lobby: creating the games,
 * failing starts, queuing win notifications and reconnecting to the push server. Init data and
 * lobby games have to be set before the stage starts, because the start reads them. The tests then
 * look at the model, the log, the requests or the notification queue.
 */
#include "client/features/jackpots/test/jackpots_stage.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"

namespace qs::jackpots {
namespace {

using notifications::JackpotWinNotification;

TEST(JackpotsManagerTest, CreatesTheCataloguesGamesBeforeTheLobbyOpens) {
  JackpotsStage stage;
  // Bet 100 is listed twice and the first multiplier counts, so the value of 1000 becomes 2000 and
  // not 4000; the repeat causes the warning checked below.
  stage.AddGame(
      Json::Parse(R"({"provider_data": {"game_id": 11}, "jackpot_templates": [{"id": 1, "scalable_multipliers": [
      {"bet_value": 100, "multiplier": 2}, {"bet_value": 200, "multiplier": 3}, {"bet_value": 100, "multiplier": 4}]}]})"));
  stage.AddGame(Json::Parse(R"({"provider_data": {"game_id": 12}})"));
  // The catalogue already has game 20 as version 2, and that game is kept although this tile names
  // a version 1 template.
  stage.AddGame(Json::Parse(R"({"provider_data": {"game_id": 20}, "jackpot_templates": [{"id": 1}]})"));
  stage.StartToLobby();

  EXPECT_TRUE(stage.Jackpots().JackpotsReady());
  EXPECT_EQ(stage.Jackpots().TryGetGame(11)->GetTiers(100).at(0)->CurrentValue(), 2000);
  EXPECT_EQ(stage.Jackpots().TryGetGame(12), nullptr);
  EXPECT_EQ(stage.Jackpots().TryGetGame(20)->ApiVersion(), 2);
  // The shown value is still climbing towards 1000.
  EXPECT_THAT(stage.TierOf(10)->TickerValue(), testing::AllOf(testing::Ge(500), testing::Lt(1000)));
  EXPECT_EQ(stage.Logged(LogKind::Warning, "Misconfig found in 11. Tried to register bet $100 multiple times"), 1);
}

TEST(JackpotsManagerTest, StopsTheStartIfTheCatalogueOrTheFirstPollFails) {
  for (const char* route : {kCatalogueRoute, kValuesRoute}) {
    JackpotsStage stage;
    stage.UseEnglishTexts();
    stage.Backend().AnswerOnce(route, {.Status = 400});
    stage.Start();
    stage.WaitUntil([&] { return stage.Shows("could not start"); });
    // Longer than the 10 second interval, to prove that no polling loop runs behind the error
    // view.
    stage.Wait(11);
    // The one request is the failed first poll itself; a failed catalogue prevents even that.
    EXPECT_EQ(stage.Backend().Sent(kValuesRoute).size(), route == kValuesRoute ? 1u : 0u);
    // The failure was scripted for one request, so the new attempt reaches the lobby.
    stage.Tap("ErrorView/_button");
    stage.WaitForLobby();
    EXPECT_EQ(stage.ValueOf(20), 2000);
  }
}

TEST(JackpotsManagerTest, QueuesOnlyTheWinsThatABannerCanShow) {
  for (const std::string variant : {"display_lobby_only", "display_none"}) {
    JackpotsStage stage;
    stage.InitData["ab_testing"] =
        JsonArray{JsonObject{{"experiment_name", "jackpot_win_notifications"}, {"value", variant}}};
    stage.StartToLobby();
    // The first and the last push differ just in the winner, and the first is not queued. Game 21
    // has no lobby tile, so its win is logged and dropped.
    for (const auto& [winner, game] : {std::pair{1001, 20}, {7, 21}, {8, 20}}) {
      const Json win = JsonObject{{"game_id", game},
                                  {"win_info", JsonObject{{"total_value", 900}}},
                                  {"player_profile", JsonObject{{"user_id", winner}, {"name", "Ada"}}}};
      stage.Push("jackpot_win_updates", R"("jackpot_values": [], "jackpot_win": )" + win.ToString(), "ours");
    }

    std::vector<std::shared_ptr<JackpotWinNotification>> queued;
    auto& hub = stage.Get<notifications::INotificationsModel>();
    // The handler must be in place before the pending notifications are processed, as it collects
    // them.
    hub.Subscribe<JackpotWinNotification>([&](const auto& each) { queued.push_back(each); });
    hub.ProcessPending<JackpotWinNotification>();
    ASSERT_EQ(queued.size(), variant == "display_none" ? 0u : 1u);
    // With display_none there is no entry to look at.
    if (queued.empty()) continue;
    EXPECT_EQ(queued[0]->WinInfo->PlatformAccountId, 8);
    EXPECT_EQ(queued[0]->Game->GameId, 20);
    EXPECT_EQ(stage.Logged(LogKind::Warning, "game 21, which has no lobby tile"), 1);
  }
}

TEST(JackpotsManagerTest, HearsTheJackpotChannelsAfterThePushConnectionWasClosedInTheBackground) {
  JackpotsStage stage;
  stage.InitData["ab_testing"] =
      JsonArray{JsonObject{{"experiment_name", "websocket_manual_handling"}, {"value", "enabled"}}};
  stage.StartToLobby();
  stage.Engine().Pause(true);
  // The connection has to be gone before the app resumes, or the test would not cover a
  // reconnection.
  stage.WaitUntil([&] { return stage.PushServer().Clients().empty(); });
  stage.Engine().Pause(false);
  stage.WaitUntil([&] { return !stage.PushServer().Clients().empty(); });
  // A connected client has yet to join its channels, so this leaves time for that before the push.
  stage.Wait(1);
  stage.Push("jackpot_updates", stage.V2Values(2200));
  EXPECT_EQ(stage.ValueOf(20), 2200);
}

}  // namespace
}  // namespace qs::jackpots
