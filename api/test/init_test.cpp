/*
 * Checks the data read at start, the partial update, and the requests that ask for them. The
 * reading tests turn a stored answer or short literal JSON into records and look at single
 * members. The request tests share a fixture: a call is run with Spawn, then the request left in
 * the client's Sent is compared part by part.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <limits>
#include <sstream>

#include "api/bonuses/records.h"
#include "api/init/client.h"
#include "api/init/game_update_request.h"
#include "api/runtime/writer.h"
#include "api/shared/records.h"
#include "api/test/scripted_client.h"

namespace qs::api::init {
namespace {

// The path is relative, so the tests need a working directory from which it resolves. A file that
// cannot be opened yields an empty string here, not an error.
std::string LoadAnswer() {
  std::ifstream file("api/test/init_answer.json");
  std::ostringstream text;
  text << file.rdbuf();
  return text.str();
}

// The response has every record that the backend can send at start, with all members except the recursive ones.
TEST(InitAnswer, ReadsAndWritesBackWhole) {
  const std::string answer = LoadAnswer();
  const auto data = Read<InitData>(answer);
  const Json written = Json::Parse(Write(*data, Defaults::Omit));
  // Members are compared as parsed JSON, so spacing does not matter. The loop takes its names from
  // the answer, so a name found only in the written object is not looked at.
  for (const auto& [name, value] : Json::Parse(answer).Members()) EXPECT_EQ(written[name], value) << name;

  const std::string text = data->ToString();
  EXPECT_TRUE(text.starts_with("class InitData {\n  Bonuses: List\n  AbTesting: List\n  VipGroup: "));
  // ToString must show stars in place of these values. The search covers the whole text, so it
  // does not matter how deeply the member is nested.
  for (const char* secret :
       {"ApiToken: ***", "SessionToken: ***", "ApiKey: ***", "TeakSecret: ***", "DeveloperKey: ***"}) {
    EXPECT_NE(text.find(secret), std::string::npos) << secret;
  }
}

TEST(InitAnswer, KeepsEveryKindApart) {
  const auto data = Read<InitData>(LoadAnswer());
  // The unnamed argument only carries the type to count. dynamic_cast also accepts types derived
  // from Kind and gives null for other kinds, which count_if takes as false.
  const auto count = []<class Kind>(const auto& list, std::type_identity<Kind>) {
    return std::ranges::count_if(list, [](const auto& each) { return dynamic_cast<const Kind*>(each.get()); });
  };
  EXPECT_EQ(count(*data->JackpotsWins, std::type_identity<InGameProgressiveJackpotWin>()), 4);
  EXPECT_EQ(count(*data->Bonuses, std::type_identity<bonuses::RewardBonus>()), 4);
  EXPECT_EQ(count(data->AbTesting->at(0)->Parameters, std::type_identity<FloatAbTestParameter>()), 1);
  EXPECT_EQ(count(data->GameCategories->at(0)->GameConfigurations, std::type_identity<GameTileConfiguration>()), 1);
  EXPECT_EQ(data->Settings->ServerTime.Kind(), DateTimeKind::Utc);
}

TEST(InitAnswer, ToleratesANewerBackend) {
  const auto data = Read<InitData>(R"({
    "novel": {"a": [1]},
    "account_status": {"reason": "novel", "unblock_by": "2023-11-14T22:13:20Z"},
    "settings": {"server_time": 1700000000},
    "user": {"BALANCE": 9223372036854775808},
    "allocated_items": [{"allocated_item_id": 12, "item_type": "novel"}],
    "jackpots_wins": [{"type": "novel", "value": "12.9"}]})");
  // An unknown reason leaves the optional unset, while the rest of its record is still read.
  EXPECT_FALSE(data->AccountStatus->Reason);
  EXPECT_EQ(data->AccountStatus->UnblockBy, DateTime::FromUnixSeconds(1'700'000'000));
  EXPECT_EQ(data->Settings->ServerTime, data->AccountStatus->UnblockBy);
  // The JSON number is one above the largest signed 64-bit value and is held at that limit. The
  // name BALANCE matches despite its case.
  EXPECT_EQ(data->User->Balance, std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(data->AllocatedItems->at(0)->AllocatedItemId, "12");
  EXPECT_EQ(data->AllocatedItems->at(0)->ItemType, shared::AllocatedItemType::Unknown);
  // An unknown type gives the base record, and the text 12.9 is cut to 12.
  EXPECT_EQ(data->JackpotsWins->at(0)->GetRecordType().Name, "JackpotWin");
  EXPECT_EQ(data->JackpotsWins->at(0)->Value, 12);
}

TEST(InitAnswer, TellsAbsentListsFromEmptyOnes) {
  const auto update = Read<GameUpdate>(R"({"bonuses": [], "levels": null})");
  EXPECT_TRUE(update->Bonuses && update->Bonuses->empty());
  EXPECT_FALSE(update->Levels || update->AllocatedItems);
}

TEST(InstallRequest, WritesWhatIsNotKnownAsNull) {
  const InstallRequest request{.VarClient = "Android", .KnownDeletedUser = "false"};
  // Without Defaults::Omit, unset members are written as null instead of being left out.
  EXPECT_EQ(Write(request), R"({"client":"Android","version":null,"device_id":null,"device_id_three":null,)"
                            R"("device_info":null,"device_os":null,"device_high_level":null,"language":null,)"
                            R"("known_deleted_user":"false","api_token":null})");
}

// The client and configuration are declared before the API because members are initialised in that
// order and the API is built from them.
class InitialisationApiTest : public testing::Test {
 protected:
  std::shared_ptr<ScriptedClient> _http = std::make_shared<ScriptedClient>();
  std::shared_ptr<Configuration> _configuration = std::make_shared<Configuration>();
  std::shared_ptr<IInitialisationApi> _api = Make<InitialisationApi>(_http, _configuration);
};

TEST_F(InitialisationApiTest, InstallsWithoutAToken) {
  Spawn(_api->Install({.VarClient = "Android"}));
  EXPECT_EQ(_http->Sent->Url, "http://host/api/install");
  EXPECT_FALSE(_http->Sent->QueryParameters());
  EXPECT_TRUE(_http->Sent->Body.starts_with(R"({"client":"Android",)"));
}

TEST_F(InitialisationApiTest, SendsThePayloadEntryByEntry) {
  Spawn(_api->Init("1.2", "Android", {{"api_version", "2"}, {"os", "14"}}));
  // Each payload entry becomes a parameter of its own, placed after version and client and before
  // the token.
  EXPECT_EQ(
      _http->Sent->QueryParameters(),
      (NameValues{
          {"version", "1.2"}, {"client", "Android"}, {"api_version", "2"}, {"os", "14"}, {"api_token", "secret"}}));
  EXPECT_FALSE(_http->Sent->HasData() || _http->Sent->Headers());
}

TEST_F(InitialisationApiTest, AsksForTheWantedPartsOfAnUpdate) {
  // Flags not named here go out as false, while GameId, also not named, gives no parameter at all.
  // The two bonus types repeat the name bonus_type[].
  const GameUpdateRequest wanted{.User = true, .BonusTypes = {"daily_bonus", "mini_bonus"}};
  Spawn(_api->GameUpdateCall(wanted.GlobalVault, wanted.User, wanted.Bonuses, wanted.Jackpots, wanted.GameCategories,
                             wanted.Levels, wanted.GameId, wanted.UncollectedRewards, wanted.AllocatedItems,
                             wanted.PiggyBank, wanted.BonusTypes, wanted.ProgressionMeter));
  EXPECT_EQ(_http->Sent->FormParameters(), (NameValues{{"global_vault", "false"},
                                                       {"user_info", "true"},
                                                       {"bonus", "false"},
                                                       {"jackpots", "false"},
                                                       {"game_categories", "false"},
                                                       {"levels", "false"},
                                                       {"uncollected_rewards", "false"},
                                                       {"allocated_items", "false"},
                                                       {"piggy_bank", "false"},
                                                       {"bonus_type[]", "daily_bonus"},
                                                       {"bonus_type[]", "mini_bonus"},
                                                       {"progression_meter", "false"}}));
  EXPECT_EQ(_http->Sent->QueryParameters(), (NameValues{{"api_token", "secret"}}));
}

}  // namespace
}  // namespace qs::api::init
