#pragma once

#include <exception>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "api/piggy_banks/forward.h"
#include "base/promise_group.h"
#include "client/features/shop/impl/shop_presenter_helper.h"
#include "client/features/shop/shop_payload.h"
#include "client/features/shop/ui/shop_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IAnalyticsModel;
class IInteractionAnalyticsModel;
}  // namespace qs::analytics
namespace qs::app {
class IApplicationModel;
class IFeatureFlagsModel;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::debug {
class IWistleModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class Error;
}
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
class IStoreTransactionProcessor;
}  // namespace qs::store
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::shop {

class IShopNotificationsModel;
class IShopPerksModel;
class IShopSalesModel;

// Loads the shop, keeps it current, and starts purchases. A purchase replaces the shop before it has ended, so whatever
// it writes for the next opening goes into the payload, which outlives this presenter.
class ShopPresenter final : public views::BaseClosablePresenter<ShopView>,
                            public views::IPayloadReceiver<std::shared_ptr<ShopPayload>> {
 public:
  void SetPayload(std::shared_ptr<ShopPayload> payload) override;
  void Initialize() override;
  void Dispose() override;

 private:
  using Product = ShopPresenterHelper::Product;
  using ContributionType = api::piggy_banks::ContributionType;

  void RegisterViewEvents();
  void OnTransitionOutStarted() override;

  // Loading.
  void OnTransitionInFinished() override;
  // A step of the loading. It fails if the operation throws, and never ends once the shop has begun to close.
  PromiseStarter Step(std::function<std::shared_ptr<IPromise<>>()> start);
  std::shared_ptr<IPromise<>> LoadPiggyBanks();
  std::shared_ptr<IPromise<>> LoadDripPackage();
  void OnLoadPiggyBankFailed(std::exception_ptr failure);
  void OnRefreshDripPackageModelFailed(std::exception_ptr failure);
  void OnErrorHappened(const errors::Error& error);
  void OnLoadingFailed(std::exception_ptr failure);
  // For errors after which the shop is of no use. The popup can fail to open, or lose its callback to another error's,
  // so the player must also be able to close the shop.
  void ReportAndUnlock(const errors::Error& error, Action afterwards);
  void OnLoadingSequenceComplete();
  void HandleShopLoadingSequenceComplete();

  // What the shop shows.
  void UpdateBlueprints();
  void ConfigureView();
  ShopViewModel CreateShopViewModel();
  ShopViewDripPackageViewModel CreateDripPackageViewModel() const;
  ShopTab GetTabToOpen() const;
  void SynchroniseDisplayBalances();
  void OnTimeChanged(float seconds);
  void UpdateDripPackage();
  void FetchDueDripReward();

  // Sales and perks.
  void ReloadItems();
  void OnSalesUpdated();
  void UpdateViewSaleData();
  void UpdateViewShopPerkData();
  void OnSaleCatalogReload(std::shared_ptr<IPromise<>> reload);
  void OnSaleCatalogReloaded();
  void OnSaleCatalogReloadFailed(std::exception_ptr failure);
  void ShowShopPerkTransition();
  void OnShopPerkTransitionFinished();

  // Purchases.
  bool CanPurchase();
  void Purchase(Product product, ShopTab originShopTab);
  void PurchasePiggyBank(ContributionType type);
  void PurchaseDripPackage();
  void ProcessPurchase(std::shared_ptr<store::IStoreTransactionProcessor> processor, ShopTab originShopTab);
  // Returns null if the store does not sell that bank.
  Product FindPiggyBankProduct(ContributionType type) const;

  void CollectDripPackageReward(DripPackageShopTab::AnimationPayload animation);
  void OnDripPackageRewardCollected(const DripPackageShopTab::AnimationPayload& animation);
  void OnCollectDripPackageRewardFailed(std::exception_ptr failure);

  // The comparison of a catalog's products.
  void ShowPiggyBankInformation(ContributionType type);
  void InvokeShowInformationView(Product product);

  std::shared_ptr<ShopPayload> _shopPayload = std::make_shared<ShopPayload>();
  ShopPayload _request;  // what the payload held when the shop opened

  bool _isLoadingFailureHandled = false;
  bool _isConfigured = false;
  bool _paymentDisabled = false;
  bool _hasFetchedDripReward = false;
  std::string _catalogId;  // of the coins; empty if there are no products
  std::map<store::ShopCurrency, ShopPresenterHelper::Blueprints> _productBlueprints;
  std::shared_ptr<const DripPackageBlueprint> _dripPackageBlueprint;
  std::shared_ptr<IPromise<>> _saleReload;  // the latest one

  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
  piggybank::IPiggyBankStoreModel& _piggyBankStore = Inject<piggybank::IPiggyBankStoreModel>();
  piggybank::IPiggyBankStampsModel& _stamps = Inject<piggybank::IPiggyBankStampsModel>();
  IDripPackageModel& _dripPackages = Inject<IDripPackageModel>();
  IShopNotificationsModel& _notifications = Inject<IShopNotificationsModel>();
  IShopSalesModel& _sales = Inject<IShopSalesModel>();
  IShopPerksModel& _perks = Inject<IShopPerksModel>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  seasons::ISeasonModel& _season = Inject<seasons::ISeasonModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  analytics::IAnalyticsModel& _analytics = Inject<analytics::IAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  debug::IWistleModel& _measurements = Inject<debug::IWistleModel>();

  ShopPresenterHelper _shopPresenterHelper{_piggyBanks, _piggyBankStore, _stamps, _dripPackages};
};

}  // namespace qs::shop
