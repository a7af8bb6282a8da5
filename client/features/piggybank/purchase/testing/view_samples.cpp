/*
 * Adds a sample of the popup for a bought piggy bank, holding 15000 coins and one reward pack, to
 * the view samples.
 */
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::piggybank {
namespace {

using store::TransactionResult;

std::shared_ptr<views::IPayloadInjector> BoughtBank() {
  const auto product = api::Read<api::payments::Product>(R"({"awards": [
      {"type": "coins", "award_data": {"amount": 15000}},
      {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold", "amount": 1}}]})");
  // The type is spelled out because the presenter receives a pointer to a const result.
  // "piggy_bank" must match a sequence in the popup's template for there to be something to smash.
  return views::Payload<std::shared_ptr<const TransactionResult>>(
      std::make_shared<TransactionResult>(TransactionResult{.ProductType = "piggy_bank", .Awards = product->Awards}));
}

const bool kPurchaseIsAdded =
    views::ViewSample::Add(views::ViewDefinitions::PiggyBankPurchaseCompletePopup, {.Payload = BoughtBank});

}  // namespace
}  // namespace qs::piggybank
