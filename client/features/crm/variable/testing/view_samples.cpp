/*
 * Registers two sample views, the popup of a variable CRM and the comparison of its products, with
 * payloads built from fixed JSON and fakes. Both payload functions share one product and one kind
 * of fake offer, and they are handed over as functions rather than called here. Registration
 * happens while the program initialises its static objects, so nothing has to call into this code.
 */
#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_payload.h"
#include "client/features/crm/variable/impl/variable_crm_payload.h"
#include "client/features/crm/variable/variable_crm_product_information_data.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// The product has a coin award and exactly one reward pack, the case that gets the single orb pile
// in VariableCrmTileViewWithCoinPile. StoreProduct stays null, as it is before local prices are
// loaded.
VariableCrmStoreProducts CoinsAndAnOrb() {
  auto product = std::make_shared<VariableCrmStoreProduct>();
  product->Product = api::Read<api::payments::Product>(R"({"product_id": "a", "game_amount": 15000,
      "price": {"amount": 4.99}, "awards": [{"type": "coins", "award_data": {"amount": 15000}}]})");
  product->RewardPacks = {api::Read<api::crm::CrmTargetRewardPack>(
      R"({"reward_pack_id": 1, "asset_id": "reward_pack_gold", "name": "Gold orb", "amount": 1})")};
  return {product};
}

std::shared_ptr<ICrmPayload> VariableOffer() {
  return std::make_shared<FakeCrmPayload>(std::make_shared<FakeCrmItem>("offer", R"({"type": "variable_crm"})"));
}

std::shared_ptr<views::IPayloadInjector> Popup() {
  return views::Payload(VariableCrmPayload{VariableOffer(), CoinsAndAnOrb()});
}

// InboxPayload and CloseCrm stay empty, so a purchase from this sample takes the path outside of
// the inbox.
std::shared_ptr<views::IPayloadInjector> Comparison() {
  auto data = std::make_shared<VariableCrmProductInformationData>();
  data->Products = CoinsAndAnOrb();
  data->CrmPayload = VariableOffer();
  return views::Payload(std::move(data));
}

// The constant exists for the side effect of its initialiser. The second sample is added only if
// the first call returns true.
const bool kVariableCrmsAreAdded =
    ViewSample::Add(ViewDefinitions::VariableCatalogCrm, {.Payload = Popup}) &&
    ViewSample::Add(ViewDefinitions::VariableCrmProductInformationView, {.Payload = Comparison});

}  // namespace
}  // namespace qs::crm
