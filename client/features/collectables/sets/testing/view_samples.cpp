/*
 * Registers samples of two views that take a completed jackpot set as payload, as a side effect of
 * initializing a constant.
 */
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/testing/sample_collectables.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// Passed as a function, so the sample season is built when a payload is asked for and not at
// registration. Its set has one letter and a limit of 10 winners.
std::shared_ptr<views::IPayloadInjector> JackpotSet() {
  SampleCollectables sample;
  sample.Answer(R"({"season": {"id": 7, "albums": [{"id": 1, "sets": [
      {"id": 2, "items": [{"id": 201}], "special_rewards": {"player_limit": 10}}]}]}})");
  return views::Payload(CollectablesExtensions::GetCurrentAlbum(*sample.Manager)->FindSet(2));
}

// The && makes the second registration depend on the success of the first.
const bool kSetsAreAdded =
    ViewSample::Add(ViewDefinitions::CollectablesSetCompletePopup, {.Payload = JackpotSet}) &&
    ViewSample::Add(ViewDefinitions::CollectablesJackpotCardsCompleteView, {.Payload = JackpotSet});

}  // namespace
}  // namespace qs::collectables
