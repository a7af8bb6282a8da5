/*
 * Adds two odds views to the view samples during static initialization, both with a payload that
 * holds just the pack id 1.
 */
#include <vector>

#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> OneOrb() { return views::Payload(std::vector<int>{1}); }

// The second view is added only if the first call returns true.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::OrbOddsInformationView, {.Payload = OneOrb}) &&
                       ViewSample::Add(ViewDefinitions::DialADealOrbOddsInformationView, {.Payload = OneOrb});

}  // namespace
}  // namespace qs::rewards
