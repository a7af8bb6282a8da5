/*
 * Checks the points arithmetic of WildcardUpgrade on a sample card with three levels. CardWith
 * feeds the sample a season with the wanted level and points, and Describe and StepsOf turn the
 * resulting steps into short strings, so that a failure shows the whole climb at once. One test
 * walks through a table of wildcards, the other compares two plays of a Prestige set.
 */
#include "client/features/collectables/wildcards/impl/wildcard_upgrade.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "base/format.h"
#include "client/features/collectables/testing/sample_collectables.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using Steps = std::vector<std::string>;

// Gives, for example, "50/200 level 0 a0", with " completed" added for a finished card.
std::string Describe(const ItemUpgradeState& state) {
  return Format("{0}/{1} level {2} {3}{4}", state.Points, state.RequiredPoints, state.Level, state.AssetId,
                state.IsItemCompleted ? " completed" : "");
}

class WildcardUpgradeTest : public testing::Test {
 protected:
  // A card that needs 200, 400 and 800 points for its levels.
  const Item& CardWith(int level, int points) {
    // The last level has no rewards, so completing it adds a level to the offer but no reward.
    _sample.Answer(R"({"season": {"id": 7, "albums": [{"id": 1, "sets": [{"id": 3, "items": [{"id": 7, "levels": [
        {"level": 0, "points": 200, "asset_id": "a0", "rewards": [{"type": "coins", "value": 5}]},
        {"level": 1, "points": 400, "asset_id": "a1", "rewards": [{"type": "gems", "value": 6}]},
        {"level": 2, "points": 800, "asset_id": "a2"}]}]}]}]},
        "user_albums_status": [{"album_id": 1, "current_set_id": 3, "collectable_items": [{"id": 7,
            "status": "Collecting", "level": )" +
                   std::to_string(level) + R"(, "collected_points": )" + std::to_string(points) + "}]}]}");
    return *_sample.Manager->Albums().front()->AllItems().front();
  }
  static Steps StepsOf(const CollectablesWildcardItemUpgradeData& upgrade) {
    Steps steps;
    for (const auto& each : upgrade.Steps) steps.push_back(Describe(each.Start) + " -> " + Describe(each.End));
    return steps;
  }

  SampleCollectables _sample;
};

// The picture lags behind the level: level 1 still shows a0, level 2 shows a1, and only the
// completed card shows a2. The last case has 100 + 1000 points, spends 800 and leaves 300 as trade
// points.
TEST_F(WildcardUpgradeTest, RaisesACardLevelByLevel) {
  const struct {
    const char* What;
    int Level, Points, Wildcard;
    int Levels;
    std::size_t Rewards;
    Steps Expected;
    int TradePoints;
  } cases[] = {
      {"too few points for a level", 0, 50, 100, 0, 0, {"50/200 level 0 a0 -> 150/200 level 0 a0"}, 0},
      {"a level, and points for the next",
       0,
       50,
       300,
       1,
       1,
       {"50/200 level 0 a0 -> 200/400 level 1 a0", "0/400 level 1 a0 -> 150/400 level 1 a0"},
       0},
      {"exactly one level", 0, 50, 150, 1, 1, {"50/200 level 0 a0 -> 200/400 level 1 a0"}, 0},
      {"the last level", 2, 100, 1000, 1, 0, {"100/800 level 2 a1 -> 800/800 level 3 a2 completed"}, 300},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    const WildcardUpgrade upgrade(CardWith(each.Level, each.Points), each.Wildcard, CollectablesAlbumSetType::Bronze,
                                  1);
    const auto offer = upgrade.Offer();
    EXPECT_EQ(offer.UpgradeLevels, each.Levels);
    EXPECT_EQ(offer.UpgradeRewards.size(), each.Rewards);
    EXPECT_EQ(StepsOf(upgrade.Steps()), each.Expected);
    // The overflow is negative while a level isn't filled, 150 - 200 = -50 in the first case, and
    // only a surplus counts as trade points.
    EXPECT_EQ(std::max(0, upgrade.Steps().OverflowPoints), each.TradePoints);
  }
}

// The cards of a replayed Prestige set look finished from the start.
TEST_F(WildcardUpgradeTest, KeepsThePictureInAReplay) {
  const Item& card = CardWith(0, 0);
  // 200 points fill level 0 exactly, so nothing is left for a second step.
  const auto replay = WildcardUpgrade(card, 200, CollectablesAlbumSetType::Prestige, 2).Steps();
  EXPECT_THAT(StepsOf(replay), ElementsAre("0/200 level 0 a2 -> 200/400 level 1 a2"));
  const auto first = WildcardUpgrade(card, 200, CollectablesAlbumSetType::Prestige, 1).Steps();
  EXPECT_THAT(StepsOf(first), ElementsAre("0/200 level 0 a0 -> 200/400 level 1 a0"));
}

}  // namespace
}  // namespace qs::collectables
