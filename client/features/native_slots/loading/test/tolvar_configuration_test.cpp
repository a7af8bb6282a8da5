/*
 * Checks the JSON that the engine receives when a game is created. The tests set the server's
 * data, settings and saved files, open the game through the whole client, and read the parameters
 * of createGame. One test covers a full configuration, the other what happens to values that are
 * not known.
 */
#include "client/features/native_slots/loading/impl/tolvar_configuration_factory.h"
#include "client/features/native_slots/loading/test/loading_stage.h"
#include "client/features/slots/player/testing/fixed_jackpots.h"
#include "engine/input/virtual_screen.h"

namespace qs::native_slots {
namespace {

// Compares the whole text, so the names, their order and the number formats are fixed together. A
// new or moved member has to be entered here as well.
TEST(TolvarConfigurationTest, TellsTheEngineEverythingInItsOrder) {
  LoadingStage stage;
  // Replaces the jackpots for the configuration factory alone. Their values 2000 and 7 and the
  // types SAP and WAP show up in the expected text.
  stage.Container()
      .Instance(Make<slots::FixedJackpots>())
      .As<slots::IInGameJackpotsStorageReader>()
      .OnlyInto<TolvarConfigurationFactory>();
  stage.InitData["user"] = JsonObject{{"balance", 300}, {"update_version", 1}, {"profile_language", "en"}};
  // Given as the whole number 30, but expected as 30.0, because the interval is held as a float of
  // seconds.
  stage.Settings["jackpots"] = JsonObject{{"update_interval", 30}};
  // The automatic bet of 200 is the value of the second level, which makes betIndex 1. The third
  // level is disabled, so the usable levels run from 0 to 1, yet all three stay in the lists. The
  // list of bets holds the multipliers 2, 4 and 6, not the bet values.
  stage.Response["auto_bet_value"] = 200;
  stage.Response["math_variant"] = "v9";
  stage.Response["bet_levels"] = Json::Parse(R"([
      {"bet_enabled": true, "bet_multiplier": 2, "scale_factor": 50, "bet_value": 100},
      {"bet_enabled": true, "bet_multiplier": 4, "scale_factor": 50, "bet_value": 200},
      {"bet_enabled": false, "bet_multiplier": 6, "scale_factor": 50, "bet_value": 300}])");
  // The flag arrives reversed: apply_recover false means clearRecoveryData true. The token becomes
  // initialRoundToken.
  stage.Response["tolvar_provider"] = JsonObject{{"apply_recover", false}, {"recovery_retries", 3}, {"token", 17}};
  stage.StartToLobby();
  const std::string folder = stage.Platform().Folders->Persistent;
  // The quotes are part of the saved text and must arrive escaped, which shows that the text is
  // passed on as a string and not parsed as JSON. The file names have to match those the loader
  // builds.
  stage.Platform().Files->Write(folder + "/reels_42_persistent_data.dat", "\"game\"");
  stage.Platform().Files->Write(folder + "/42_global_persistent_data.dat", "global");
  stage.OpenGame();
  EXPECT_EQ(
      stage.Configuration.ToString(),
      R"({"gameName":"reels","recoveryFileLocation":")" + folder +
          R"(/recovery","locale":"en-us",)"
          R"("persistentGlobalData":"global","persistentGameData":"\"game\"","deviceWidth":1920,"deviceHeight":1080,)"
          R"("start_in_turbo_mode":false,"game_category":"","paths":[],"localServer":true,)"
          R"("optionalAssetsAvailable":true,"gameWidth":1920.0,"gameHeight":1080.0,"gameX":0.0,"gameY":0.0,)"
          R"("playerId":"42","balance":300,"sessionId":"gs1","initialRoundToken":17,"clearRecoveryData":true,)"
          R"("recoveryRetries":3,"variation":"v9","muted":false,"volume":0.0,"jackpotLevels":[2000,7],)"
          R"("jackpotTypes":["SAP","WAP"],"jackpotUpdateInterval":30.0,"betIndex":1,"minBetLevel":0,"maxBetLevel":1,)"
          R"("bets":[2,4,6],"bets_enabled":[true,true,false],"scale_factors":[50,50,50]})");
  // The loader makes this folder itself, as nothing in the test does.
  EXPECT_TRUE(stage.Platform().Files->IsFolder(folder + "/recovery"));
}

TEST(TolvarConfigurationTest, LeavesOutWhatIsNotKnown) {
  LoadingStage stage;
  // A missing session still gives a member with the value null, while an unknown variation or
  // jackpot leaves its member out.
  stage.Response.erase("game_session_id");
  stage.StartToLobby();
  // The screen is upright, but the engine is expected to get the longer side, 2340, as its width.
  stage.Screen().Resize(1080, 2340);
  stage.OpenGame();
  const JsonObject& members = stage.Configuration.Members();
  for (const char* each : {"variation", "jackpotLevels", "jackpotTypes"}) EXPECT_FALSE(members.contains(each)) << each;
  EXPECT_TRUE(members.at("sessionId").IsNull());
  EXPECT_EQ(members.at("persistentGameData"), Json(""));
  EXPECT_EQ(members.at("clearRecoveryData"), Json(false));
  EXPECT_EQ(members.at("initialRoundToken"), Json(0));
  // Compared as text, so that the decimal point is checked along with the value.
  EXPECT_EQ(members.at("jackpotUpdateInterval").ToString(), "0.0");
  EXPECT_EQ(members.at("deviceWidth"), Json(2340));
  EXPECT_EQ(members.at("deviceHeight"), Json(1080));

  // Without a response to fill it, a configuration leaves out its bets instead of writing an empty
  // list.
  TolvarConfiguration empty;
  EXPECT_FALSE(Json::Parse(empty.ToJson()).Members().contains("bets"));
}

}  // namespace
}  // namespace qs::native_slots
