/*
 * Declares the service that joins the backend's catalogs and intents with the platform's store,
 * and the state that its coroutines and event handlers share. Loading fills _store, and purchases
 * read their products from it. Three members keep these paths apart: _runningPurchase holds back a
 * reload during a purchase, _unpaid names the intent to remove if a payment fails, and _run ends
 * waits on a soft restart. InitializeAsync comes first in normal use, and Reset makes it load
 * again.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/payments/kit/app_store.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"

namespace qs::account {
class IUserService;
}
namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::api::payments {
class IIntentsApi;
class IPaymentsApi;
class IUnSeenPaymentsApi;
}  // namespace qs::api::payments
namespace qs::network {
class IDataRouterService;
}

namespace qs::payments {

class AppStoreEventReporter;
class IIntentIdProvider;
class ILedger;
class PaymentException;
class PaymentServiceEvents;

// Buys in the platform's store what the backend sells. The purchase itself is in purchase.cpp.
class PaymentsService final : public Object, public IPaymentsService, public IResettable {
 public:
  // Subscribes to the store, currency and account events, so the injected members below must be
  // ready before its body runs.
  PaymentsService();

  void Reset() override;  // the next start loads the catalogs again

  // These three events belong to the app store object. A listener subscribes there directly, and
  // this class adds no step between.
  Event<const std::string&>& PaymentPending() override { return _appStore.PaymentPending; }
  Event<const std::string&>& OnPaymentFailed() override { return _appStore.PaymentFailed; }
  Event<bool>& ResumptionRequiredChanged() override { return _appStore.DeferredPurchasesChanged; }
  IStoreReader& StoreReader() override { return _store; }
  bool IsResumptionRequired() const override { return _appStore.HasPendingPurchases(); }
  // False before the first start, after a Reset and once the load has ended, whether it succeeded
  // or failed.
  bool IsInitializing() const override { return _initialization && !_initialization->IsDone(); }
  void SetInactivePurchaseLifespan(std::optional<TimeSpan> lifespan) override;

  // May be called repeatedly: a running or successful load is shared, and a failed one is started
  // again.
  Task<> InitializeAsync(Texts catalogTypes, Texts tags, CancellationToken token) override;
  // Waits until running purchases have ended before it replaces the catalogs, so it must not be
  // awaited from within a purchase.
  Task<std::shared_ptr<api::payments::ICatalogData>> ReloadCatalogsAsync(Texts catalogTypes, Texts tags,
                                                                         CancellationToken token) override;
  // Does not wait for running purchases. If specialProductId was received from the platform's
  // store, other missing products are accepted.
  Task<> LoadCatalogAsync(std::shared_ptr<api::payments::ICatalogData> catalogData,
                          std::optional<std::string> specialProductId, Texts catalogTypes,
                          CancellationToken token) override;

  // Buys a product that the caller already holds, without loading catalogs. The product must not
  // be null.
  Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(std::shared_ptr<StoreProduct> product,
                                                                  OrderedMap<std::string, std::string> additionalData,
                                                                  CancellationToken token) override;
  // Loads the given catalogs first and then looks the item up in the store. The item must not be
  // null; without a catalog the lookup uses the product id alone.
  Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<api::payments::IProduct> item, std::shared_ptr<api::payments::ICatalog> catalog,
      std::shared_ptr<api::payments::ICatalog> upsaleCatalog, std::string offerId, CancellationToken token) override;

  // Fails with a PaymentException of type ResumedTransaction, whatever the cause was.
  Task<std::shared_ptr<const ResumeResult>> ResumeAsync(CancellationToken token) override;
  Task<> ResyncAsync() override;

  Task<std::shared_ptr<api::payments::IUnseenPaymentsResponse>> GetUnseenPayments(CancellationToken token) override;
  Task<> UpdateUnseenPayments(Texts transactionIds, CancellationToken token) override;

 private:
  using AdditionalData = OrderedMap<std::string, std::string>;
  using CreatedData = std::shared_ptr<api::payments::IPaymentCreatedData>;

  // The body behind InitializeAsync. It needs _initialization to be set and reports its outcome
  // there instead of throwing.
  Task<> Initialize(Texts catalogTypes, Texts tags, CancellationToken token);
  // Asks the platform's store for the prices of these products.
  Task<AppStoreProducts> LoadPrices(std::vector<std::string> storeProductIds);
  // True if a product of the given catalogs is not among the received ids. Null catalog data gives
  // false.
  bool LacksProductsOf(const std::shared_ptr<api::payments::ICatalogData>& catalogData,
                       const std::vector<std::string>& received) const;
  void OnAccountChanged();
  void OnCurrencyCodeUpdated();
  void OnReportedRecoveredPurchases(const std::vector<std::string>& productIds);
  // Announces the price of a receipt that a resume delivered, unless the client had already
  // completed it.
  void OnDelivered(const std::shared_ptr<api::payments::ITransaction>& transaction);
  // `charged` is for a product that the catalogs no longer have. Both may be null.
  void TellPrice(const std::string& productId, const std::shared_ptr<StoreProduct>& product,
                 const std::shared_ptr<api::payments::ILocalisedPrice>& charged);

  // Both public overloads end here. It pays first and then processes what the backend created.
  Task<std::shared_ptr<const PaymentResult>> PurchaseWithProduct(std::shared_ptr<StoreProduct> product,
                                                                 AdditionalData additionalData,
                                                                 CancellationToken token);
  // Allows one payment at a time and throws a PaymentException if another has set its product in
  // the intent provider.
  Task<CreatedData> PayFor(std::shared_ptr<StoreProduct> product, AdditionalData additionalData,
                           CancellationToken token);
  // Must succeed before the store is asked, since the intent id goes with the payment.
  Task<std::optional<std::string>> RegisterPurchaseIntent(std::shared_ptr<StoreProduct> product,
                                                          AdditionalData additionalData, CancellationToken token);
  // Ends with OperationCancelledException if the account has changed while the store was working,
  // even when the payment succeeded.
  Task<CreatedData> PurchaseFromAppStore(std::shared_ptr<StoreProduct> product, std::string intentId);
  // Runs after the payment, so a failure to load further offers is recorded and not thrown.
  Task<std::shared_ptr<const PaymentResult>> ProcessPurchase(std::shared_ptr<StoreProduct> product,
                                                             CreatedData created);
  void OnPurchased(const std::shared_ptr<const PaymentResult>& result);
  // Takes the intent from _unpaid and empties it, so a second call finds nothing to remove.
  Task<> RemovePurchaseIntent(api::payments::IncompletePurchaseReason reason);

  void Report(const std::string& actionType, const std::string& itemType, const std::string& itemId) const;

  account::IUserService& _user = Inject<account::IUserService>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  analytics::IAnalyticsEventService& _analyticsService = Inject<analytics::IAnalyticsEventService>();
  PaymentServiceEvents& _events = Inject<PaymentServiceEvents>();
  api::payments::IIntentsApi& _intentsApi = Inject<api::payments::IIntentsApi>();
  api::payments::IUnSeenPaymentsApi& _unseenPaymentsApi = Inject<api::payments::IUnSeenPaymentsApi>();
  IStoreWriter& _store = Inject<IStoreWriter>();
  api::payments::IPaymentsApi& _paymentsApi = Inject<api::payments::IPaymentsApi>();
  // Shared and not a plain reference, because the guard in PayFor keeps a copy that may be used
  // after this service is gone.
  const std::shared_ptr<IIntentIdProvider> _intentIdProvider = InjectShared<IIntentIdProvider>();
  IAppStore& _appStore = Inject<IAppStore>();
  ILedger& _ledger = Inject<ILedger>();
  // Listens to the store before this object does, so that a failed purchase is reported before its intent is removed.
  const std::shared_ptr<AppStoreEventReporter> _appStoreEventReporter = InjectShared<AppStoreEventReporter>();

  // The purchase that the store was last asked for, until it is paid. If the store fails it, its intent is removed.
  struct {
    // Compared with the id in each store event, so that an event about another product leaves the
    // intent alone.
    std::string StoreProductId;
    // Empty if the provider had no intent id when the payment started; then there is nothing to
    // remove.
    std::string IntentId;
  } _unpaid;
  // Each purchase holds a copy until it has ended. A reload must not replace the catalogs meanwhile.
  const std::shared_ptr<int> _runningPurchase = std::make_shared<int>();
  // Empty until the first start and again after Reset. Initialize works on a copy, so emptying it
  // does not strand those who wait.
  std::optional<CompletionSource<>> _initialization;
  CancellationSource _run;  // until the next soft restart
};

}  // namespace qs::payments
