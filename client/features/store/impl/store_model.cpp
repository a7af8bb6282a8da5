/*
 * Keeps the store's catalogs loaded and tells listeners of the outcome, while purchases themselves
 * go to processors that it creates. Loading begins at startup, on a full reload, or on payments
 * events that end or recover an unfinished purchase. Success passes through OnCatalogsLoaded,
 * which refreshes the product provider before raising CatalogsLoaded. Two flags carry state
 * between calls: whether purchases are disabled and whether finishing a purchase was already
 * attempted.
 */
#include "client/features/store/impl/store_model.h"

#include "base/log/log.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/device/kit/scripted_async_payload.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/payments/app_store_product_stub.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/store/impl/transaction_processors.h"
#include "client/features/store/payment_error_helper.h"
#include "client/features/store/store_product_provider.h"
#include "engine/device/device.h"

namespace qs::store {

StoreModel::StoreModel() {
  _paymentsService.PurchaseRecovered += {this, &StoreModel::OnPurchaseRecovered};
  // After a deferral the player may be asked again to finish a purchase.
  _paymentsService.PurchaseDeferred += {this, [this] { _isResumptionAttempted = false; }};
  Inject<utils::IEngineLifecycle>().OnPause += {this, &StoreModel::OnPause};
  if (Inject<IDevice>().Facts.IsEditor) {
    _paymentsService.StoreReader().ShopUpdated += {this, &StoreModel::PublishEditorProducts};
  }
}

void StoreModel::Reset() {
  // StartupAsync may have left this listener on the payments service's event, where it would
  // outlive the reset. The listeners added in the constructor stay.
  IsResumptionRequiredChanged() -= {this, &StoreModel::OnResumptionRequiredChanged};
  _isPurchasesDisabled = false;
  _isResumptionAttempted = false;
}

// The player may have tried to finish a purchase while the network was bad. Asking again whenever that fails would
// leave him no time to play.
void StoreModel::OnPause(bool isPaused) {
  if (!isPaused) _isResumptionAttempted = false;
}

Event<bool>& StoreModel::IsResumptionRequiredChanged() { return _paymentsService.ResumptionRequiredChanged(); }

bool StoreModel::IsResumptionRequired() const { return _paymentsService.IsResumptionRequired(); }

std::shared_ptr<IStoreTransactionProcessor> StoreModel::GetPurchaseProcessor(
    std::shared_ptr<payments::StoreProduct> product) {
  return Make<DefaultTransactionProcessor>(_paymentsService, std::move(product));
}

std::shared_ptr<IStoreTransactionProcessor> StoreModel::GetPurchaseProcessor(
    std::shared_ptr<const crm::CrmStoreProduct> product, bool logPurchaseSuccess) {
  return Make<CrmTransactionProcessor>(_paymentsService, std::move(product), _crmAnalyticsModel, logPurchaseSuccess);
}

std::shared_ptr<IStoreTransactionProcessor> StoreModel::GetResumptionProcessor() {
  return Make<ResumptionProcessor>(_paymentsService);
}

std::shared_ptr<IPromise<>> StoreModel::ReloadCatalog(std::vector<std::string> catalogTypes,
                                                      std::vector<std::string> tags) {
  return _catalogReloadManager.ReloadCatalogs(std::move(catalogTypes), std::move(tags));
}

std::shared_ptr<IPromise<>> StoreModel::ReloadAllCatalogs() {
  return _catalogReloadManager.ReloadAllCatalogs()
      ->Then({this, &StoreModel::OnCatalogsLoaded})
      ->Fail({this, &StoreModel::OnCatalogsFailed});
}

// Has no failure handler, unlike ReloadAllCatalogs, so a failure here neither raises ErrorHappened
// nor disables purchases.
void StoreModel::ReloadAllCatalogsInBackground() {
  _catalogReloadManager.ReloadAllCatalogs()->Then({this, &StoreModel::OnCatalogsLoaded});
}

void StoreModel::StartupAsync() {
  // With a purchase still to be resumed, the catalogs wait until OnResumptionRequiredChanged hears
  // that none is required.
  if (IsResumptionRequired()) {
    IsResumptionRequiredChanged() += {this, &StoreModel::OnResumptionRequiredChanged};
  } else {
    Spawn(Startup());
  }
}

Task<> StoreModel::Startup() {
  const Task<> catalogs = _catalogReloadManager.StartupAsync({});
  catalogs.Ignore();
  // Waits for the end without taking the outcome, so a failed load does not skip the resync below.
  co_await catalogs.Ended();
  if (catalogs.IsCancelled()) co_return;  // by a soft restart, which begins again
  try {
    // Also without the catalogs, because this finds the purchases that a kill has left unfinished.
    co_await _paymentsService.ResyncAsync();
    // Rethrows the failure of the load, which is then logged, and the catalogs are not announced.
    catalogs.Result();
    OnCatalogsLoaded();
  } catch (...) {
    Log::Warn(this, "Startup async failed: {0}", std::current_exception());
  }
}

void StoreModel::OnCatalogsLoaded() {
  // The provider is filled before the event, so that listeners find the new products there.
  _productProvider.LoadProducts();
  CatalogsLoaded();
}

// A store error wrapped in the failure decides the error that is raised; without one it is
// LoadCatalog. For example, a wrapped PaymentNotAllowed becomes PaymentDisabled, which also keeps
// purchases disabled until Reset.
void StoreModel::OnCatalogsFailed(std::exception_ptr failure) {
  if (IsCancellation(failure)) return;  // by a soft restart
  using errors::PaymentError;
  Log::Warn(this, "Error: Payments failed to initialize with exception: {0}", failure);
  const auto storeError = PaymentErrorHelper::TryGetAppStoreError(failure);
  const errors::Error error = storeError ? PaymentErrorHelper::ExtractError(storeError)
                                         : PaymentError::LoadCatalog().CloneWithException(failure);
  if (error.IsEqual(PaymentError::PaymentDisabled())) _isPurchasesDisabled = true;
  ErrorHappened(error);
}

void StoreModel::OnResumptionRequiredChanged(bool isRequired) {
  if (isRequired) return;
  // Unsubscribes first, so that one startup leads to one reload from here.
  IsResumptionRequiredChanged() -= {this, &StoreModel::OnResumptionRequiredChanged};
  ReloadAllCatalogs();
}

void StoreModel::OnPurchaseRecovered(const std::string&) {
  // While a resumption is still required the listener stays for the next recovery. Otherwise it is
  // removed, so that later recoveries do not reload the catalogs again.
  if (IsResumptionRequired()) return;
  _paymentsService.PurchaseRecovered -= {this, &StoreModel::OnPurchaseRecovered};
  ReloadAllCatalogs();
}

// The editor has no store: its fake would take the products from this message.
void StoreModel::PublishEditorProducts() {
  using Products = std::vector<payments::AppStoreProductStub>;
  auto payload = std::make_shared<kit::ScriptedAsyncPayload<Products>>();
  payload->Channel = "Payments";
  for (const std::string& each : _paymentsService.StoreReader().StoreProductsIds()) payload->P1.emplace_back(each);
  _dataRouterService.Publish<kit::ScriptedAsyncPayload<Products>>(payload);
}

}  // namespace qs::store
