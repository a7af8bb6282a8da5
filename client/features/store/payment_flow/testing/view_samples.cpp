/*
 * Registers sample payloads for four payment popups, so that they can be shown without a real
 * purchase. The finished ones get a coin result, and the processing one gets a purchase that
 * nobody ends.
 */
#include "client/features/store/testing/held_purchase.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::store {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> Coins() {
  return views::Payload(std::make_shared<const TransactionResult>(TransactionResult{.ProductType = "coins"}));
}

std::shared_ptr<views::IPayloadInjector> Endless() {
  // The type is spelled out so that the payload is offered as the interface, not as HeldPurchase.
  return views::Payload<std::shared_ptr<IStoreTransactionProcessor>>(Make<HeldPurchase>());
}

// Initialising this constant does the registration. A failed Add skips those after it.
const bool kAreAdded =
    ViewSample::Add(ViewDefinitions::PaymentCompletePopup, {.Payload = Coins}) &&
    ViewSample::Add(ViewDefinitions::PaymentResumptionAlreadyComplete, {.Payload = Coins}) &&
    ViewSample::Add(ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete, {.Payload = Coins}) &&
    ViewSample::Add(ViewDefinitions::PaymentResumptionProcessing, {.Payload = Endless});

}  // namespace
}  // namespace qs::store
