/*
 * Registers sample payloads for the upsale slot view and the orbs popup while static objects are
 * being initialized, with no explicit call.
 */
#include "client/features/store/upsale/testing/sample_upsale_offer.h"
#include "client/features/store/upsale/ui/upsale_orbs_info_popup.h"
#include "client/features/store/upsale/upsale_event_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::store {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> Upsale() {
  return views::Payload(UpsaleEventPayload{.UpsaleOffer = SampleUpsaleOffer(), .ProductType = "coins"});
}
std::shared_ptr<views::IPayloadInjector> Orbs() {
  return views::Payload(UpsaleOrbsInfoPopupPayload{.RewardPackIds = {7}});
}

// The constant exists for the calls in its initializer. Because of the &&, the popup is added only
// if the first Add returns true.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::UpsaleSlotView, {.Payload = Upsale}) &&
                       ViewSample::Add(ViewDefinitions::UpsaleOrbsInfoPopup, {.Payload = Orbs});

}  // namespace
}  // namespace qs::store
