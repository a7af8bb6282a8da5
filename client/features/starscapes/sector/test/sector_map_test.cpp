/*
 * Checks what the map of a sector works out from the server's dependencies and the layout's
 * positions, and the helpers that index a layout and draw the lines. MapOf builds both sources
 * from one short list, and StatusesOf turns the result into a string, so that a case fits on one
 * line. The response says only whether a constellation is complete; hidden, locked and available
 * follow from the dependencies.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"
#include "client/features/starscapes/sector/constellation_item.h"
#include "client/features/starscapes/sector/sector_builder.h"
#include "client/features/starscapes/sector/ui/sector_map.h"
#include "engine/assets/grown.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

using testing::ElementsAre;

struct Given {
  int Id;
  std::vector<int> Dependents;
  bool IsComplete = false;
  std::optional<float> Height = 0;  // absent if the layout doesn't place it
};

// The x position of a constellation is its id, and only its height is chosen by the test. One
// without a height is in the response but not in the layout.
SectorMap MapOf(const std::vector<Given>& constellations) {
  JsonArray dependencies;
  const auto layout = GrowData<StarscapesStarsConfig>();
  layout->ConstellationDependencies.Clear();
  for (const Given& each : constellations) {
    JsonArray dependents;
    for (const int id : each.Dependents) dependents.push_back(id);
    dependencies.push_back(JsonObject{{"admin_id", each.Id},
                                      {"status", each.IsComplete ? "complete" : "ongoing"},
                                      {"dependent_admin_ids", std::move(dependents)}});
    if (!each.Height) continue;
    auto& placed = layout->ConstellationDependencies.Add();
    placed.AdminId = each.Id;
    placed.Position = Vector2{static_cast<float>(each.Id), *each.Height};
  }
  const JsonObject response{{"constellation_dependencies", std::move(dependencies)}};
  const auto sector = Make<Sector>(1);
  sector->Update(*api::FromJson<api::starscapes::SectorResponse>(response));
  return SectorMap(*sector, *layout, 600);
}

// A letter for each constellation: Hidden, Locked, Available or Complete.
std::string StatusesOf(const SectorMap& map) {
  std::string letters;
  // Relies on the order of the status values: Hidden is 0, Locked 1, Available 2 and Complete 3.
  for (const auto& each : map.Items()) letters += "HLAC"[static_cast<int>(each.Status)];
  return letters;
}

// Beyond an available constellation, two more steps are shown as locked and the rest is hidden,
// hence ALLH for a chain of four. One without a place gets no letter and breaks the chain: in the
// fifth case, 3 is hidden although 2 leads to it. In a circle, the first constellation is
// available even though it depends on the second.
TEST(SectorMap, ShowsThePlayerWhatHeCanReachAndALittleMore) {
  const struct {
    const char* What;
    std::vector<Given> Constellations;
    const char* Expected;
  } cases[] = {
      {"untouched", {{1, {2}}, {2, {3}}, {3, {4}}, {4, {}}}, "ALLH"},
      {"begun", {{1, {2, 3}, true}, {2, {4}}, {3, {}}, {4, {5}}, {5, {6}}, {6, {}}}, "CAALLH"},
      {"a complete one depends on another", {{1, {2}, true}, {2, {3}, true}, {3, {1}}}, "CCA"},
      {"the first one has no place", {{1, {2}, false, std::nullopt}, {2, {3}}, {3, {}, true}, {4, {}}}, "HCH"},
      {"dependents without a place or in another sector", {{1, {2, 99}}, {2, {3}, false, std::nullopt}, {3, {}}}, "AH"},
      {"a circle", {{1, {2}}, {2, {1}}}, "AL"},
      {"empty", {}, ""},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    EXPECT_EQ(StatusesOf(MapOf(each.Constellations)), each.Expected);
  }
}

TEST(SectorMap, MeasuresWhatThePlayerSees) {
  const auto map = MapOf({{1, {2, 3}, true, 0},
                          {2, {4}, false, 500},
                          {3, {}, false, 300},
                          {4, {5}, false, 900},
                          {5, {6}, false, 800},
                          {6, {}, false, 2000}});
  ASSERT_EQ(StatusesOf(map), "CAALLH");
  // The height is 900 for constellation 4, the highest one shown, plus the 600 from MapOf and the
  // 800 given here. Constellation 6 is hidden and doesn't count, but it does for Top: 2000 + 600.
  EXPECT_EQ(map.ContentSize(2500, 800), Vector2(5006, 2300));
  // Both 2 and 3 are available, and 3 is the lower one, at 300 against 500. Once the sector is
  // completed, the choice is 6, the highest.
  EXPECT_EQ(map.NextToPlay(/*isSectorCompleted=*/false)->Constellation->Id(), 3);
  EXPECT_EQ(map.NextToPlay(/*isSectorCompleted=*/true)->Constellation->Id(), 6);
  EXPECT_EQ(map.LowestLocked()->Constellation->Id(), 5);
  EXPECT_EQ(map.Top(), 2600);
  // One line for each dependency, including the one that leads from 5 to the hidden 6.
  EXPECT_EQ(map.Lines().size(), 5u);

  // Its only placed constellation is hidden, so the height falls back to the 800 given, and there
  // is nothing to play or to unlock.
  const auto unreachable = MapOf({{1, {}, false, std::nullopt}, {2, {}}});
  EXPECT_EQ(unreachable.ContentSize(2500, 800).Y, 800);
  EXPECT_EQ(unreachable.NextToPlay(false), nullptr);
  EXPECT_EQ(unreachable.LowestLocked(), nullptr);
}

TEST(SectorBuilder, MarksAnIdThatOccursAgain) {
  const auto layout = GrowData<StarscapesStarsConfig>();
  layout->ConstellationDependencies.Clear();
  for (const int id : {5, 6, 5}) layout->ConstellationDependencies.Add().AdminId = id;
  const auto found = FindPlacedConstellations(*layout);
  EXPECT_EQ(found.size(), 3u);
  EXPECT_EQ(found.at(5), &layout->ConstellationDependencies[0]);
  EXPECT_EQ(found.at(-5), &layout->ConstellationDependencies[2]);
  EXPECT_EQ(layout->ConstellationDependencies[2].AdminId, -5);
}

TEST(PointsOnTheWay, IncludeBothEnds) {
  EXPECT_THAT(PointsOnTheWay({100, -50}, 3), ElementsAre(Vector3(), Vector3(50, -25, 0), Vector3(100, -50, 0)));
  EXPECT_EQ(PointsOnTheWay({100, -50}, 6).size(), 6u);
  // A count below two still gives both ends.
  EXPECT_THAT(PointsOnTheWay({100, -50}, 1), ElementsAre(Vector3(), Vector3(100, -50, 0)));
}

TEST(ConstellationLine, ReachesFromOneConstellationToTheOther) {
  Stage stage;
  auto& line = stage.Open<ConstellationLineItem>();
  // The way is (30, 40), so the band is 50 long and turned by atan(40 / 30), about 53.13 degrees.
  line.Configure({100, 50}, {130, 90}, 6);
  EXPECT_EQ(line.Rect().AnchoredPosition(), Vector2(100, 50));
  const RectTransform& band = stage.Find("_band").Rect();
  EXPECT_FLOAT_EQ(band.Size().X, 50);
  EXPECT_NEAR(band.LocalEuler().Z, 53.13f, 0.01f);
}

}  // namespace
}  // namespace qs::starscapes
