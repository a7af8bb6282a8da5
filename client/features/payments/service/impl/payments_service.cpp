/*
 * Loads the shop's catalogs and store prices, resumes earlier purchases, and reacts to what the
 * platform's store reports about payments. InitializeAsync starts ReloadCatalogsAsync, which
 * fetches catalogs from the backend and passes them to LoadCatalogAsync; that puts them into
 * _store and asks _appStore for their prices. The constructor's handlers share _unpaid with the
 * purchase coroutines, so that a cancelled or failed payment removes the right intent. ResumeAsync
 * announces the delivered receipts first and clears the ledger entries after that, because the
 * announcement reads the ledger.
 */
#include "client/features/payments/service/impl/payments_service.h"

#include <algorithm>

#include "api/payments/client.h"
#include "base/format.h"
#include "base/json.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/network/data_router.h"
#include "client/features/payments/ledger/ledger.h"
#include "client/features/payments/paid_purchase_message.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/service/impl/app_store_event_reporter.h"
#include "client/features/payments/service/impl/payment_service_events.h"
#include "client/features/payments/service/impl/verified_transactions.h"
#include "client/features/payments/service/intent_id_provider.h"
#include "engine/waits.h"

namespace qs::payments {
namespace {

using api::payments::ICatalogData;
using api::payments::IncompletePurchaseReason;
using Texts = std::vector<std::string>;

constexpr const char* kCatalogLoadFailed = "Catalog Load Failed";

Texts IdsOf(const AppStoreProducts& products) {
  Texts ids;
  for (const auto& each : products) ids.push_back(each->ProductId);
  return ids;
}

// Collects the ids of the main and upsale catalogs, and of the listed catalogs with their own
// upsale catalogs. Null entries are skipped. Duplicates may stay, since LacksProductsOf only asks
// whether an id occurs.
Texts CatalogIdsOf(const ICatalogData& data) {
  Texts ids;
  const auto add = [&](const std::shared_ptr<api::payments::ICatalog>& catalog) {
    if (catalog) ids.push_back(catalog->CatalogId);
  };
  add(data.Catalog);
  add(data.UpsaleCatalog);
  for (const auto& each : data.Catalogs) {
    add(each);
    if (each) add(each->UpsaleCatalog);
  }
  return ids;
}

// Lists the wanted ids that were not received, in the order of `wanted`. With wanted a, b, c and
// received a, c the counts are 3 and 2 and the missing id is b.
std::string MissingProductMessage(const Texts& wanted, const Texts& received) {
  Texts missing;
  std::ranges::copy_if(wanted, std::back_inserter(missing),
                       [&](const std::string& each) { return !std::ranges::count(received, each); });
  return Format("Missing product > StoreProductsIdsCount: {0} StoreProductsIds: {1} ", wanted.size(),
                Join(wanted, ", ")) +
         Format("appStoreProductsCount: {0} appStoreProducts: {1}missing products ids: {2}", received.size(),
                Join(received, ", "), Join(missing, ", "));
}

// Gives the resume event a JSON array with one object per delivered receipt; no receipts give an
// empty array.
std::string SummaryOf(const ResumeResult& result) {
  JsonArray receipts;
  for (const auto& each : result.DeliveredReceipts) {
    receipts.push_back(JsonObject{{"transactionId", each->TransactionId}, {"completed", each->TransactionWas}});
  }
  return Json(std::move(receipts)).ToString();
}

}  // namespace

PaymentsService::PaymentsService() {
  _appStore.PaymentStarted += {this, [this](const std::string& storeProductId) {
                                 // PayFor has set the intent id before it asks the store to buy,
                                 // so the provider's id belongs to the payment that starts here.
                                 // The ledger entry is created at the same moment, before the
                                 // outcome is known.
                                 _unpaid = {storeProductId, _intentIdProvider->GetIntentId().value_or("")};
                                 _ledger.Create(_intentIdProvider->Entry());
                               }};
  _appStore.PaymentDeferred += {this, [this](const std::string& storeProductId) {
                                  // A deferred payment may still be paid, so its intent must stay.
                                  // With _unpaid cleared, a later cancel or failure event for this
                                  // product finds no match and removes nothing.
                                  if (_unpaid.StoreProductId == storeProductId) _unpaid = {};
                                  PurchaseDeferred();
                                }};
  // Builds one handler for both events, which differ only in the reason that is sent to the
  // backend.
  const auto removeIntent = [this](IncompletePurchaseReason reason) {
    return Callback<const std::string&>(this, [this, reason](const std::string& storeProductId) {
      // An event for another product than the one last started must not remove the current intent.
      if (_unpaid.StoreProductId == storeProductId) Spawn(RemovePurchaseIntent(reason));
    });
  };
  _appStore.PaymentCancelled += removeIntent(IncompletePurchaseReason::Cancelled);
  _appStore.PaymentFailed += removeIntent(IncompletePurchaseReason::Failed);
  _appStore.PaymentRecovered += {this, &PaymentsService::OnReportedRecoveredPurchases};
  _store.CurrencyCodeUpdated += {this, &PaymentsService::OnCurrencyCodeUpdated};
  _user.UserChanged += {this, &PaymentsService::OnAccountChanged};
}

void PaymentsService::Reset() {
  // The old source is swapped out before it is cancelled, so waits that begin from now on get a
  // fresh token. A reload that waits for a running purchase ends with OperationCancelledException.
  std::exchange(_run, {}).Cancel();
  // With no completion source, the next InitializeAsync starts a new load even if the last one
  // succeeded.
  _initialization.reset();
  _appStore.Reconsider();
}

void PaymentsService::OnAccountChanged() {
  // A late store event about the previous account's payment must not remove its intent in the name
  // of the new account.
  _unpaid = {};
  _appStore.Reconsider();
}

void PaymentsService::SetInactivePurchaseLifespan(std::optional<TimeSpan> lifespan) {
  // Without a value the ledger keeps the lifespan it has.
  if (lifespan) _ledger.SetInactivePurchaseLifespan(*lifespan);
}

Task<> PaymentsService::InitializeAsync(Texts catalogTypes, Texts tags, CancellationToken token) {
  // Callers share one load: while it runs or after it has succeeded they get the same task, and
  // their arguments are not used. Only a failed load is replaced by a new one.
  if (_initialization && !_initialization->GetTask().IsFailed()) return _initialization->GetTask();
  const auto outcome = _initialization.emplace().GetTask();
  Spawn(Initialize(std::move(catalogTypes), std::move(tags), std::move(token)));
  return outcome;
}

Task<> PaymentsService::Initialize(Texts catalogTypes, Texts tags, CancellationToken token) {
  // Reset may empty _initialization during the load. This copy still completes the task that the
  // callers are waiting for, and does not touch the source of a newer start.
  const auto initialization = *_initialization;
  Log::Debug(this, "Initialize");
  try {
    _appStore.Initialise().Ignore();  // a failure also fails the product request below
    co_await ReloadCatalogsAsync(std::move(catalogTypes), std::move(tags), std::move(token));
    initialization.TrySetResult();
  } catch (...) {
    initialization.TrySetException(std::current_exception());
  }
}

Task<std::shared_ptr<ICatalogData>> PaymentsService::ReloadCatalogsAsync(Texts catalogTypes, Texts tags,
                                                                         CancellationToken token) {
  Log::Debug(this, "HandleCatalogLoading");
  _events.LogEventLoadCatalogStarted(catalogTypes);
  try {
    auto catalogData = co_await _paymentsApi.LoadCatalogs(catalogTypes, std::move(tags), token);
    _events.LogEventLoadCatalogSuccess(catalogTypes);
    // The member itself holds one reference, so a count of 1 means that no purchase runs and 2 or
    // more that at least one does. The wait obeys _run and not the caller's token, so Reset can
    // end it.
    if (_runningPurchase.use_count() > 1) {
      co_await WaitUntil([this] { return _runningPurchase.use_count() == 1; }, _run.Token());
    }
    // The store is replaced only here, after the wait, so a running purchase keeps the catalogs it
    // began with.
    co_await LoadCatalogAsync(catalogData, {}, catalogTypes, std::move(token));
    co_return catalogData;
  } catch (const OperationCancelledException&) {
    throw;  // by a soft restart
  } catch (...) {
    // A failure from LoadCatalogAsync is already a PaymentException and becomes the inner one of
    // this.
    const PaymentException failure(PaymentError::LoadCatalog, kCatalogLoadFailed, std::current_exception());
    Report("catalogue_open_failed_ov", "error_message", MessageOf(failure.Inner()));
    _events.LogEventLoadCatalogFailed(catalogTypes, failure);
    throw failure;
  }
}

Task<> PaymentsService::LoadCatalogAsync(std::shared_ptr<ICatalogData> catalogData,
                                         std::optional<std::string> specialProductId, Texts catalogTypes,
                                         CancellationToken token) {
  Log::Debug(this, "LoadCatalog");
  // The store takes the catalogs before their prices are known, because the ids to ask for are
  // read from it below. If the price request fails, nothing here takes them back. Empty types, as
  // in a purchase by item, are passed as no value.
  _store.UpdateStore(catalogData, catalogTypes.empty() ? std::nullopt : std::optional(catalogTypes));
  try {
    token.ThrowIfCancelled();
    const Texts wanted = _store.StoreProductsIds();
    const Texts received = IdsOf(co_await LoadPrices(wanted));
    // A purchase passes the product it is about to buy. If the platform's store returned that one,
    // other missing products must not stop the purchase.
    const bool hasSpecialProduct = specialProductId && std::ranges::count(received, *specialProductId);
    if (!hasSpecialProduct && LacksProductsOf(catalogData, received)) {
      const PaymentException missing(PaymentError::MissingProduct, MissingProductMessage(wanted, received));
      Log::Debug(this, missing.Message());
      _events.LogEventLoadCatalogFailed(catalogTypes, missing);
      // The catch below takes this too, so the caller sees a LoadCatalog failure with
      // MissingProduct inside.
      throw missing;
    }
    Log::Debug(this, "LoadCatalog success");
  } catch (...) {
    const PaymentException failure(PaymentError::LoadCatalog, kCatalogLoadFailed, std::current_exception());
    const std::string reason = MessageOf(failure.Inner());
    Log::Debug(this, "LoadCatalog failed > ex:" + reason);
    Report("catalogue_open_failed_store", "error_message", reason);
    _events.LogEventLoadCatalogFailed(catalogTypes, failure);
    throw failure;
  }
}

// The store still holds the offers that were loaded before. One that is not sold in the player's country must not close
// the shop.
bool PaymentsService::LacksProductsOf(const std::shared_ptr<ICatalogData>& catalogData, const Texts& received) const {
  // Equal counts are taken to mean that every product was received, which skips the search.
  if (!catalogData || _store.StoreProductsIds().size() == received.size()) return false;
  const Texts catalogIds = CatalogIdsOf(*catalogData);
  // Only a missing product of the catalogs just loaded counts. If the store holds a, b and c and
  // only a and b are received, c matters when its catalog id is in catalogIds; when c stems from
  // an earlier load, the result is false.
  return std::ranges::any_of(_store.GetStoreProducts(_store.StoreProductsIds()), [&](const auto& each) {
    return !std::ranges::count(received, each->StoreProductId()) &&
           std::ranges::count(catalogIds, each->CatalogId().value_or(""));
  });
}

// Also used by ProcessPurchase for further offers. Products that the platform's store does not
// return get no update, and it is left to the caller to notice them.
Task<AppStoreProducts> PaymentsService::LoadPrices(Texts storeProductIds) {
  const AppStoreProducts products = co_await _appStore.RequestProducts(std::move(storeProductIds));
  for (const auto& each : products) {
    _store.UpdateLocalizationForProduct(each->ProductId, each->LocalizedPriceString, each->LocalizedCurrencyCode,
                                        each->LocalizedPrice);
  }
  co_return products;
}

void PaymentsService::OnCurrencyCodeUpdated() {
  _analyticsService.SendMobilePayload({{"currency", _store.CurrencyCode()}}).Ignore();
}

Task<std::shared_ptr<const ResumeResult>> PaymentsService::ResumeAsync(CancellationToken token) {
  Log::Debug(this, "Resume Started");
  _events.LogEventResumeStarted();
  try {
    // The token is checked only before the start; the resume itself does not receive it and runs
    // to its end.
    token.ThrowIfCancelled();
    const AppStoreResumeResult resumed = co_await _appStore.Resume();
    Log::Debug(this, "Resume success");
    const auto result = std::make_shared<ResumeResult>();
    result->NumberOfClosedUndeliveredReceipts = resumed.NumberOfClosedUndeliveredReceipts;
    result->ArePurchasesPending = resumed.ArePurchasesPending;
    for (const auto& each : resumed.DeliveredReceipts) {
      const auto receipt = std::dynamic_pointer_cast<const ResumedTransaction>(each);
      // Receipts of another type carry no backend transaction, so they are neither listed nor
      // announced.
      if (!receipt) continue;
      result->DeliveredReceipts.push_back(receipt->Transaction);
      OnDelivered(receipt->Transaction);
    }
    _events.LogEventResumeSuccess(SummaryOf(*result));
    // The entries go only after OnDelivered has read them above. Deleted earlier, a completed
    // transaction would look as if its answer had arrived, and its price would not be announced.
    for (const auto& each : resumed.Transactions) {
      _ledger.Delete({.StoreProductId = each->ProductId, .TransactionId = each->TransactionId});
    }
    co_return result;
  } catch (...) {
    const auto failure = std::current_exception();
    Log::Debug(this, "Resume failed");
    _events.LogEventResumeFailed(GetMessage(failure));
    throw PaymentException(PaymentError::ResumedTransaction, MessageOf(failure), failure);
  }
}

// The store reports a purchase until it knows of its end, also one that the client had completed. The ledger still has
// the intent if the client never got the backend's answer.
void PaymentsService::OnDelivered(const std::shared_ptr<api::payments::ITransaction>& transaction) {
  const auto entry = _ledger.Read(transaction->TransactionId);
  // An uncompleted transaction is always announced. A completed one is announced only if its
  // ledger entry still has an intent; with no entry, or one without an intent, it was announced
  // before.
  if (transaction->TransactionWas && !(entry && entry->IntentId)) return;
  const auto payment = std::dynamic_pointer_cast<api::payments::IPaymentTransaction>(transaction);
  const std::string& productId = transaction->ProductId;
  TellPrice(productId, _store.GetProduct(productId), payment ? payment->LocalisedPrice : nullptr);
}

void PaymentsService::TellPrice(const std::string& productId, const std::shared_ptr<StoreProduct>& product,
                                const std::shared_ptr<api::payments::ILocalisedPrice>& charged) {
  PaidPurchaseMessage message{.ProductId = productId};
  // The catalog's price comes first, then the one in the transaction. With neither, the message
  // still goes out with the product id alone.
  if (const auto price = product ? product->Server().Price : nullptr) {
    message.Currency = price->Currency;
    message.Amount = Format("{0}", price->Amount);
  } else if (charged) {
    message.Currency = charged->Currency;
    message.Amount = charged->Amount.ToString();
  }
  _router.Publish<const PaidPurchaseMessage>(std::make_shared<PaidPurchaseMessage>(std::move(message)));
}

void PaymentsService::OnReportedRecoveredPurchases(const Texts& productIds) {
  Log::Debug(this, "OnReportedRecoveredPurchases > ids:" + Join(productIds, ", "));
  // Without a listener on PurchaseRecovered the router gets no message either.
  if (PurchaseRecovered.IsEmpty()) return;
  for (const std::string& each : productIds) {
    PurchaseRecovered(each);
    _router.Publish<const PurchaseRecoveredMessage>(
        std::make_shared<PurchaseRecoveredMessage>(PurchaseRecoveredMessage{each}));
  }
}

Task<> PaymentsService::ResyncAsync() {
  Log::Debug(this, "Re-syncing");
  try {
    co_await _appStore.Initialise();  // it may still run if the catalogs could not be loaded
    co_await _appStore.Resync();
    Log::Debug(this, "Resync was successful");
  } catch (...) {
    Log::Warn(this, "Resync failed exception message {0}", GetMessage(std::current_exception()));
    // Unlike in ResumeAsync, the caller gets the original exception and not a PaymentException
    // around it.
    throw;
  }
}

Task<std::shared_ptr<api::payments::IUnseenPaymentsResponse>> PaymentsService::GetUnseenPayments(
    CancellationToken token) {
  return _unseenPaymentsApi.GetUnseenPayment(std::move(token));
}

Task<> PaymentsService::UpdateUnseenPayments(Texts transactionIds, CancellationToken token) {
  return _unseenPaymentsApi.UpdateUnseenPayment(std::move(transactionIds), std::move(token));
}

void PaymentsService::Report(const std::string& actionType, const std::string& itemType,
                             const std::string& itemId) const {
  // The event is sent without waiting, so reporting does not delay the payment code that calls it.
  _analyticsService.SendAnalyticsEvent(actionType, itemType, itemId).Ignore();
}

}  // namespace qs::payments
