/*
 * Checks that the type text in JSON selects the record class, and that the choice survives being
 * written to stored JSON and read again. Each reward case is read both directly and through
 * storage, and both results must meet the same expectations.
 */
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/runtime/writer.h"
#include "api/shared/records.h"

namespace qs::api::shared {
namespace {

template <class T>
std::shared_ptr<const T> ReadStored(const std::string& text) {
  return Read<T>(Write(Read<T>(text), Defaults::Omit));
}

// The discriminator table and the enum have different sets of texts.
TEST(SharedRewards, AreTheSameKindWhenTheyAreReadBack) {
  // Both calculated_coins and novel read as Unknown but give different records, so the enum value
  // alone could not restore the class on the second pass.
  const struct {
    std::string Text;
    std::string_view Record;
    RewardType Type;
  } cases[] = {
      {"coins", "ValueReward", RewardType::Coins},
      {"calculated_coins", "ValueReward", RewardType::Unknown},
      {"league_points", "NullableLongValueReward", RewardType::LeaguePoints},
      {"vault", "Reward", RewardType::Vault},
      {"novel", "Reward", RewardType::Unknown},
  };
  for (const auto& each : cases) {
    const std::string text = R"({"value": 7, "type": ")" + each.Text + R"("})";
    for (const auto& reward : {Read<Reward>(text), ReadStored<Reward>(text)}) {
      EXPECT_EQ(reward->GetRecordType().Name, each.Record) << text;
      EXPECT_EQ(reward->Type, each.Type) << text;
      // A plain Reward has no such last line, although its JSON also carried the value 7.
      EXPECT_EQ(reward->ToString().ends_with("  Value: 7\n}\n"), each.Record != "Reward") << text;
    }
  }
}

TEST(SharedRequirements, AreTheSameKindWhenTheyAreReadBack) {
  const auto requirement = std::dynamic_pointer_cast<ILiveOpsRequirement>(
      ReadStored<Requirement>(R"({"type": "liveops", "liveops_event_internal_name": "race"})"));
  ASSERT_TRUE(requirement);
  EXPECT_EQ(requirement->Type, RequirementType::LiveOps);
  EXPECT_EQ(requirement->LiveopsEventInternalName, "race");
}

}  // namespace
}  // namespace qs::api::shared
