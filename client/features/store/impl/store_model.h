/*
 * Declares the model behind IStoreModel, which joins catalog loading, purchase processors and the
 * state of an unfinished purchase. Its services are injected as fields, so they are ready before
 * the constructor body subscribes to them. Full catalog reloads lead to the private handlers,
 * which update the product provider and the flags.
 */
#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/store/store_model.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::crm {
class CrmAnalyticsModel;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::payments {
class IPaymentsService;
}

namespace qs::store {

class StoreModel final : public Model, public IStoreModel {
 public:
  StoreModel();

  void Reset() override;

  // The event belongs to the payments service, not to this model, so Reset leaves the listeners of
  // others on it.
  Event<bool>& IsResumptionRequiredChanged() override;
  bool IsResumptionRequired() const override;
  bool ResumptionAttempted() const override { return _isResumptionAttempted; }
  void SetResumptionAttempted(bool isAttempted) override { _isResumptionAttempted = isAttempted; }
  bool IsPurchasesDisabled() const override { return _isPurchasesDisabled; }
  IStoreProductProvider& ProductProvider() override { return _productProvider; }

  std::shared_ptr<IStoreTransactionProcessor> GetPurchaseProcessor(
      std::shared_ptr<payments::StoreProduct> product) override;
  std::shared_ptr<IStoreTransactionProcessor> GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct> product,
                                                                   bool logPurchaseSuccess) override;
  std::shared_ptr<IStoreTransactionProcessor> GetResumptionProcessor() override;

  // Unlike ReloadAllCatalogs, this does not itself refresh the product provider or raise
  // CatalogsLoaded.
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string> catalogTypes,
                                            std::vector<std::string> tags) override;
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override;
  void ReloadAllCatalogsInBackground() override;
  void StartupAsync() override;

 private:
  void OnPause(bool isPaused);
  Task<> Startup();
  void OnCatalogsLoaded();
  void OnCatalogsFailed(std::exception_ptr failure);
  void OnResumptionRequiredChanged(bool isRequired);
  void OnPurchaseRecovered(const std::string& productId);
  void PublishEditorProducts();

  payments::IPaymentsService& _paymentsService = Inject<payments::IPaymentsService>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  crm::CrmAnalyticsModel& _crmAnalyticsModel = Inject<crm::CrmAnalyticsModel>();
  app::ICatalogReloadManager& _catalogReloadManager = Inject<app::ICatalogReloadManager>();
  IStoreProductProvider& _productProvider = Inject<IStoreProductProvider>();
  // Set when a full reload ends in PaymentDisabled, and cleared by Reset, not by a later
  // successful load.
  bool _isPurchasesDisabled = false;
  // Cleared by Reset, by a deferred purchase and on return from a pause; set from outside through
  // SetResumptionAttempted.
  bool _isResumptionAttempted = false;
};

}  // namespace qs::store
