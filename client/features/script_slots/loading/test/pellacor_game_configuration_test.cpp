/*
 * Checks the JSON that a game gets as its configuration. One test opens a game in the whole client
 * with a full response and compares the received text exactly, so the order of the members counts
 * too. The other converts a default configuration directly, to see which members are left out and
 * how a canvas with fractions is written.
 */
#include "client/features/script_slots/loading/pellacor_game_configuration.h"

#include "client/features/script_slots/loading/impl/pellacor_game_configuration_factory.h"
#include "client/features/script_slots/loading/test/loading_stage.h"
#include "client/features/slots/player/testing/fixed_jackpots.h"

namespace qs::script_slots {
namespace {

TEST(PellacorGameConfigurationTest, TellsTheGameEverythingInItsOrder) {
  LoadingStage stage;
  // Only the configuration factory gets the fixed jackpots; other users of the interface keep what
  // they have.
  stage.Container()
      .Instance(Make<slots::FixedJackpots>())
      .As<slots::IInGameJackpotsStorageReader>()
      .OnlyInto<PellacorGameConfigurationFactory>();
  // The balance of 300 in the expected text comes from here, not from the response to the load
  // request.
  stage.InitData["user"] = JsonObject{{"balance", 300}, {"update_version", 1}, {"profile_language", "en"}};
  // Equals the bet_value of the second level, hence the "betIndex":1 below.
  stage.Response["auto_bet_value"] = 200;
  stage.Response["math_variant"] = "v9";
  stage.Response["game_category"] = "wild";
  stage.Response["start_in_turbo_mode"] = true;
  stage.Response["platform_account_id"] = 1001;
  // In each level the bet value is the multiplier times the scale factor, such as 4 * 50 = 200.
  // The third level is disabled: its multiplier 6 still appears in "bets", but "maxBetLevel" stops
  // at 1.
  stage.Response["bet_levels"] = Json::Parse(R"([
      {"bet_enabled": true, "bet_multiplier": 2, "scale_factor": 50, "bet_value": 100},
      {"bet_enabled": true, "bet_multiplier": 4, "scale_factor": 50, "bet_value": 200},
      {"bet_enabled": false, "bet_multiplier": 6, "scale_factor": 50, "bet_value": 300}])");
  stage.Response["pellacor_provider"] = JsonObject{{"pellacor_url", "https://games.test/reels/frontend.js"},
                                                   {"server_host", "https://server.test"},
                                                   {"wss_service_url", "wss://server.test"}};
  stage.StartToLobby();
  stage.OpenGame();
  const std::string folder = stage.Platform().Folders->Persistent;
  // Compares text and not Json values, since only the text shows the order. The two cache paths
  // depend on the platform's folder and are put in at run time.
  EXPECT_EQ(stage.Configuration().ToString(),
            R"({"gameName":"reels","locale":null,"balance":300,"start_in_turbo_mode":true,"game_category":"wild",)"
            R"("muted":false,"variation":"v9","pellacor-url":"https://games.test/reels/frontend.js","game-id":42,)"
            R"("game-session-id":"gs1","player-id":1001,"service-url":"https://server.test",)"
            R"("service-url-override":"wss://server.test","client":"android","clearRecoveryData":false,)"
            R"("enable-game-cache":true,"clear-game-cache":false,"player-cache-path":")" +
                folder + R"(/player_cache","game-cache-path":")" + folder +
                R"(/game_cache","camera-depth":-5,"webkit-autorecovery":false,"watchdog-timer":false,)"
                R"("debug":false,"pause":false,"gameWidth":1920,"gameHeight":1080,"gameX":0,"gameY":0,)"
                R"("betIndex":1,"bets":[2,4,6],"bets_enabled":[true,true,false],"scale_factors":[50,50,50],)"
                R"("minBetLevel":0,"maxBetLevel":1,"jackpotTickingIntervals":[3,3],)"
                R"("jackpotTickerLevels":[2000,7],"jackpotLevels":[1,2],"jackpotTypes":["SAP","WAP"]})");
}

// Empty strings, missing bets and missing jackpots must drop their members altogether. That
// differs from "locale", which the test above expects as null.
TEST(PellacorGameConfigurationTest, LeavesOutWhatIsNotKnown) {
  PellacorGameConfiguration configuration;
  // The fractions are cut off, not rounded: 12.9 becomes 12 and 1919.7 becomes 1919.
  configuration.GameCanvas.InternalRenderingRect = {0.5f, 12.9f, 1919.7f, 1079.9f};
  const Json json = Json::Parse(configuration.ToJson());
  for (const char* each : {"variation", "service-url-override", "bets", "bets_enabled", "scale_factors",
                           "jackpotTickingIntervals", "jackpotTickerLevels", "jackpotLevels", "jackpotTypes"}) {
    EXPECT_FALSE(json.Members().contains(each)) << each;
  }
  const std::pair<const char*, int> rect[] = {{"gameX", 0}, {"gameY", 12}, {"gameWidth", 1919}, {"gameHeight", 1079}};
  for (const auto& [name, value] : rect) EXPECT_EQ(json[name], Json(value)) << name;
}

}  // namespace
}  // namespace qs::script_slots
