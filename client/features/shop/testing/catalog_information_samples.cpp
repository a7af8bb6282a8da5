/*
 * Registers a sample payload, one priced product with a reward pack, for the two views that show
 * product information.
 */
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::shop {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> OneProductWithAnOrb() {
  auto data = std::make_shared<CatalogProductInformationData>();
  data->CatalogProducts.push_back({.Product = api::Read<api::payments::Product>(
                                       R"({"product_id": "a", "price": {"amount": 4.99}, "awards": [
                                          {"type": "reward_pack", "award_data": {"reward_pack_id": 1}}]})")});
  return views::Payload(std::move(data));
}

// Adding happens while this constant is initialised, so nobody has to call it. OneProductWithAnOrb
// is passed uncalled, and the second sample is added only if the first Add returns true.
const bool kAreAdded =
    ViewSample::Add(ViewDefinitions::CatalogProductInformationView, {.Payload = OneProductWithAnOrb}) &&
    ViewSample::Add(ViewDefinitions::CrmInboxCatalogProductInformationView, {.Payload = OneProductWithAnOrb});

}  // namespace
}  // namespace qs::shop
