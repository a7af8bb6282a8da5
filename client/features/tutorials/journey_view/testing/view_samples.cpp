/*
 * Registers a sample for each of the journey views listed below, all with a default-constructed
 * payload, so that they can be opened without a real tutorial.
 */
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// The event of a skeleton's configuration.
std::shared_ptr<views::IPayloadInjector> FirstEvent() {
  return views::Payload(std::make_shared<const JourneyTutorialPayload>());
}

// The value is unimportant: initializing the constant runs the loop when the program starts.
// Another journey view is covered by adding its definition to the list.
const bool kAreAdded = [] {
  for (const auto* each :
       {&ViewDefinitions::TutorialJourneyView, &ViewDefinitions::CollectablesWildCardsTutorialJourneyView,
        &ViewDefinitions::CharmsTutorialJourneyView, &ViewDefinitions::JackpotTowerTutorialJourneyView,
        &ViewDefinitions::FtueNextGenTutorialJourneyView, &ViewDefinitions::FtueNextGenStandaloneTutorialJourneyView,
        &ViewDefinitions::SpinToWinNextGenJourneyView}) {
    ViewSample::Add(*each, {.Payload = FirstEvent});
  }
  return true;
}();

}  // namespace
}  // namespace qs::tutorials
