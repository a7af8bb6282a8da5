/*
 * Carries one purchase from the product to its result. PurchaseWithProduct calls PayFor, which
 * registers an intent with the backend, stores its id in the provider and then has the platform's
 * store take the payment; ProcessPurchase turns the answer into a PaymentResult and tells the
 * listeners. The order matters, because the store's PaymentStarted handler reads the intent id
 * from the provider. After payment, failures in loading further offers or in listeners are only
 * recorded. RemovePurchaseIntent is the other way out, run from the store's cancel and failure
 * events.
 */
#include "api/payments/client.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/account/user_service.h"
#include "client/core/network/data_router.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/ledger/ledger.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/service/impl/payment_service_events.h"
#include "client/features/payments/service/impl/payments_service.h"
#include "client/features/payments/service/impl/verified_transactions.h"
#include "client/features/payments/service/intent_id_provider.h"

namespace qs::payments {
namespace {

using PurchaseResult = std::shared_ptr<const PaymentResult>;

// Copies what the backend granted. Without a Payment the awards keep their defaults, and an empty
// MultiplierId leaves the result's own unset. Further offers are not filled in here, since they
// need prices first.
std::shared_ptr<PaymentResult> ResultOf(const StoreProduct& product, api::payments::IPaymentCreatedData& created) {
  const auto result = std::make_shared<PaymentResult>();
  result->ProductId = product.ProductId();
  result->OfferId = product.OfferId();
  if (const auto& payment = created.Payment) {
    result->Awards = payment->Awards;
    result->BonusAwards = payment->BonusAwards;
    result->SpecialRewards = payment->SpecialRewards;
    result->BundleItems = payment->BundleItems;
    if (!payment->MultiplierId.empty()) result->MultiplierId = payment->MultiplierId;
    result->PathId = payment->PathId;
  }
  if (created.UpsalePayment) result->UpsaleAwards = created.UpsalePayment->AwardsInfo;
  return result;
}

}  // namespace

Task<PurchaseResult> PaymentsService::PurchaseProductAsync(std::shared_ptr<StoreProduct> product,
                                                           AdditionalData additionalData, CancellationToken token) {
  // The message is built before the product is moved into the next call.
  Log::Debug(this, "PurchaseProduct > productId:" + product->ProductId());
  return PurchaseWithProduct(std::move(product), std::move(additionalData), std::move(token));
}

Task<PurchaseResult> PaymentsService::PurchaseProductAsync(std::shared_ptr<api::payments::IProduct> item,
                                                           std::shared_ptr<api::payments::ICatalog> catalog,
                                                           std::shared_ptr<api::payments::ICatalog> upsaleCatalog,
                                                           std::string offerId, CancellationToken token) {
  Log::Debug(this, "PurchaseProduct > item:" + item->Id);
  const std::string& productId = item->ProductId;
  // Taken before the catalogs load, so that no reload replaces them between the lookup and the
  // payment. PurchaseWithProduct adds a second copy, which makes the count 3 with the member's
  // own.
  const auto running = _runningPurchase;
  try {
    api::payments::CatalogData catalogs;
    catalogs.Catalog = catalog;
    catalogs.UpsaleCatalog = upsaleCatalog;
    // Calls LoadCatalogAsync and not ReloadCatalogsAsync, which would wait for the copy held above
    // and so for this purchase itself.
    co_await LoadCatalogAsync(std::make_shared<api::payments::CatalogData>(std::move(catalogs)), productId, {}, token);

    std::shared_ptr<StoreProduct> product;
    // The same product may be sold in several catalogs, so the given one is tried first. The
    // search by product id alone is the fallback.
    if (catalog) product = _store.GetProductWithProductAndCatalogId(productId, catalog->CatalogId);
    if (!product) product = _store.GetProduct(productId);
    if (!product) {
      Report("catalogue_open_failed_ov", "product not available", productId);
      throw ArgumentException("Product does not exist");
    }
    // Must be set before the intent is registered, because the intent and the result both read the
    // offer id from the product.
    product->SetOfferId(offerId);
    co_return co_await PurchaseWithProduct(std::move(product), {}, std::move(token));
  } catch (...) {
    Report("payment_failed", "product", productId);
    throw;
  }
}

Task<PurchaseResult> PaymentsService::PurchaseWithProduct(std::shared_ptr<StoreProduct> product,
                                                          AdditionalData additionalData, CancellationToken token) {
  const std::string& productId = product->ProductId();
  Log::Debug(this, "PurchaseWithProduct > ProductId:" + productId);
  // A purchase of a product that the caller already holds has no copy yet, so it takes its own
  // here.
  const auto running = _runningPurchase;
  try {
    // Checked before the intent is registered, so an unavailable product leaves nothing at the
    // backend to remove.
    if (!product->IsProductAvailable()) {
      throw PaymentException(PaymentError::MissingProduct, "Product is not available to buy, ProductId: " + productId);
    }
    // The product is copied and not moved, since it is needed again for ProcessPurchase.
    const auto created = co_await PayFor(product, std::move(additionalData), std::move(token));
    Log::Debug(this, "PurchaseWithProduct > PurchaseFromAppStore > then > ProductId: " + productId);
    co_return co_await ProcessPurchase(product, created);
  } catch (const PaymentException& failure) {
    // Only a PaymentException is reported here. Other exceptions, such as the cancellation after a
    // change of account, pass through untouched.
    Report("payment_failed", "product", productId);
    _events.RecordPaymentException(failure);
    throw;
  }
}

// The receipt verifier reads the product and the intent from the provider, so a second purchase must not replace them.
Task<PaymentsService::CreatedData> PaymentsService::PayFor(std::shared_ptr<StoreProduct> product,
                                                           AdditionalData additionalData, CancellationToken token) {
  if (_intentIdProvider->IntentProduct()) {
    throw PaymentException(PaymentError::ProcessPurchase,
                           "Another purchase is in progress, ProductId: " + product->ProductId());
  }
  // There is no co_await between the check above and this line, so no other coroutine on this
  // thread can slip in between.
  _intentIdProvider->SetIntentProduct(product);
  // If the client ends meanwhile, this task is destroyed after its service.
  const ScopeGuard atEnd([intent = _intentIdProvider] { intent->SetIntentProduct(nullptr); });

  const auto intentId = co_await RegisterPurchaseIntent(product, std::move(additionalData), token);
  Log::Debug(this, "PurchaseWithProduct > RegisterPurchaseIntent > IntentId: " + intentId.value_or(""));
  // Must come before the store is asked: PaymentStarted copies this id into _unpaid and writes the
  // ledger entry from the provider.
  _intentIdProvider->SetIntentId(intentId);
  co_return co_await PurchaseFromAppStore(std::move(product), *intentId);
}

Task<std::optional<std::string>> PaymentsService::RegisterPurchaseIntent(std::shared_ptr<StoreProduct> product,
                                                                         AdditionalData additionalData,
                                                                         CancellationToken token) {
  const std::string& productId = product->ProductId();
  Log::Debug(this, "RegisterPurchaseIntent > ProductId: " + productId);
  _events.LogEventRegisterIntentStart();
  try {
    // An upsale offer is registered through its own backend call, by store product and pack id.
    // The catalog, the offer id and the additional data go only with the ordinary intent below.
    if (const auto* offer = dynamic_cast<const UpsaleOffer*>(product.get())) {
      Log::Debug(this, "RegisterPurchaseIntent > product is IUpsaleOffer");
      const api::payments::UpsaleIntentMetadata intent{
          .StoreProductId = product->StoreProductId(),
          .UpsaleSetPackId = static_cast<int>(offer->Offer().UpsaleSetPackId)};
      const auto answer = co_await _intentsApi.PurchaseIntentUpsalePost(intent, token);
      Log::Debug(this, "RegisterPurchaseIntent > _intentsApi.PurchaseIntentUpsalePost >  then");
      _events.LogEventRegisterIntentSuccess(intent.ToString());
      co_return answer->IntentId;
    }
    Log::Debug(this, "RegisterPurchaseIntent > product is NOT IUpsaleOffer");
    api::payments::IntentMetadata intent{.StoreProductId = product->StoreProductId(),
                                         .ProductId = productId,
                                         .CatalogId = product->CatalogId(),
                                         .OfferId = product->OfferId()};
    // Left unset when there is none, so the request carries no empty map.
    if (!additionalData.empty()) intent.AdditionalInfo = std::move(additionalData);
    const auto answer = co_await _intentsApi.RegisterPurchaseIntent(intent, token);
    Log::Debug(this, "RegisterPurchaseIntent > RegisterPurchaseIntent >  then");
    _events.LogEventRegisterIntentSuccess(intent.ToString());
    co_return answer->IntentId;
  } catch (...) {
    const std::string reason = MessageOf(std::current_exception());
    Log::Warn(this, "RegisterPurchaseIntent failed exception message {0}", reason);
    _events.LogEventRegisterIntentFailed(reason);
    // The original exception goes on after it is logged. The store has not been asked yet, so the
    // player has paid nothing.
    throw;
  }
}

Task<PaymentsService::CreatedData> PaymentsService::PurchaseFromAppStore(std::shared_ptr<StoreProduct> product,
                                                                         std::string intentId) {
  const std::string& productId = product->ProductId();
  // Kept from before the wait. Comparing it afterwards shows whether the player has changed
  // accounts while the store was open.
  const std::string account = _user.GameAccountId();
  Log::Debug(this, "PurchaseFromAppStore > ProductId: " + productId + " intentId:" + intentId);
  try {
    const auto transaction = co_await _appStore.BuyProduct(product->StoreProductId());
    // Paid, so a later failure event for the same product must not remove this intent.
    _unpaid = {};
    const auto paid = std::dynamic_pointer_cast<const PaymentTransactionData>(transaction);
    // This lands in the catch below, which wraps it in a ProcessPurchase failure for the same
    // account.
    if (!paid) throw ArgumentException("[BuyProduct] transaction must implement IPaymentTransactionData");
    Log::Debug(this, "PurchaseFromAppStore > _appStore.BuyProduct > then > ProductId:" + productId +
                         " intentId:" + intentId + " transactionId:" + paid->TransactionId);
    Log::Debug(this, "DeleteLedgerEntry > productId: " + productId);
    // The backend's answer is here, so the entry has done its work. It goes even if the account
    // has changed, because that is checked only afterwards.
    _ledger.Delete({.StoreProductId = paid->ProductId, .TransactionId = paid->TransactionId});
    // With another account signed in, control leaves the try without a result and reaches the
    // throw at the end.
    if (account == _user.GameAccountId()) co_return paid->PaymentData;
  } catch (...) {
    const auto failure = std::current_exception();
    // Points into the exception that `failure` keeps alive, so it stays valid throughout this
    // block.
    const auto* refusal = As<AppStoreError>(failure);
    // What the store reports next is the earlier purchase, which may be of another product with the same price.
    if (refusal && refusal->Type == ErrorType::ItemAlreadyOwned) _ledger.Delete({.IntentId = intentId});
    // A player whose store has not answered may have paid.
    const bool isCancelled = refusal && refusal->Type == ErrorType::UserCancelled;
    // A cancel that wraps a timeout is not noted, since it shows only that no answer came. A plain
    // cancel by the player is noted for this intent.
    if (isCancelled && !As<TimeoutException>(refusal->Inner())) _ledger.NoteCancelled(intentId);
    const std::string message =
        (As<AppStorePaymentVerificationException>(failure) ? "BuyProduct failed payment verification exception message "
                                                           : "BuyProduct failed exception message ") +
        MessageOf(failure);
    Log::Debug(this, "PurchaseFromAppStore > _appStore.BuyProduct > Fail");
    Log::Warn(this, message);
    if (account == _user.GameAccountId()) {
      // The store's own refusals and a pending payment keep their type, so that callers can tell
      // them from real failures. The rest becomes a ProcessPurchase failure with the cause inside.
      if (refusal || As<PaymentPendingException>(failure)) throw;
      throw PaymentException(PaymentError::ProcessPurchase, message, failure);
    }
  }
  throw OperationCancelledException();  // another account is signed in, which must see nothing of the purchase
}

Task<PurchaseResult> PaymentsService::ProcessPurchase(std::shared_ptr<StoreProduct> product, CreatedData created) {
  const std::string& productId = product->ProductId();
  const auto result = ResultOf(*product, *created);
  // Announced before the offers are loaded, so a slow or failing price request cannot hold it
  // back.
  TellPrice(productId, product, nullptr);
  // The player has paid and received the product, so a failure here only costs the further offers.
  try {
    if (!created->UpsaleOffers.empty()) {
      // The offers must be in the store before LoadPrices runs, because the prices are written to
      // the products there. The result takes its offers last, from the updated product, so that
      // they include the prices.
      _store.UpdateUpsale(productId, created->UpsaleOffers);
      Texts storeProductIds;
      for (const auto& each : created->UpsaleOffers) storeProductIds.push_back(each->StoreProductId);
      co_await LoadPrices(std::move(storeProductIds));
      if (const auto updated = _store.GetProduct(productId)) result->UpsaleOffers = updated->UpsaleOffers;
    }
  } catch (...) {
    const PaymentException failure(PaymentError::ProcessPurchase, "ProcessPurchase, ProductId: " + productId,
                                   std::current_exception());
    Log::Debug(this, "ProcessPurchase > ex:" + GetMessage(std::make_exception_ptr(failure)));
    _events.RecordPaymentException(failure);
  }
  // Reached with or without the further offers; the result then simply has none from this step.
  OnPurchased(result);
  co_return result;
}

// A listener's failure does not fail the purchase either.
void PaymentsService::OnPurchased(const PurchaseResult& result) {
  Log::Debug(this, "OnPurchased > productId:{0} offerId:{1}", result->ProductId, result->OfferId);
  try {
    // The direct listeners come first. If one throws, the router message is not sent, and the
    // purchase still returns its result.
    OnPurchasedProduct(*result);
    _router.Publish<const PurchasedProductMessage>(
        std::make_shared<PurchasedProductMessage>(PurchasedProductMessage{*result}));
  } catch (...) {
    Log::Info(this, "An error occurred on handling purchased callback {0}", std::current_exception());
  }
}

Task<> PaymentsService::RemovePurchaseIntent(api::payments::IncompletePurchaseReason reason) {
  // _unpaid is emptied before the first wait, so a second event cannot remove the same intent
  // twice, and a payment that starts meanwhile can store its own.
  const std::string intentId = std::exchange(_unpaid, {}).IntentId;
  // The payment had no intent, or an earlier event has already taken it.
  if (intentId.empty()) co_return;
  Log::Debug(this, "OnAppStorePaymentIncomplete > Action");
  _events.LogEventUnRegisterIntentStart();
  try {
    co_await _intentsApi.RemovePurchaseIntent(intentId, reason);
    _events.LogEventUnRegisterIntentSuccess(intentId);
  } catch (...) {
    // The purchase goes on beside this task and may have cleared the provider's product by now, so
    // null is expected and gives an empty product id.
    const auto product = _intentIdProvider->IntentProduct();
    const PaymentException failure(PaymentError::UnRegisterIntent, product ? product->ProductId() : "", intentId,
                                   "UnRegisterIntentFailed", std::current_exception());
    Log::Warn(this, "RemovePurchaseIntent failed IntentId:" + intentId + " Exception message: " + failure.Message());
    // The failure ends here. The event handlers spawn this task and do not wait for it, so no
    // caller could act on an exception.
    _events.LogEventUnRegisterIntentFailed(intentId, failure);
  }
}

}  // namespace qs::payments
