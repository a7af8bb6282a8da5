/*
 * Runs the shop screen from loading to purchase. Initialize subscribes to events, and once the
 * opening transition is over, catalogs, piggy banks, the drip package and sale posters load one
 * after another. The loaded products become blueprints in _productBlueprints, from which the view,
 * the tabs and the information popup are filled. Purchases are handed to a payment command, and
 * the tab to return to is written into the shared _shopPayload, which outlives this presenter.
 * _isConfigured marks the first complete setup, and IgnoreBackButton is also the lock while a
 * reward is collected.
 */
#include "client/features/shop/ui/shop_presenter.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/piggy_banks/records.h"
#include "base/log/log.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/shop/impl/shop_utils.h"
#include "client/features/shop/shop_notifications_model.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/shop/shop_sales_model.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_extensions.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::shop {
namespace {

using errors::Error;
using errors::PaymentError;
using payments::CatalogType;
using payments::ProductType;
using piggybank::PiggyBankExtensions;
using store::ShopCurrency;
using store::StoreProductExtensions;
using wallet::CurrencyType;

constexpr std::string_view kZappyPromoFlag = "feature_show_zappy_promo_on_orbs_tab";
// For products of these catalogs the information popup also lists the matching piggy bank. Orbs
// are not among them.
constexpr std::string_view kCatalogsWithPiggyBank[] = {CatalogType::General, CatalogType::Secondary,
                                                       CatalogType::PiggyBank};
constexpr CurrencyType kShownBalances[] = {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Diamonds,
                                           CurrencyType::NormalShards, CurrencyType::SpecialShards};

}  // namespace

void ShopPresenter::SetPayload(std::shared_ptr<ShopPayload> payload) {
  // Without a payload the present one stays in use.
  if (!payload) return;
  _shopPayload = std::move(payload);
  // The request is copied before the reset, so its wishes count for this visit and do not come up
  // again at the next opening. The pointer is kept because later steps write the return tab into
  // the same object.
  _request = *_shopPayload;
  _shopPayload->Reset();
}

void ShopPresenter::Initialize() {
  _measurements.StartMeasurement(debug::IWistleModel::kOpenShopDescriptor);
  // Subscribed before any loading starts, so an error during the catalog reload already finds its
  // handler.
  _store.ErrorHappened += {this, &ShopPresenter::OnErrorHappened};
  _wallets.DisplayBalanceChanged +=
      {this, [this](CurrencyType currency, std::int64_t balance) { View().ChangeBalance(currency, balance); }};
  View().OnIsInitialisingChanged(true);
  _time.TimeChanged += {this, &ShopPresenter::OnTimeChanged};
  _dripPackages.DripPackageChanged += {this, &ShopPresenter::UpdateDripPackage};
  RegisterViewEvents();
  _interactions.StartRecording(monitoring::Interaction::Shop);
}

void ShopPresenter::RegisterViewEvents() {
  View().CloseClicked += {this, &ShopPresenter::OnBackButtonPressed};  // ignored while a reward is collected
  View().SynchroniseDisplayBalance += {this, &ShopPresenter::SynchroniseDisplayBalances};
  for (const auto& [currency, panel] : View().ShopTabs()) {
    panel->Purchase += {this, &ShopPresenter::Purchase};
    panel->InformationButtonClicked += {this, &ShopPresenter::InvokeShowInformationView};
  }
  View().CoinsTab->PurchasePiggyBank += {this, &ShopPresenter::PurchasePiggyBank};
  View().GemsTab->PurchasePiggyBank += {this, &ShopPresenter::PurchasePiggyBank};
  View().CoinsTab->PiggyBankInformationButtonClicked +=
      {this, [this] { ShowPiggyBankInformation(ContributionType::Coins); }};
  View().GemsTab->PiggyBankInformationButtonClicked +=
      {this, [this] { ShowPiggyBankInformation(ContributionType::Gems); }};
  View().DripPackageTab->PurchaseButtonClicked += {this, &ShopPresenter::PurchaseDripPackage};
  View().DripPackageTab->CollectButtonClicked += {this, &ShopPresenter::CollectDripPackageReward};
}

// Ends all callbacks: what finishes loading now must not be shown, and a second tap on a price must not buy again.
void ShopPresenter::OnTransitionOutStarted() { Retire(); }

void ShopPresenter::Dispose() {
  Retire();  // again, since a shop that is removed at once does not play out
  SynchroniseDisplayBalances();
  // The id stays empty until loading has completed with a product that has a catalog id, so a shop
  // closed earlier logs no closing.
  if (!_catalogId.empty()) _analytics.LogCatalogClosed(_catalogId);
  _interactions.StopRecording();
}

void ShopPresenter::OnTransitionInFinished() {
  // Loading waits for the end of the opening transition. The steps run in order, and the one for
  // piggy banks is added with the condition that they are available.
  View().OnIsInitialisingChanged(true);
  Make<SequentialPromiseGroup>()
      ->Add(Step([this] { return _store.ReloadAllCatalogs(); }), 1)
      ->Add(Step([this] { return LoadPiggyBanks(); }), _piggyBanks.IsAvailable(), 1)
      ->Add(Step([this] { return LoadDripPackage(); }), 1)
      ->Add(Step([this] { return _sales.LoadPosterTextures(View().IsPortrait()); }), 1)
      ->Do()
      ->Then({this, &ShopPresenter::OnLoadingSequenceComplete})
      ->Fail({this, &ShopPresenter::OnLoadingFailed});
}

// Wraps a call so that it starts when the group reaches it, not when the group is built. Both
// callbacks belong to this presenter: after Retire they no longer run, the returned promise stays
// pending, and the steps behind it do not start.
PromiseStarter ShopPresenter::Step(std::function<std::shared_ptr<IPromise<>>()> start) {
  return [this, start = std::move(start)]() -> std::shared_ptr<IPromise<>> {
    const auto step = Make<Promise<>>();
    const Action succeed(this, [step] { step->Dispatch(); });
    const Callback<std::exception_ptr> fail(this, [step](std::exception_ptr failure) { step->ReportFail(failure); });
    try {
      start()->Then(succeed)->Fail(fail);
    } catch (...) {
      // A call that throws before it returns a promise becomes an ordinary failure of the step, so
      // the group's Fail handler still sees it.
      fail(std::current_exception());
    }
    return step;
  };
}

// A group inside the main loading group. Its own failure handler offers a restart, while other
// loading failures close the shop.
std::shared_ptr<IPromise<>> ShopPresenter::LoadPiggyBanks() {
  return Make<SequentialPromiseGroup>()
      ->Add(Step([this] { return _piggyBanks.Refresh(); }), 1)
      ->Add(Step([this] { return _piggyBankStore.LoadStoreProducts(false); }), 1)
      ->Add(Step([this] { return _stamps.Refresh(); }), _stamps.IsAvailable(), 1)
      ->Do()
      ->Fail({this, &ShopPresenter::OnLoadPiggyBankFailed});
}

std::shared_ptr<IPromise<>> ShopPresenter::LoadDripPackage() {
  return _dripPackages.Refresh()->Fail({this, &ShopPresenter::OnRefreshDripPackageModelFailed});
}

void ShopPresenter::OnLoadPiggyBankFailed(std::exception_ptr failure) {
  Log::Warn(this, "Error: Shop failed to load piggy bank with exception: {0}", failure);
  // The failure also reaches the main group. The flag tells OnLoadingFailed that the player has
  // already been informed, so a second error does not appear.
  _isLoadingFailureHandled = true;
  ReportAndUnlock(PaymentError::LoadCatalog().CloneWithException(failure), _restarts.RestartAction());
}

void ShopPresenter::OnRefreshDripPackageModelFailed(std::exception_ptr failure) {
  Log::Warn(this, "Error: Shop failed to refresh drip package with exception: {0}", failure);
  _isLoadingFailureHandled = true;
  ReportAndUnlock(PaymentError::LoadCatalog().CloneWithException(failure), _restarts.RestartAction());
}

// A device that refuses purchases still shows the products.
void ShopPresenter::OnErrorHappened(const Error& error) {
  _isLoadingFailureHandled = true;
  if (!error.IsEqual(PaymentError::PaymentDisabled())) return ReportAndUnlock(error, {this, &ShopPresenter::CloseView});
  // Must be set before loading is completed below, since blueprints, the package offer and the
  // info icons all depend on it. The shop is then shown at once, without waiting for the remaining
  // steps.
  _paymentDisabled = true;
  OnLoadingSequenceComplete();
}

// The player would otherwise look at the loading panel forever.
void ShopPresenter::OnLoadingFailed(std::exception_ptr failure) {
  if (_isLoadingFailureHandled) return;
  ReportAndUnlock(PaymentError::LoadCatalog().CloneWithException(failure), {this, &ShopPresenter::CloseView});
}

void ShopPresenter::ReportAndUnlock(const Error& error, Action afterwards) {
  // An error can come in the middle of a collection, which locks both the back button and the drip
  // package tab. Releasing them here keeps the player from being stuck.
  IgnoreBackButton = false;
  View().SetDripPackageTabUIInteractable(true);
  _errors.Report(error, std::move(afterwards));
}

void ShopPresenter::OnLoadingSequenceComplete() {
  try {
    HandleShopLoadingSequenceComplete();
  } catch (...) {
    // The flag may still be set from an error handled earlier, such as disabled payments, which
    // leads here through OnErrorHappened. Left set, it would make OnLoadingFailed swallow this new
    // exception, and the loading panel would stay.
    _isLoadingFailureHandled = false;
    OnLoadingFailed(std::current_exception());
  }
}

void ShopPresenter::HandleShopLoadingSequenceComplete() {
  _store.ProductProvider().LoadProducts();  // a sale may have reloaded its catalog meanwhile
  const auto& coinProducts = _store.ProductProvider().GeneralCatalogueProducts();
  // The first coin product speaks for the whole catalog. No products or no id gives an empty text,
  // which Dispose checks.
  _catalogId = coinProducts.empty() ? "" : coinProducts.front()->CatalogId().value_or("");
  _analytics.LogCatalogOpened(_catalogId, _request.Location.value_or(""));
  UpdateBlueprints();
  if (!_paymentDisabled) {
    auto offer = _shopPresenterHelper.MakeDripPackageBlueprint(_store.ProductProvider().DripPackageProduct(),
                                                               _serverTime.Time());
    if (_request.HasPurchasedDripPackage) {
      // After a purchase the package is marked as active here, and the offer, if there still is
      // one, loses its highlight.
      _dripPackages.SetDripPackageAsActive();
      if (offer) offer->IsHot = false;
    }
    // PurchaseDripPackage sells from this object, so it must be the same one that the view model
    // shows.
    _dripPackageBlueprint = offer ? std::make_shared<DripPackageBlueprint>(*std::move(offer)) : nullptr;
  }

  View().OnIsInitialisingChanged(false);
  _measurements.EndMeasurement();
  ConfigureView();
  if (_perks.ShouldShowShopPerkTransition()) ShowShopPerkTransition();
  // Exchange clears the flag while reading it, so a second completed loading does not ask for the
  // notification again.
  _notifications.SetNotificationStatus(std::exchange(_shopPayload->DisplayShopNotification, false));

  // This method can run twice, for example when payments turn out to be disabled and the loading
  // group finishes afterwards. The handlers below are therefore added the first time only. Until
  // then a sale or perk event finds no listener, and the first setup reads the current state
  // anyway.
  if (std::exchange(_isConfigured, true)) return;
  _sales.SalesUpdated += {this, &ShopPresenter::OnSalesUpdated};
  _sales.SaleCatalogUpdateStarted += {this, &ShopPresenter::OnSaleCatalogReload};
  _perks.ShopPerkUpdated += {this, &ShopPresenter::UpdateViewShopPerkData};
}

// Rebuilds the stored blueprints from what the product provider holds now. LoadProducts has to
// come first, as in both callers, or the old products would be used again.
void ShopPresenter::UpdateBlueprints() {
  _shopPresenterHelper.PaymentDisabled = _paymentDisabled;
  const auto& provider = _store.ProductProvider();
  const auto refill = [&](ShopCurrency currency, const ShopPresenterHelper::Catalog& products) {
    _shopPresenterHelper.SetBluePrints(products, _productBlueprints[currency], ShopUtils::GetCatalogType(currency));
  };
  refill(ShopCurrency::Coins, provider.GeneralCatalogueProducts());
  refill(ShopCurrency::Gems, provider.SecondaryCatalogueProducts());
  refill(ShopCurrency::Diamonds, provider.ShopProducts().at(ShopCurrency::Diamonds));
  refill(ShopCurrency::Orbs, provider.ShopProducts().at(ShopCurrency::Orbs));
  _shopPresenterHelper.SetShardsTabBluePrint(provider.ShopProducts().at(ShopCurrency::Shards),
                                             _productBlueprints[ShopCurrency::Shards],
                                             ShopUtils::GetCatalogType(ShopCurrency::Shards));
}

void ShopPresenter::ConfigureView() {
  const ShopViewModel model = CreateShopViewModel();
  View().Configure(model);
  UpdateViewSaleData();
  // Sale and perk data follow Configure, and the same two methods later serve the update events.
  UpdateViewShopPerkData();
  if (_request.HasPurchasedDripPackage) {
    View().DripPackageTab->PlayPurchaseAnimation();
    _collectionAnimations.CreateCollectionAnimation(View().DripPackageTab->GetRewardAnimationPayload());
  }
  // Configure received the display balances as they were. Synchronising afterwards lets a
  // difference reach the view through the DisplayBalanceChanged handler.
  if (model.CurrentShopTab == ShopTab::Shards) {
    _wallets.SynchroniseDisplayBalance({CurrencyType::NormalShards, CurrencyType::SpecialShards});
  }
  if (model.CurrentShopTab == ShopTab::Diamonds) _wallets.SynchroniseDisplayBalance(CurrencyType::Diamonds);
}

ShopViewModel ShopPresenter::CreateShopViewModel() {
  ShopViewModel model{.CurrentShopTab = GetTabToOpen(),
                      .PiggyBankPanelConfig = _shopPresenterHelper.GetPiggyBankPanelConfig(),
                      .DripPackage = CreateDripPackageViewModel(),
                      .SeasonEndTime = _season.EndOfSeasonTime().Value()};
  for (const CurrencyType each : kShownBalances) model.Balances[each] = _wallets.DisplayBalance(each);
  for (const auto& [currency, blueprints] : _productBlueprints) {
    model.ShopTabPayloads[currency].ShopItemBlueprints = blueprints;
  }
  model.ShopTabPayloads[ShopCurrency::Orbs].ShouldShowZappySection = _featureFlags.IsFeatureEnabled(kZappyPromoFlag);
  // With payments disabled the info icons keep their default state. Balances, blueprints and the
  // package are already filled in.
  if (_paymentDisabled) return model;
  const auto& provider = _store.ProductProvider();
  model.ShopTabPayloads[ShopCurrency::Coins].ShouldShowInfoIcon =
      StoreProductExtensions::HasRewardPacks(provider.GeneralCatalogueProducts());
  model.ShopTabPayloads[ShopCurrency::Gems].ShouldShowInfoIcon =
      StoreProductExtensions::HasRewardPacks(provider.SecondaryCatalogueProducts());
  model.ShopTabPayloads[ShopCurrency::Orbs].ShouldShowInfoIcon = true;
  return model;
}

// An explicit request wins. Next comes the drip package if a reward is waiting, unless the perk
// transition is due: that one animates the coins tab, so the shop has to open there.
ShopTab ShopPresenter::GetTabToOpen() const {
  if (_request.ShopTabToOpen) return *_request.ShopTabToOpen;
  const auto package = _dripPackages.CurrentDripPackage();
  const bool isRewardReady = package && package->IsReadyToCollect();
  return isRewardReady && !_perks.ShouldShowShopPerkTransition() ? ShopTab::DripPackage : ShopTab::Coins;
}

ShopViewDripPackageViewModel ShopPresenter::CreateDripPackageViewModel() const {
  return {.CurrentDripPackage = _dripPackages.CurrentDripPackage(), .DripPackageBlueprint = _dripPackageBlueprint};
}

void ShopPresenter::SynchroniseDisplayBalances() {
  for (const CurrencyType each : kShownBalances) _wallets.SynchroniseDisplayBalance(each);
}

void ShopPresenter::OnTimeChanged(float) {
  // Moves the clocks first, then redraws the package with its new remaining times, and last checks
  // whether a reward has come due.
  View().UpdateCurrentTime(_application.ServerTime());
  UpdateDripPackage();
  FetchDueDripReward();
}

// The countdown to the next reward can end while the shop is open. The backend sends it in full seconds, so it may end
// a second too early.
void ShopPresenter::FetchDueDripReward() {
  const auto package = _dripPackages.CurrentDripPackage();
  // Does nothing before the first setup, during a collection, or if the reward can already be
  // collected.
  if (!_isConfigured || _hasFetchedDripReward || IgnoreBackButton || !package || package->IsReadyToCollect()) return;
  const auto timeLeft = package->TimeToNextReward();
  // Waits one second past zero: at -0.4 seconds nothing happens, at -1 second the package is
  // fetched.
  if (!timeLeft || *timeLeft > -TimeSpan::FromSeconds(1)) return;
  // Set before the call and not cleared in this file. The time stays overdue until the answer
  // arrives, so without the flag each tick would send another request.
  _hasFetchedDripReward = true;
  _dripPackages.Refresh();
}

void ShopPresenter::UpdateDripPackage() {
  // Time ticks and package changes may arrive while the shop still loads, when the offer has not
  // been built yet.
  if (_isConfigured) View().ConfigureDripPackage(CreateDripPackageViewModel());
}

void ShopPresenter::ReloadItems() {
  _store.ProductProvider().LoadProducts();
  UpdateBlueprints();
  for (const auto& [currency, panel] : View().ShopTabs()) panel->UpdateItemBlueprints(_productBlueprints[currency]);
}

void ShopPresenter::OnSalesUpdated() {
  // The items must be rebuilt first, so that the sale data is shown over products that already
  // carry the new prices.
  ReloadItems();
  UpdateViewSaleData();
}

void ShopPresenter::UpdateViewSaleData() {
  const bool isOnSale = _sales.HasAnySale();
  if (isOnSale) {
    View().CoinsTab->SetSaleData(_sales.SaleData());
  } else {
    View().CoinsTab->RemoveSaleData();
  }
  // Also called when there is no sale, so that the badge of an ended one goes away.
  View().SetSaleOnCurrencyListView(ShopCurrency::Coins, isOnSale);
}

void ShopPresenter::UpdateViewShopPerkData() {
  View().CoinsTab->SetShopPerkData(_perks.ShopPerk());
  View().SetShopPerkOnCurrencyListView(ShopCurrency::Coins, _perks.ShopPerk().State == ShopPerkState::Active);
}

void ShopPresenter::OnSaleCatalogReload(std::shared_ptr<IPromise<>> reload) {
  View().OnIsInitialisingChanged(true);
  // Holds the newest reload. If B starts while A runs and A ends first, A's handler finds B
  // pending and keeps the loading panel up; B's handler then clears it and reloads the items.
  _saleReload = reload;
  reload->Then({this, &ShopPresenter::OnSaleCatalogReloaded})->Fail({this, &ShopPresenter::OnSaleCatalogReloadFailed});
}

void ShopPresenter::OnSaleCatalogReloaded() {
  if (_saleReload->State() == PromiseState::Pending) return;  // a later reload still runs
  View().OnIsInitialisingChanged(false);
  ReloadItems();
}

void ShopPresenter::OnSaleCatalogReloadFailed(std::exception_ptr failure) {
  ReportAndUnlock(Error::GenericError().CloneWithException(failure), {this, &ShopPresenter::CloseView});
}

void ShopPresenter::ShowShopPerkTransition() {
  // The coins tab is put into its starting state before the transition covers it, so the animation
  // can begin from there when the transition reports its end.
  View().CoinsTab->SetSalesAnimationInitialState();
  _viewManager.OpenView(views::ViewDefinitions::ShopPerkTransitionView,
                        {.Payload = views::Payload(Action(this, &ShopPresenter::OnShopPerkTransitionFinished))});
}

void ShopPresenter::OnShopPerkTransitionFinished() {
  // Marked as seen at the end of the transition and not when it opens.
  _perks.SetShopPerkTransitionSeen();
  View().CoinsTab->ShowSalesInfoAnimations();
}

// Gate for each kind of purchase. It reports disabled payments itself, so callers just return on
// false. The shop notification is told about the tap in either case.
bool ShopPresenter::CanPurchase() {
  _notifications.NotifyShopInteraction();
  if (_paymentDisabled) _errors.Report(PaymentError::PaymentShopDisabled());
  return !_paymentDisabled;
}

void ShopPresenter::Purchase(Product product, ShopTab originShopTab) {
  if (CanPurchase()) ProcessPurchase(_store.GetPurchaseProcessor(std::move(product)), originShopTab);
}

// The purchase that fills the stamp card leads back to the shop.
void ShopPresenter::PurchasePiggyBank(ContributionType type) {
  if (!CanPurchase() || (type != ContributionType::Coins && type != ContributionType::Gems)) return;
  // Checked before the transaction is requested, because the bank's product may not have been
  // loaded.
  if (!FindPiggyBankProduct(type)) return _errors.Report(Error::GenericError());
  // Replaces the value the shop was opened with, and has to be set before ProcessPurchase, which
  // reads it.
  _request.ShouldRedirectToOriginLocationAfterPurchaseSuccess =
      _stamps.PiggyBankStampsData().IsNextStampGonnaCompleteAllNeededStamps();
  // ShopTab::Stellar is where gems are sold, as in InvokeShowInformationView.
  ProcessPurchase(_piggyBankStore.GetStoreTransactionProcessor(PiggyBankExtensions::ToProductType(type)),
                  type == ContributionType::Gems ? ShopTab::Stellar : ShopTab::Coins);
}

// Sells the package that is shown: the store may have another one by now, at another price.
void ShopPresenter::PurchaseDripPackage() {
  if (!CanPurchase() || !_dripPackageBlueprint) return;
  // Written before the payment starts, so it holds for success, cancel and failure alike.
  _shopPayload->ShopTabToOpen = ShopTab::DripPackage;
  _processPayment.Execute(_store.GetPurchaseProcessor(_dripPackageBlueprint->StoreProduct), false);
}

void ShopPresenter::ProcessPurchase(std::shared_ptr<store::IStoreTransactionProcessor> processor,
                                    ShopTab originShopTab) {
  // Captures the shared payload and not this presenter, so the return tab can still be written
  // when the payment ends after the shop has closed.
  const auto returnToTab = [payload = _shopPayload, originShopTab] { payload->ShopTabToOpen = originShopTab; };
  const bool returnsToOrigin = _request.ShouldRedirectToOriginLocationAfterPurchaseSuccess;
  // Cancel and failure lead back to the tab in any case, success just when the request asks for
  // it. The payment command gets the opposite of that flag.
  if (returnsToOrigin) processor->OnSuccess += [returnToTab](const auto&) { returnToTab(); };
  processor->OnCancel += returnToTab;
  processor->OnFail += [returnToTab](const auto&) { returnToTab(); };
  _processPayment.Execute(std::move(processor), !returnsToOrigin);
}

// Null means that no product was loaded for this type. Both callers turn that into an error, and
// the popup leaves the bank out.
ShopPresenter::Product ShopPresenter::FindPiggyBankProduct(ContributionType type) const {
  const auto& products = _piggyBankStore.StoreProductMap();
  const auto found = products.find(PiggyBankExtensions::ToProductType(type));
  return found == products.end() ? nullptr : found->second;
}

void ShopPresenter::CollectDripPackageReward(DripPackageShopTab::AnimationPayload animation) {
  if (IgnoreBackButton) return;  // it is being collected
  // Locked until the backend answers. Success unlocks in OnDripPackageRewardCollected, failure in
  // ReportAndUnlock, and meanwhile FetchDueDripReward holds back its refresh.
  View().SetDripPackageTabUIInteractable(false);
  IgnoreBackButton = true;
  _dripPackages.CollectRecurringReward()
      ->Then({this, [this, animation] { OnDripPackageRewardCollected(animation); }})
      ->Fail({this, &ShopPresenter::OnCollectDripPackageRewardFailed});
}

void ShopPresenter::OnDripPackageRewardCollected(const DripPackageShopTab::AnimationPayload& animation) {
  View().SetDripPackageTabUIInteractable(true);
  IgnoreBackButton = false;
  // The effects wait for the confirmed reward, so no coins fly for a collection that failed.
  View().DripPackageTab->PlayRewardCollectionAnimation();
  _collectionAnimations.CreateCollectionAnimation(animation);
}

void ShopPresenter::OnCollectDripPackageRewardFailed(std::exception_ptr failure) {
  ReportAndUnlock(errors::QsError::UnableToCollectReward().CloneWithException(failure), _restarts.RestartAction());
}

void ShopPresenter::ShowPiggyBankInformation(ContributionType type) {
  _notifications.NotifyShopInteraction();
  const Product product = FindPiggyBankProduct(type);
  if (!product) return _errors.Report(Error::GenericError());
  InvokeShowInformationView(product);
}

void ShopPresenter::InvokeShowInformationView(Product product) {
  const std::string& productType = product->Server().ProductType;
  const std::string catalogType = _store.ProductProvider().GetCatalogTypeForProduct(product->Server());
  // A bank is told by its product type, which also separates gems from coins. For other products
  // the catalog decides: one from the secondary catalog counts as gems.
  const bool isPiggyBank = productType == ProductType::PiggyBank || productType == ProductType::PiggyBankGems;
  const bool isForGems =
      isPiggyBank ? productType == ProductType::PiggyBankGems : catalogType == CatalogType::Secondary;
  const bool isForOrbs = !isForGems && catalogType == CatalogType::Orbs;
  // Goes into the shared payload, so a shop that opens after the popup returns to the tab the
  // player came from.
  _shopPayload->ShopTabToOpen = isForGems ? ShopTab::Stellar : isForOrbs ? ShopTab::Orbs : ShopTab::Coins;

  const auto data = std::make_shared<CatalogProductInformationData>();
  // Keeps the product next to the pointer to its server record, so the product lives as long as
  // the entry that points into it.
  const auto add = [&](const Product& each) { data->CatalogProducts.push_back({{each, &each->Server()}, each}); };
  const ShopCurrency currency = isForGems ? ShopCurrency::Gems : isForOrbs ? ShopCurrency::Orbs : ShopCurrency::Coins;
  for (const ShopItemBlueprint& each : _productBlueprints[currency]) add(each.StoreProduct);
  // An orbs product gets no bank. A coins product also gets the coins bank, added behind the
  // catalog's own items; if that bank was not loaded, the popup opens without it.
  const bool hasPiggyBank =
      isPiggyBank || std::ranges::find(kCatalogsWithPiggyBank, catalogType) != std::end(kCatalogsWithPiggyBank);
  if (hasPiggyBank && _piggyBanks.IsAvailable()) {
    const auto type = isForGems ? ContributionType::Gems : ContributionType::Coins;
    if (const Product bank = isPiggyBank ? product : FindPiggyBankProduct(type)) add(bank);
  }
  data->RedirectionSource = CatalogInformationRedirectionSource::Shop;
  // Lets the popup mark the tapped product and scroll to it among the others.
  data->SelectedProductId = product->ProductId();
  data->ShouldRedirectToOriginLocationAfterPurchaseSuccess =
      _request.ShouldRedirectToOriginLocationAfterPurchaseSuccess;
  data->RewardType = isForGems ? api::shared::RewardType::Gems : api::shared::RewardType::Coins;
  _viewManager.OpenView(views::ViewDefinitions::CatalogProductInformationView, {.Payload = views::Payload(data)});
  _notifications.NotifyShopInteraction();
}

}  // namespace qs::shop
