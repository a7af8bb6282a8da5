/*
 * Registers both supreme spin tutorial views as samples during static initialization, each with a
 * default-constructed tutorial step as its payload.
 */
#include "client/features/tutorials/journeys_tutorial.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> FirstStep() { return views::Payload(tutorials::JourneysTutorialViewModel()); }

// The second sample is added only if the first call returns true.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::DailySupremeSpinTutorialSpin, {.Payload = FirstStep}) &&
                       ViewSample::Add(ViewDefinitions::DailySupremeSpinTutorialSpinTier, {.Payload = FirstStep});

}  // namespace
}  // namespace qs::daily_spin
