/*
 * Registers a sample of the dial's main view, with a payload that names the lobby and has no
 * banner.
 */
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {
namespace {

// Initializing the constant performs the registration.
const bool kDialIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::DialADealMainView,
                           {.Payload = [] { return views::Payload(DialADealPayload{"Lobby", nullptr}); }});

}  // namespace
}  // namespace qs::offers
