#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "api/bonuses/records.h"
#include "api/init/client.h"
#include "api/runtime/writer.h"
#include "api/shared/records.h"

namespace qs::api::init {
namespace {

std::string LoadAnswer() {
  std::ifstream file("api/test/init_answer.json");
  std::ostringstream text;
  text << file.rdbuf();
  return text.str();
}

// The answer holds every member of every record that the backend can send at start, each kind of every family once.
TEST(InitAnswer, ReadsAndWritesBackWhole) {
  const std::string answer = LoadAnswer();
  const auto data = Read<InitData>(answer);
  const Json written = Json::Parse(Write(*data, Defaults::Omit));
  for (const auto& [name, value] : Json::Parse(answer).Members()) EXPECT_EQ(written[name], value) << name;

  const std::string text = data->ToString();
  EXPECT_TRUE(text.starts_with("class InitData {\n  Bonuses: List\n  AbTesting: List\n  VipGroup: "));
  for (const char* secret :
       {"ApiToken: ***", "SessionToken: ***", "ApiKey: ***", "TeakSecret: ***", "DeveloperKey: ***"}) {
    EXPECT_NE(text.find(secret), std::string::npos) << secret;
  }
}

TEST(InitAnswer, KeepsEveryKindApart) {
  const auto data = Read<InitData>(LoadAnswer());
  const auto count = []<class Kind>(const auto& list, std::type_identity<Kind>) {
    return std::ranges::count_if(list, [](const auto& each) { return dynamic_cast<const Kind*>(each.get()); });
  };
  EXPECT_EQ(count(*data->JackpotsWins, std::type_identity<InGameProgressiveJackpotWin>()), 4);
  EXPECT_EQ(count(*data->Bonuses, std::type_identity<bonuses::RewardBonus>()), 4);
  EXPECT_EQ(count(data->AbTesting->at(0)->Parameters, std::type_identity<FloatAbTestParameter>()), 1);
  EXPECT_EQ(count(data->GameCategories->at(0)->GameConfigurations, std::type_identity<GameTileConfiguration>()), 1);
  EXPECT_EQ(data->Settings->ServerTime.Kind(), DateTimeKind::Utc);
}

TEST(InitAnswer, TellsAbsentListsFromEmptyOnes) {
  const auto update = Read<GameUpdate>(R"({"bonuses": [], "levels": null})");
  EXPECT_TRUE(update->Bonuses && update->Bonuses->empty());
  EXPECT_FALSE(update->Levels || update->AllocatedItems);
}

TEST(InstallRequest, WritesWhatIsNotKnownAsNull) {
  const InstallRequest request{.VarClient = "Android", .KnownDeletedUser = "false"};
  EXPECT_EQ(Write(request), R"({"client":"Android","version":null,"device_id":null,"device_id_three":null,)"
                            R"("device_info":null,"device_os":null,"device_high_level":null,"language":null,)"
                            R"("known_deleted_user":"false","api_token":null})");
}

}  // namespace
}  // namespace qs::api::init
