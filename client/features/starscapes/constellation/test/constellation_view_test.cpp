#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/constellation/star_items.h"
#include "client/features/starscapes/data/sector.h"

namespace qs::starscapes {
namespace {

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
    const Json given = Json::Parse(each.Constellation);
    JsonArray stars;
    for (const Json& status : given["stars"].Items()) {
      stars.push_back(JsonObject{{"id", static_cast<int>(stars.size())}, {"status", status}, {"planets", JsonArray()}});
    }
    const JsonObject record{{"status", given["status"]}, {"rewards", JsonArray()}, {"stars", std::move(stars)}};
    const auto constellation = Make<Constellation>(1, std::weak_ptr<Sector>());
    constellation->Update(*api::FromJson<api::starscapes::Constellation>(record));
    EXPECT_EQ(StarStatusesOf(*constellation), each.Expected);
  }
}

}  // namespace
}  // namespace qs::starscapes
