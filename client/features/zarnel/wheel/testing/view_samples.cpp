/*
 * Registers sample payloads for the wheel's shop, its spin screen and the popup for a resumed
 * payment, so that these views can be opened without a real offer. Registration happens during
 * static initialisation, while the payloads are passed as functions and built only when one is
 * called.
 */
#include "api/bonuses/records.h"
#include "api/payments/records.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_shop_view_payload.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using views::ViewDefinitions;

std::shared_ptr<views::IPayloadInjector> MakeShopPayload() {
  const auto bonus = std::make_shared<api::bonuses::ItemConsumeBonus>();
  // The end lies far ahead, so that the sample does not count as an expired offer.
  bonus->EndTs = DateTime(2100, 1, 1);
  const auto product = Make<payments::StoreProduct>(std::make_shared<api::payments::Product>(), "");
  return views::Payload(ZarnelWheelShopViewPayload{bonus, product, "Lobby"});
}

const bool kWheelViewsAreAdded =
    views::ViewSample::Add(ViewDefinitions::ZarnelWheelShop, {.Payload = MakeShopPayload}) &&
    views::ViewSample::Add(
        ViewDefinitions::ZarnelWheelSpinView,
        {.Payload = [] { return views::Payload(ZarnelWheelSpinViewPayload{"general", "Lobby"}); }}) &&
    views::ViewSample::Add(ViewDefinitions::ZarnelWheelPaymentResumptionPopup,
                           {.Payload = [] { return views::Payload("general"); }});

}  // namespace
}  // namespace qs::zarnel
