/*
 * Sells the products of a chosen set of catalog types. It reloads those catalogs through the store
 * model, lists their products from the payments service's store reader, and runs a purchase
 * through a processor that the store model supplies. Buy wraps the callback form, PurchaseProduct,
 * in a task, so both take the same path to payment. The list is read afresh on each call, so it
 * follows whatever the reader currently holds.
 */
#include "client/features/store/generic_store_model.h"

#include "api/payments/records.h"
#include "base/completion_source.h"
#include "base/promise_bridge.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::store {

using errors::PaymentError;

namespace {

// Looks at the first allocated-item award alone, and gives an empty id when there is none or it
// has no data.
std::string ItemGrantedBy(const payments::StoreProduct& product) {
  std::vector<rewards::AwardExtensions::TypedAward<api::shared::AllocatedItem>> items;
  rewards::AwardExtensions::TryGetAwardsOfType(product.Server().Awards, rewards::AwardType::AllocatedItem, items);
  return items.empty() || !items.front()->Data ? "" : items.front()->Data->AllocatedItemId;
}

}  // namespace

GenericStoreModel::GenericStoreModel(std::vector<std::string> catalogTypes) : _catalogTypes(std::move(catalogTypes)) {
  if (_catalogTypes.empty()) throw ArgumentException("At least one catalog type must be provided.");
}

bool GenericStoreModel::IsPurchaseDisabled() const { return _storeModel.IsPurchasesDisabled(); }

Task<> GenericStoreModel::LoadCatalogs(ProgressSink progress, CancellationToken token) {
  return ToTask(_storeModel.ReloadCatalog(_catalogTypes), std::move(progress), std::move(token));
}

void GenericStoreModel::PurchaseProduct(std::shared_ptr<payments::StoreProduct> storeProduct,
                                        Callback<std::shared_ptr<const TransactionResult>> onSuccess,
                                        Callback<const errors::Error&> onFail, Action onCancel) {
  if (!storeProduct) throw ArgumentException("Expected not null: storeProduct");
  const auto processor = _storeModel.GetPurchaseProcessor(std::move(storeProduct));
  // The player may have paid without receiving the product, and must then be asked to finish the purchase, even if
  // asked before.
  const auto askAgain = [&store = _storeModel](const auto&...) { store.SetResumptionAttempted(false); };
  processor->OnSuccess += askAgain;
  processor->OnCancel += askAgain;
  processor->OnFail += askAgain;
  processor->OnSuccess += std::move(onSuccess);
  processor->OnCancel += std::move(onCancel);
  processor->OnFail += std::move(onFail);
  // Started last, so that an outcome reported at once still finds the listeners in place.
  processor->ProcessPayment();
}

Task<PurchaseOutcome> GenericStoreModel::Buy(std::shared_ptr<payments::StoreProduct> storeProduct) {
  const CompletionSource<PurchaseOutcome> source;
  // Holds its own copy of the source, because the callbacks may run after Buy has returned.
  const auto end = [source](const PurchaseOutcome& outcome) { source.TrySetResult(outcome); };
  // A null product becomes a LoadCatalog failure in the task, because PurchaseProduct would throw
  // on it.
  if (!storeProduct) {
    end({.Failure = PaymentError::LoadCatalog()});
  } else {
    PurchaseProduct(
        std::move(storeProduct), [end](const auto& bought) { end({.Bought = bought}); },
        [end](const errors::Error& failure) {
          // A cancellation that arrives as an error gives the same empty outcome as onCancel:
          // neither Bought nor Failure is filled in.
          failure.IsEqual(PaymentError::PaymentUserCanceled()) ? end({}) : end({.Failure = failure});
        },
        [end] { end({}); });
  }
  return source.GetTask();
}

std::vector<std::shared_ptr<payments::StoreProduct>> GenericStoreModel::GetStoreProducts() const {
  payments::StoreProducts all;
  for (const std::string& each : _catalogTypes) {
    const auto products = _paymentsService.StoreReader().GetProductsFromCatalog(each);
    all.insert(all.end(), products.begin(), products.end());
  }
  return all;
}

std::shared_ptr<payments::StoreProduct> GenericStoreModel::GetStoreProduct(const std::string& allocatedItemId) const {
  // ItemGrantedBy gives an empty id for products that grant no item, so an empty search id would
  // match the first of them.
  if (allocatedItemId.empty()) return nullptr;
  for (const auto& each : GetStoreProducts()) {
    if (ItemGrantedBy(*each) == allocatedItemId) return each;
  }
  return nullptr;
}

}  // namespace qs::store
