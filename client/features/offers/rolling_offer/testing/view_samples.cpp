/*
 * Registers samples of the rolling offer's loading screen, home view and odds view, each with a
 * function that makes its payload. This happens during static initialisation, and the chain stops
 * at the first Add that returns false.
 */
#include <vector>

#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

const bool kAreRollingOfferSamplesAdded =
    ViewSample::Add(ViewDefinitions::RollingOfferLoadingScreen, {.Payload = [] { return views::Payload("lobby"); }}) &&
    ViewSample::Add(ViewDefinitions::RollingOfferHomeView,
                    {.Payload = [] { return views::Payload(RollingOfferHomeViewPayload{"lobby"}); }}) &&
    ViewSample::Add(ViewDefinitions::RollingOfferOddsInfoView,
                    {.Payload = [] { return views::Payload(std::vector<int>{1}); }});

}  // namespace
}  // namespace qs::offers
