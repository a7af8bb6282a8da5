/*
 * Registers sample popups for the image and catalog CRMs, in landscape and portrait, all with the
 * same made-up offer. The registration runs as a side effect of initializing a constant, so
 * nothing has to call it.
 */
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> OfferOfCoins() {
  const auto item = std::make_shared<FakeCrmItem>("offer", R"({"type": "image_popup", "target": {
      "type": "product_catalog", "catalogs": [{"type": "crm", "products": [
          {"product_id": "a", "awards": [{"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold"}}]},
          {"product_id": "b"}]}]}})");
  // The template argument names the interface, as the payload would otherwise be typed by the fake
  // class.
  return views::Payload<std::shared_ptr<ICrmPayload>>(std::make_shared<FakeCrmPayload>(item));
}

// `&&` chains the registrations in order, so a sample is added only if those before it returned
// true.
const bool kPopupsAreAdded = ViewSample::Add(ViewDefinitions::MultiTargetCrm, {.Payload = OfferOfCoins}) &&
                             ViewSample::Add(ViewDefinitions::MultiTargetCrmPortrait, {.Payload = OfferOfCoins}) &&
                             ViewSample::Add(ViewDefinitions::CatalogCrm, {.Payload = OfferOfCoins}) &&
                             ViewSample::Add(ViewDefinitions::CatalogCrmPortrait, {.Payload = OfferOfCoins});

}  // namespace
}  // namespace qs::crm
