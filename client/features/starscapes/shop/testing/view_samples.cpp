/*
 * Adds a sample of the planet shop, with a seasonal constellation of one star and one planet, to
 * the view samples.
 */
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "base/container.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

// Adding happens while the constant is initialised, so nothing has to call this code.
const bool kShopIsAdded = views::ViewSample::Add(
    views::ViewDefinitions::StarscapeNonLinearPlanetShop,
    {.Payload = [] { return views::Payload(PlanetShopPayload{Make<Star>(71), TemporalConstellationType::Seasonal}); },
     .Prepare =
         [](Container& client) {
           // The payload's star has an ID but no planets. The shop looks it up by that ID in the
           // active constellation, so both have to say 71.
           const auto lyre = Make<TemporalConstellation>(7, TemporalConstellationType::Seasonal);
           lyre->Update(*api::Read<api::starscapes::SeasonConstellation>(R"({"id": 7, "rewards": [], "stars": [
               {"id": 71, "status": "pending", "planets": [
                   {"id": 72, "cost": 10, "status": "pending", "rewards": [{"type": "coins", "value": 100}]}]}]})"));
           client.Get<StarscapesSeasonalConstellationsModel>().SetActiveShopConstellation(lyre);
         }});

}  // namespace
}  // namespace qs::starscapes
