/*
 * Checks that asset ids are split into their parts and that rarities and levels map to each other.
 * The first test swaps the platform's log for SilentLog, which keeps each text in Lines, so that
 * it can check warnings as well as results.
 */
#include <gtest/gtest.h>

#include "client/charms/charms_rarity_level.h"
#include "client/charms/charms_utils.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::charms {
namespace {

class SilentLog : public IEngineLog {
 public:
  void Write(LogKind, std::string text, std::string) override { Lines.push_back(std::move(text)); }
  std::vector<std::string> Lines;
};

TEST(CharmsUtils, ReadTheFirstTwoOfFourParts) {
  const auto log = std::make_shared<SilentLog>();
  Platform::Use<IEngineLog>(log);
  EXPECT_EQ(CharmsUtils::ExtractCharmDataFromAssetId("a_b_c_d"), std::pair(std::string("a"), std::string("b")));
  // Checked before the invalid id is tried, because Lines keeps what was logged and would then
  // hold the warning.
  EXPECT_TRUE(log->Lines.empty());
  EXPECT_EQ(CharmsUtils::ExtractCharmDataFromAssetId("a_b_c"), std::pair(std::string(), std::string()));
  EXPECT_EQ(log->Lines, std::vector<std::string>{"Invalid charm asset id a_b_c"});
}

TEST(CharmsRarityLevel, KnowsRaritiesInAnyLetterCase) {
  const auto asset = std::static_pointer_cast<CharmsRarityLevel>(DataType::Of<CharmsRarityLevel>().Make());
  auto& entry = asset->RarityLevels.Add();
  entry.Rarity = "epic";
  entry.Level = 3;
  EXPECT_EQ(asset->GetLevelFromRarity("Epic"), 3);
  // An unknown rarity gives -1, while an unknown level gives an empty string.
  EXPECT_EQ(asset->GetLevelFromRarity("rare"), -1);
  EXPECT_EQ(asset->GetRarityFromLevel(3), "epic");
  EXPECT_EQ(asset->GetRarityFromLevel(4), "");
}

}  // namespace
}  // namespace qs::charms
