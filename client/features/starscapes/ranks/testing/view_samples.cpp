/*
 * Supplies sample payloads for two popups that show data handed to them on opening. The constants
 * exist for their initialisers, which add the samples during static initialisation.
 */
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/starscapes/data/constellation.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// The constellation has an empty sector pointer, so the sample must not rely on a sector.
const bool kCompletionIsAdded =
    ViewSample::Add(ViewDefinitions::CompleteConstellationPopup,
                    {.Payload = [] { return views::Payload(Make<Constellation>(20, std::weak_ptr<Sector>())); }});

const bool kWelcomeIsAdded =
    ViewSample::Add(ViewDefinitions::StarscapesOnBoardingReward, {.Payload = [] {
                      return views::Payload(std::vector{rewards::samples::Uncollected(rewards::samples::Coins(100))});
                    }});

}  // namespace
}  // namespace qs::starscapes
