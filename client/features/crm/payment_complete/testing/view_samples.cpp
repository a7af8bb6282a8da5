/*
 * Registers sample payloads for the three payment popups while static variables are initialised,
 * so nothing has to call this code. Both bundle popups share one sample, while the resumption
 * popup gets upsale awards instead of ordinary ones.
 */
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

using store::TransactionResult;
using views::ViewDefinitions;
using views::ViewSample;

// The coins match their increase: 10000 plus 50% is 15000. Keep the numbers in step, as the
// promotion popup shows both amounts and the percentage.
std::shared_ptr<views::IPayloadInjector> CoinsAndAnOrb() {
  const auto product = api::Read<api::payments::Product>(R"({"awards": [
      {"type": "coins", "award_data": {"amount": 15000}, "amount_increase": {
          "non_increased_amount": 10000, "increases": [{"source": "sale", "percentage": 50}]}},
      {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold", "amount": 1}}]})");
  return views::Payload<std::shared_ptr<const TransactionResult>>(
      std::make_shared<TransactionResult>(TransactionResult{.ProductType = "bundle", .Awards = product->Awards}));
}

std::shared_ptr<views::IPayloadInjector> MoreCoins() {
  // The outer braces fill the optional, the inner ones its list of one award.
  return views::Payload<std::shared_ptr<const TransactionResult>>(std::make_shared<TransactionResult>(
      TransactionResult{.ProductType = "upsale_wheel", .UpsaleAwards = {{api::Read<api::payments::UpsaleAwardsInfo>(R"({
                            "base_award": {"type": "coins", "award_data": {"amount": 1000}},
                            "final_awards": [{"type": "coins", "award_data": {"amount": 2000}}]})")}}}));
}

// The functions are passed, not called, so no JSON is read during static initialisation. The chain
// stops at the first registration that returns false.
const bool kPurchasesAreAdded =
    ViewSample::Add(ViewDefinitions::BundlePaymentCompletePopup, {.Payload = CoinsAndAnOrb}) &&
    ViewSample::Add(ViewDefinitions::PromotionBundlePaymentCompletePopup, {.Payload = CoinsAndAnOrb}) &&
    ViewSample::Add(ViewDefinitions::UpsaleResumptionPopup, {.Payload = MoreCoins});

}  // namespace
}  // namespace qs::crm
