/*
 * Fuzzes the star map with one text that is read as every kind of response in turn. Each response
 * that can be read goes into the same map, then planets are bought, another response is merged and
 * the map is reset. An Exception counts as a proper refusal of bad input, so only other failures
 * end the run.
 */
#include "api/runtime/reader.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/data/starscapes_data.h"
#include "engine/testing/json_mutator.h"

using namespace qs;
using namespace qs::starscapes;

namespace {

// A response of each kind in one.
constexpr const char* kExample = R"({
  "user_status": {"star_level": 3}, "sectors": [{"id": 1, "name": "Home"}, {"id": 2, "name": "Far"}],
  "constellation_dependencies": [{"admin_id": 2, "dependent_admin_ids": [6]}],
  "constellations": [
    {"admin_id": 2, "rewards": [], "stars": [{"id": 3, "status": "pending", "planets": [
      {"id": 4, "cost": 5, "status": "complete", "rewards": [{"type": "coins", "value": 5}]},
      {"id": 5, "cost": 20, "status": "pending", "rewards": []}]}]},
    {"admin_id": 6, "status": "complete", "rewards": [], "stars": []}],
  "season_constellations": [{"id": 8, "rewards": [], "stars": [{"id": 3, "status": "pending", "planets": []}]}],
  "timed_constellations": [{"id": 9, "rewards": [], "stars": []}]})";

// The optional place is the sector id, which Update takes before the response.
template <class Response, class... Place>
void Answer(StarscapesData& map, const std::string& text, Place... place) {
  try {
    if (const auto response = api::Read<Response>(text)) map.Update(place..., *response);
  } catch (const Exception&) {
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string text(reinterpret_cast<const char*>(data), size);
  // A new map for each input, so that a failure can be repeated from that input alone.
  const auto map = Make<StarscapesData>();
  Answer<api::starscapes::StarscapesResponse>(*map, text);
  Answer<api::starscapes::SectorResponse>(*map, text, 1);
  Answer<api::starscapes::ConstellationResponse>(*map, text, 1);
  Answer<api::starscapes::SeasonConstellationResponse>(*map, text);
  Answer<api::starscapes::TimedConstellationResponse>(*map, text);
  // In the example, planet 4 is bought already, 5 completes star 3, and 99 doesn't exist.
  for (const int planet : {4, 5, 99}) map->Update(UnlockedPlanetData{{1, 2, 3}, planet, /*GemBalance=*/5});
  // Puts the same constellation ids into a second sector, after the purchases have changed the
  // first.
  Answer<api::starscapes::ConstellationResponse>(*map, text, 2);
  map->Reset();
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  static const Json example = Json::Parse(kExample);
  return MutateJson(example, data, size, maxSize, seed);
}
