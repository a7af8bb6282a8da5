/*
 * Tests the star map from JSON text to events, through the real reader and records. The fixture
 * loads sectors and constellations as responses, and a Witness notes which events a purchase
 * raises and in which order. The tests cover a purchase that completes everything, the merging of
 * repeated responses, the refusal of incomplete records, and the separate lists of temporal
 * constellations.
 */
#include "client/features/starscapes/data/starscapes_data.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"

namespace qs::starscapes {
namespace {

using testing::ElementsAre;

// Records the events in their order.
struct Witness final : Object {
  // Subscribes only to records that exist now, so call it after loading. The map's records
  // subscribed to each other when they were made, so their handlers run before these, and the
  // highest level is heard first.
  void Watch(const Sector& sector) {
    sector.StatusUpdated += {this, &Witness::OnSector};
    sector.GemsSufficientUpdated += {this, &Witness::OnSectorGems};
    for (const auto& constellation : sector.Constellations()) {
      constellation->StatusUpdated += {this, &Witness::OnConstellation};
      constellation->GemsSufficientUpdated += {this, &Witness::OnConstellationGems};
      for (const auto& star : constellation->Stars()) {
        star->StatusUpdated += {this, &Witness::OnStar};
        star->GemsSufficientUpdated += {this, &Witness::OnStarGems};
        for (const auto& planet : star->Planets()) planet->StatusUpdated += {this, &Witness::OnPlanet};
      }
    }
  }

  // Watch doesn't attach this one, as a sector doesn't know the map. The test does it itself.
  void OnMap() { Heard.push_back("map"); }
  void OnSector(const Sector&) { Heard.push_back("sector"); }
  void OnConstellation(const Constellation&) { Heard.push_back("constellation"); }
  void OnStar(const Star&) { Heard.push_back("star"); }
  void OnPlanet(const Planet&) { Heard.push_back("planet"); }
  void OnSectorGems(const Sector&) { Heard.push_back("sector's gems"); }
  void OnConstellationGems(const Constellation&) { Heard.push_back("constellation's gems"); }
  void OnStarGems(const Star&) { Heard.push_back("star's gems"); }

  std::vector<std::string> Heard;
};

class StarscapesDataTest : public testing::Test {
 protected:
  template <class T>
  static std::shared_ptr<const T> Read(const std::string& text) {
    return api::Read<T>(text);
  }
  // The default sector has id 1, which is where LoadConstellations puts its constellations.
  void LoadMap(const char* sectors = R"([{"id": 1, "name": "Home"}])") {
    _data->Update(*Read<api::starscapes::StarscapesResponse>(R"({"user_status": {"star_level": 3}, "sectors": )" +
                                                             std::string(sectors) + "}"));
  }
  void LoadConstellations(const char* constellations) {
    _data->Update(
        1, *Read<api::starscapes::ConstellationResponse>(R"({"constellations": )" + std::string(constellations) + "}"));
  }

  const std::shared_ptr<StarscapesData> _data = Make<StarscapesData>();
  const std::shared_ptr<Witness> _witness = Make<Witness>();
};

// Only planet 5 is missing: planet 4 is bought and constellation 6 is complete. So this one
// purchase completes star 3, constellation 2, the sector and the whole map.
TEST_F(StarscapesDataTest, CompletesAllThatTheLastPlanetCompletes) {
  LoadMap();
  LoadConstellations(R"([
      {"admin_id": 2, "rewards": [], "stars": [{"id": 3, "status": "pending", "planets": [
          {"id": 4, "cost": 5, "status": "complete", "rewards": []},
          {"id": 5, "cost": 20, "status": "pending", "rewards": []}]}]},
      {"admin_id": 6, "status": "complete", "rewards": [], "stars": []}])");
  const auto sector = _data->Sectors()[0];
  _data->SectorsCompleted += {_witness.get(), &Witness::OnMap};
  _witness->Watch(*sector);

  // The star is found but the planet is not, so only the gems are worked out again. A balance of 4
  // pays for neither cost, 5 or 20.
  _data->Update(UnlockedPlanetData{{1, 2, 3}, /*PlanetId=*/99, /*GemBalance=*/4});  // there is no such planet
  EXPECT_THAT(_witness->Heard, ElementsAre("sector's gems", "constellation's gems", "star's gems"));
  EXPECT_FALSE(sector->AreGemsSufficient());
  // Cleared so that the next check sees the events of the second purchase alone.
  _witness->Heard.clear();

  _data->Update(UnlockedPlanetData{{1, 2, 3}, /*PlanetId=*/5, /*GemBalance=*/5});
  EXPECT_THAT(_witness->Heard, ElementsAre("map", "sector", "constellation", "star", "planet", "sector's gems",
                                           "constellation's gems", "star's gems"));
  EXPECT_TRUE(sector->IsCompleted());
  EXPECT_TRUE(sector->AreGemsSufficient());  // for a planet that is bought already
}

TEST_F(StarscapesDataTest, MergesResponsesIntoTheKnownRecords) {
  // The sector with id -1 and the themed one are skipped, which leaves 1 and 2.
  LoadMap(R"([{"id": -1}, {"id": 1, "name": "Home"}, {"id": 2}, {"id": 3, "shape": "themed_sector"}])");
  ASSERT_EQ(_data->Sectors().size(), 2u);
  const auto home = _data->Sectors()[0];
  home->SetExploredAnimationSeen();
  // The entry with admin id -1 adds nothing, so only "Crown" appears, without stars as yet.
  _data->Update(1, *Read<api::starscapes::SectorResponse>(R"({"constellation_dependencies": [
      {"admin_id": -1, "dependent_admin_ids": []},
      {"admin_id": 4, "name": "Crown", "status": "ongoing", "dependent_admin_ids": [5]}]})"));
  ASSERT_EQ(home->Constellations().size(), 1u);
  const auto crown = home->Constellations()[0];
  EXPECT_EQ(crown->GetSector(), home);
  // Matched by admin id 4 in spite of the id 77. The shape is filled in, and the dependencies from
  // the earlier response remain.
  LoadConstellations(R"([{"id": 77, "admin_id": 4, "name": "Crown", "shape": "crown", "rewards": [], "stars": []}])");
  EXPECT_EQ(crown->Shape(), "crown");
  EXPECT_THAT(crown->Dependencies(), ElementsAre(5));

  // Sector 2 is not named this time but stays, so there are still two. Sector 1 is the same
  // object, with its animation flag kept.
  LoadMap(R"([{"id": 1, "name": "Earth", "status": "complete"}])");
  ASSERT_EQ(_data->Sectors().size(), 2u);
  EXPECT_EQ(_data->Sectors()[0], home);
  EXPECT_EQ(home->Name(), "Earth");
  EXPECT_TRUE(home->IsCompleted());
  EXPECT_TRUE(home->ExploredAnimationSeen());
}

TEST_F(StarscapesDataTest, RefusesAResponseWithoutWhatItNeeds) {
  // The first planet lacks a status, the second has an unknown one, and the third lacks rewards.
  // Each is enough to refuse the whole response.
  for (const char* planet : {R"({"id": 4, "rewards": []})", R"({"id": 4, "status": "sold", "rewards": []})",
                             R"({"id": 4, "status": "pending"})"}) {
    SCOPED_TRACE(planet);
    const std::string constellations = R"([{"admin_id": 2, "rewards": [], "stars": [
        {"id": 3, "status": "pending", "planets": [)" +
                                       std::string(planet) + "]}]}]";
    EXPECT_THROW(LoadConstellations(constellations.c_str()), JsonException);
  }
}

// The id 7 is used for both a seasonal and a themed constellation, which must not be merged.
TEST_F(StarscapesDataTest, KeepsSeasonalAndThemedConstellationsApart) {
  _data->Update(*Read<api::starscapes::StarscapesResponse>(R"({"user_status": {}, "sectors": [],
      "season_constellation": {"id": 7, "rewards": [], "stars": []},
      "revived_constellation": {"id": 6, "status": "complete", "rewards": [], "stars": []},
      "timed_constellation": {"id": 7, "rewards": [], "stars": []}})"));
  EXPECT_EQ(_data->CurrentSeasonalConstellationId(), 7);
  EXPECT_EQ(_data->RevivedConstellationId(), 6);
  // The current one and the revived one.
  EXPECT_EQ(_data->SeasonalConstellations().size(), 2u);
  ASSERT_EQ(_data->ThemedConstellations().size(), 1u);
  EXPECT_EQ(_data->ThemedConstellations()[0]->ReviveDuration(), TimeSpan());

  LoadMap();
  EXPECT_EQ(_data->CurrentThemedConstellationId(), 7);  // as before: the response didn't name one

  _data->Reset();
  EXPECT_TRUE(_data->Sectors().empty());
  EXPECT_EQ(_data->StarLevel(), 0);
  // An optional is false when empty, so this fails if either id is still set.
  EXPECT_FALSE(_data->RevivedConstellationId() || _data->CurrentSeasonalConstellationId());
}

}  // namespace
}  // namespace qs::starscapes
