/*
 * Checks two small helpers: splitting an asset id, and mapping between rarity names and levels.
 */
#include <gtest/gtest.h>

#include "client/features/charms/charms_rarity_level.h"
#include "client/features/charms/charms_utils.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::charms {
namespace {

TEST(CharmsUtils, ReadTheFirstTwoOfFourParts) {
  // Has to exist before the call, so that the warning lands in its log.
  const FakePlatform platform;
  EXPECT_EQ(CharmsUtils::ExtractCharmDataFromAssetId("a_b_c_d"), std::pair(std::string("a"), std::string("b")));
  EXPECT_TRUE(platform.Log->Texts(LogKind::Warning).empty());
  // Three parts are not enough: both results are empty, and one warning names the id.
  EXPECT_EQ(CharmsUtils::ExtractCharmDataFromAssetId("a_b_c"), std::pair(std::string(), std::string()));
  EXPECT_EQ(platform.Log->Texts(LogKind::Warning), std::vector<std::string>{"Invalid charm asset id a_b_c"});
}

TEST(CharmsRarityLevel, KnowsRaritiesInAnyLetterCase) {
  const auto asset = std::static_pointer_cast<CharmsRarityLevel>(DataType::Of<CharmsRarityLevel>().Make());
  auto& entry = asset->RarityLevels.Add();
  // Stored in lower case but found as "Epic". An unknown rarity gives -1, an unknown level an
  // empty name.
  entry.Rarity = "epic";
  entry.Level = 3;
  EXPECT_EQ(asset->GetLevelFromRarity("Epic"), 3);
  EXPECT_EQ(asset->GetLevelFromRarity("rare"), -1);
  EXPECT_EQ(asset->GetRarityFromLevel(3), "epic");
  EXPECT_EQ(asset->GetRarityFromLevel(4), "");
}

}  // namespace
}  // namespace qs::charms
