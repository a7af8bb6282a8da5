/*
 * Checks the client's requests and answers through the scripted HTTP client: a JSON body, a file
 * upload with a form field, and a list whose entries become different record types. The tests call
 * the API through its interface and then look at what was recorded or parsed.
 */
#include <gtest/gtest.h>

#include "api/test/scripted_client.h"
#include "api/tolvar/client.h"

namespace qs::api::tolvar {
namespace {

class TolvarApiTest : public testing::Test {
 protected:
  std::shared_ptr<ScriptedClient> _http = std::make_shared<ScriptedClient>();
  std::shared_ptr<ITolvarApi> _api = Make<TolvarApi>(_http, std::make_shared<Configuration>());
};

TEST_F(TolvarApiTest, WritesEveryMemberOfARequestInOrder) {
  // The number is given as digits and written unchanged, so 1.0 does not become 1.
  Spawn(_api->ProcessSpin({.SettleBetTolvarParams = JsonObject{{"win", Json::FromDigits("1.0")}}, .GameId = 42}));
  EXPECT_EQ(_http->Sent->Url, "http://host/api/providers/tolvar/process_spin");
  EXPECT_EQ(_http->Sent->Body,
            R"({"settle_bet_tolvar_params":{"win":1.0},"place_bet_tolvar_params":null,"use_free_spin_items":false,)"
            R"("user_id":null,"game_id":42,"tolvar_params":null})");
}

TEST_F(TolvarApiTest, UploadsARecoveryLog) {
  _http->Answer = R"({"id": 5, "game_name": "demo_reels"})";
  EXPECT_EQ(_api->RecoveryLogs("demo_reels", {1, 2}).Result()->Id, 5);
  EXPECT_EQ(_http->Sent->Method + _http->Sent->RelativeUrl, "POST/tolvar_recovery_logs");
  // The game name travels in the form while the key stays in the query.
  EXPECT_EQ(_http->Sent->FormParameters(), (NameValues{{"internal_name", "demo_reels"}}));
  EXPECT_EQ(_http->Sent->FileParameters(), (FileParameters{{"file", Bytes{1, 2}}}));
  EXPECT_EQ(_http->Sent->QueryParameters(), (NameValues{{"api_token", "secret"}}));
}

TEST_F(TolvarApiTest, ReadsAJackpotWinByItsType) {
  _http->Answer = R"({"jackpots_wins": [{"type": "sap", "tier_position": 2, "game_id": 7}, {"type": "multi"}]})";
  // Copies the list, since the temporary task and its result may be gone after this statement.
  const auto wins = _api->SettleBet({}).Result()->JackpotsWins;
  // The cast gives null if the type text selected another class, and the assertion then stops the
  // test before the pointer is used.
  const auto inGame = std::dynamic_pointer_cast<IInGameProgressiveJackpotWin>(wins.at(0));
  ASSERT_TRUE(inGame);
  EXPECT_EQ(inGame->TierPosition, 2);
  EXPECT_TRUE(std::dynamic_pointer_cast<IJackpotMultiTierWin>(wins.at(1)));
}

}  // namespace
}  // namespace qs::api::tolvar
