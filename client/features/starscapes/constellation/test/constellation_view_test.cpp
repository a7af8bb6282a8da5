/*
 * Checks which stars and lines of a constellation are drawn as available, locked or complete. Both
 * tests build a real Constellation from a short JSON record through ConstellationOf, so the
 * statuses pass through the same Update as a backend response. The first test asks StarStatusesOf
 * directly. The second opens the view on a Stage, draws twice and reads the result back from the
 * items under the view.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/features/starscapes/data/sector.h"
#include "engine/assets/grown.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

using testing::ElementsAre;

// `record` has the status and those of the stars. Each star has one planet.
std::shared_ptr<Constellation> ConstellationOf(const char* record) {
  const Json given = Json::Parse(record);
  JsonArray stars;
  for (const Json& status : given["stars"].Items()) {
    // The index serves as the id. Ids must differ, since Constellation::Update merges stars that
    // have the same one.
    stars.push_back(JsonObject{
        {"id", static_cast<int>(stars.size())}, {"status", status}, {"total_planets", 1}, {"planets", JsonArray()}});
  }
  const auto constellation = Make<Constellation>(1, std::weak_ptr<Sector>());
  constellation->Update(*api::FromJson<api::starscapes::Constellation>(
      JsonObject{{"status", given["status"]}, {"rewards", JsonArray()}, {"stars", std::move(stars)}}));
  return constellation;
}

// Until the constellation is complete, its completed stars count as available, and so does the
// first pending one. With two of four stars complete, the third is open and the fourth locked.
TEST(StarStatuses, LetThePlayerGoOnAfterEachCompletedStar) {
  const auto available = StarItemStatus::Available;
  const auto locked = StarItemStatus::Locked;
  const auto complete = StarItemStatus::Complete;
  const struct {
    const char* What;
    const char* Constellation;
    std::vector<StarItemStatus> Expected;
  } cases[] = {
      {"untouched", R"({"status": "pending", "stars": ["pending", "pending"]})", {available, locked}},
      {"begun",
       R"({"stars": ["complete", "complete", "pending", "pending"]})",
       {available, available, available, locked}},
      {"complete", R"({"status": "complete", "stars": ["complete", "complete"]})", {complete, complete}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    EXPECT_EQ(StarStatusesOf(*ConstellationOf(each.Constellation)), each.Expected);
  }
}

// Keeps the order in which the children are found, which the ElementsAre checks rely on.
template <class T>
std::vector<StarItemStatus> StatusesIn(const Component& view) {
  std::vector<StarItemStatus> statuses;
  for (const T* each : view.Owner().GetAllInChildren<T>()) statuses.push_back(each->Status());
  return statuses;
}

TEST(StarscapesConstellationView, DrawsAnewWhatTheConstellationHas) {
  Stage stage;
  auto& view = stage.Open<StarscapesConstellationView>();
  const auto layout = GrowData<StarscapesConstellationConfiguration>();
  layout->StarPositions = {{10, 0}, {10, 50}};
  // There are two positions for three stars, so the third star has to be placed by this radius.
  layout->ExcessiveStarsDistributionRadius = 5;
  layout->LineDatas.Clear();
  // The lines join stars 0-1, 1-2 and 2-3. There is no star 3, so only two lines are expected
  // below.
  for (const int end : {1, 2, 3}) {
    auto& line = layout->LineDatas.Add();
    line.StarAIndex = end - 1;
    line.StarBIndex = end;
  }
  const auto constellation = ConstellationOf(R"({"stars": ["complete", "pending", "pending"]})");
  const auto available = StarItemStatus::Available;
  const auto locked = StarItemStatus::Locked;
  // The second pass draws on the same view. Items left over from the first would make the lists
  // below too long.
  for (const bool isAvailable : {true, false}) {
    SCOPED_TRACE(isAvailable);
    view.UpdateConstellationView(*constellation, layout,
                                 isAvailable ? ConstellationItemStatus::Available : ConstellationItemStatus::Locked);
    stage.Step();
    EXPECT_THAT(StatusesIn<StarItem>(view), ElementsAre(available, available, locked));
    EXPECT_THAT(StatusesIn<StarLineItem>(view), ElementsAre(available, locked));
    const auto stars = view.Owner().GetAllInChildren<StarItem>();
    EXPECT_EQ(stars[1]->Owner().Rect().LocalPosition(), Vector3(10, 50, 0));
    EXPECT_LE(stars[2]->Owner().Rect().LocalPosition().Flat().Length(), 5);
    // The current star has none of its one planet, hence "0/1". A locked constellation must not
    // show it.
    EXPECT_EQ(stage.Shows("0/1"), isAvailable);
  }
}

}  // namespace
}  // namespace qs::starscapes
