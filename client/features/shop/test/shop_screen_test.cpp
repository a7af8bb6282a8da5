/*
 * Opens the shop with its presenter on a ViewStage and checks what the player sees, buys and can
 * close, while fakes play the store, banks, sales, perks and wallets. A test sets up the fakes,
 * calls Open, drives the view with clicks, frames and events, then reads the view and what the
 * fakes recorded. The scripted models share one Operations object, through which a test holds,
 * fails or ends a loading step by its name. A purchase goes to CoveringPaymentCommand, which keeps
 * it until EndPurchase ends it. Errors are recorded too, so a test calls their callbacks itself to
 * see where they lead.
 */
#include <gmock/gmock.h>

#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/features/shop/test/shop_neighbours.h"
#include "client/features/shop/test/shop_products.h"
#include "client/features/shop/ui/shop_presenter.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/scene.h"
#include "engine/testing/allocated_bytes.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;
using errors::PaymentError;
using store::ShopCurrency;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using views::ViewLayerNames;
using wallet::CurrencyType;

// Covers the shop while a purchase runs, as the real command does.
class CoveringPaymentCommand final : public Object, public store::IProcessPaymentCommand {
 public:
  // Starts a purchase but never ends it: the processor stays in Purchase until a test fires its
  // OnSuccess, OnCancel or OnFail.
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor> processor, bool clearsHistory, bool) override {
    ++Purchases;
    // The cast gives null for a processor of another type, and EndPurchase dereferences the
    // result, so the scripted store and banks have to hand out ScriptedPurchase.
    Purchase = std::dynamic_pointer_cast<ScriptedPurchase>(processor);
    // The history is cleared on success alone. After a cancelled or failed purchase it still holds
    // the shop, which therefore comes back once the payment view closes.
    if (clearsHistory) processor->OnSuccess += [this](const auto&) { _views.ClearHistory(ViewLayerNames::Popups); };
    _views.OpenView(ViewDefinitions::PaymentProcessing);
  }

  // The latest purchase; null until the first Execute, and replaced by the next one.
  std::shared_ptr<ScriptedPurchase> Purchase;
  int Purchases = 0;

 private:
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
};

// Plays for five frames each way, so that something can happen meanwhile.
class ShortTransition final : public views::AbstractViewTransition {
 public:
  // Both directions run the same routine, so a view calls onComplete after five frames whether it
  // comes or goes. The frame counts in CanBeClosedWhileItLoads are chosen around that length.
  void PlayIn(Action onComplete) override { StartRoutine(Play(std::move(onComplete))); }
  void PlayOut(Action onComplete) override { StartRoutine(Play(std::move(onComplete))); }

 private:
  static Routine Play(Action onComplete) {
    for (int frame = 0; frame < 5; ++frame) co_yield Wait::NextFrame();
    onComplete();
  }
};

// Holds the stage and the fakes for a shop with a small default catalog. A test that needs another
// catalog, sale or package changes the fakes before Open, or afterwards together with the event
// that announces the change.
class ShopScreenTest : public testing::Test {
 protected:
  ShopScreenTest() {
    // The collect test reads both forms: "3 days" from the plural text and "1 day" from the
    // singular one.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts(
        {{"POPUP:SHOP_DRIP_PACKAGE_TAB_DAY_LEFT", "{0} day"}, {"POPUP:SHOP_DRIP_PACKAGE_TAB_DAYS_LEFT", "{0} days"}});
    Container& container = _stage.Container();
    container.Instance(_store).AsAllInterfaces();
    container.Instance(_banks).AsAllInterfaces();
    container.Instance(_bankSales).AsAllInterfaces();
    container.Instance(_dripPackages).AsAllInterfaces();
    container.Instance(_sales).AsAllInterfaces();
    container.Instance(_perks).AsAllInterfaces();
    container.Instance(_notifications).AsAllInterfaces();
    container.Instance(_client).AsAllInterfaces();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Instance(Make<wallet::FakeOrbWallet>()).As<wallet::IUncollectedOrbWalletModel>();
    // Bound under its own type as well, so that tests can ask the container for the command that
    // the shop knows as IProcessPaymentCommand and look at its Purchase.
    container.Bind<CoveringPaymentCommand>().As<CoveringPaymentCommand, store::IProcessPaymentCommand>();
    for (const char* each : {"TimeManager", "CollectionAnimationModel"}) app::BindSlot(container, each);
    Composition::Initialize(container);
    _stage.Presenters().Bind<ShopView, ShopPresenter>();
    // The template gets the transition before it goes into the bundles, so a shop made from it
    // takes five frames to come and go. Without that, no test could act halfway through.
    const auto skeleton = GrowTemplate<ShopView>();
    skeleton->Add<ShortTransition>();
    _stage.Bundles().Add(ViewDefinitions::ShopView->LandscapeAssetPath, skeleton);
    // One object for all five models, so Started lists their operations in a single order, and a
    // name in Held, Failing or Throwing reaches whichever model runs that operation.
    _store->Work = _banks->Work = _bankSales->Work = _dripPackages->Work = _sales->Work = _work;

    // Product "b" carries an orb besides its coins, and the tests use its information button.
    // Diamonds get no products, which the tests of the currency list and of the opening tab count
    // on.
    _store->Coins = {Product("a", {Coins(100)}), Product("b", {Coins(200), Orb()})};
    _store->Gems = {Product("g", {Gems(10)})};
    _store->Others[ShopCurrency::Orbs] = {Product("o", {Orb()})};
    _store->Others[ShopCurrency::Shards] = {Product("s", {Currency("normal_shards", 5)})};
    // Adds the value of the enum so that a tab showing the wrong currency is noticed: Coins gives
    // 1000, Gems 1001, Diamonds 1002, NormalShards 1004 and SpecialShards 1005.
    for (const auto currency : {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Diamonds,
                                CurrencyType::NormalShards, CurrencyType::SpecialShards}) {
      _wallets->SetServerBalance(currency, 1000 + static_cast<int>(currency));
    }
  }

  // Copies the payload into a shared one that the test keeps, because the shop writes to it:
  // ShopPopupsTest reads back the tab that the shop has stored there.
  ShopView& Open(ShopPayload payload = {}) {
    _payload = std::make_shared<ShopPayload>(payload);
    return _stage.OpenView<ShopView>(ViewDefinitions::ShopView, {.Payload = views::Payload(_payload)});
  }
  bool IsOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::ShopView); }
  // Looks the shop up in the scene, for use after it has been reopened, when a reference from Open
  // may no longer fit. Throws std::out_of_range if there is none.
  ShopView& Shop() { return *_stage.Engine().GetScene().FindAll<ShopView>().at(0); }
  void Close() {
    _stage.Tap(Shop().CloseButton);
    // The tap merely starts the closing, as the transition still has to play out.
    _stage.WaitUntil([&] { return !IsOpen(); });
  }

  // The tab that the player sees.
  static ShopTab TabOf(const ShopView& view) {
    // The drip package has a root of its own, so it is asked before the loop over the panels of
    // the other tabs.
    if (view.TabView->DripPackageRoot->IsActive()) return ShopTab::DripPackage;
    for (const auto& each : view.TabView->ShopPanels) {
      // Asks the hierarchy, since a panel can be active itself while a parent hides it.
      if (each->Panel->IsActiveInHierarchy()) return each->Panel->Get<ShopPanelView>()->Tab;
    }
    throw Exception("No tab is open");
  }
  static std::vector<BaseShopListItemProperties*> ItemsOf(const ShopPanelView& panel) {
    return panel.Owner().GetAllInChildren<BaseShopListItemProperties>();
  }
  // Clicks the first purchase button of the item, counted from 0 in the order of the list. An item
  // that isn't there throws std::out_of_range and so fails the test.
  static void Buy(const ShopPanelView& panel, std::size_t item = 0) {
    ItemsOf(panel).at(item)->PurchaseButtons[0]->Click();
  }
  // Ends the purchase that covers the shop, and closes what covers it.
  void EndPurchase(void (*end)(ScriptedPurchase&)) {
    // The purchase has to be started before; this waits for the payment view that Execute opens,
    // after which Purchase is set.
    _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::PaymentProcessing); });
    end(*_stage.Container().Get<CoveringPaymentCommand>().Purchase);
    // Nothing else takes the payment view away. It lies on the Popups layer, and closing it there
    // lets the history bring the shop back, unless a successful purchase has cleared it.
    _stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
    _stage.WaitUntil([&] { return !_stage.Views().IsViewOpen(*ViewDefinitions::PaymentProcessing); });
    // Gives a shop that returns the time to come up, so that the caller can ask IsOpen and TabOf
    // right away.
    _stage.Wait(1);
  }
  // The descriptions of the reported errors in the order of their arrival. They pile up during a
  // test unless it clears Reports on the stage.
  std::vector<std::string> Reports() {
    std::vector<std::string> keys;
    for (const auto& each : _stage.Errors().Reports) keys.push_back(each.Reported.Description);
    return keys;
  }

  // Declared first, so it is built before the fakes and destroyed after them.
  views::ViewStage _stage;
  const std::shared_ptr<Operations> _work = std::make_shared<Operations>();
  const std::shared_ptr<ScriptedStore> _store = Make<ScriptedStore>();
  const std::shared_ptr<ScriptedPiggyBanks> _banks = Make<ScriptedPiggyBanks>();
  const std::shared_ptr<ScriptedPiggyBankSales> _bankSales = Make<ScriptedPiggyBankSales>();
  const std::shared_ptr<ScriptedDripPackages> _dripPackages = Make<ScriptedDripPackages>();
  const std::shared_ptr<ScriptedSales> _sales = Make<ScriptedSales>();
  const std::shared_ptr<ScriptedPerks> _perks = Make<ScriptedPerks>();
  const std::shared_ptr<RecordedNotifications> _notifications = Make<RecordedNotifications>();
  const std::shared_ptr<RestOfTheClient> _client = Make<RestOfTheClient>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
  // The payload of the latest Open, shared with the shop.
  std::shared_ptr<ShopPayload> _payload;
};

TEST_F(ShopScreenTest, ShowsTheCatalogsOnceEverythingIsLoaded) {
  _banks->Available = true;
  // The poster is the last of the six steps. While it is held the other five are done, yet the
  // loading panel has to stay and the close button has to remain locked.
  _work->Held = "poster";
  ShopView& view = Open({.Location = "lobby"});
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  EXPECT_FALSE(view.CloseButton->IsInteractable());
  _work->Running->Dispatch();
  // Checks the order as well as the names: a step that runs twice, is left out or changes place
  // fails here.
  EXPECT_THAT(_work->Started,
              ElementsAre("catalogs", "piggy banks", "piggy bank products", "stamps", "drip package", "poster"));
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  EXPECT_EQ(TabOf(view), ShopTab::Coins);
  EXPECT_EQ(ItemsOf(*view.CoinsTab).size(), 2u);
  EXPECT_TRUE(view.CurrencyListView->OrbsButton->Owner().IsActive());
  EXPECT_FALSE(view.CurrencyListView->DiamondButton->Owner().IsActive());
  EXPECT_THAT(_notifications->Calls, ElementsAre("show"));

  Close();
  // The location from the payload ends up in the logged opening, and the closing is logged before
  // "stop".
  EXPECT_THAT(_client->Logged, ElementsAre("QS_Shop", "open catalog-7 lobby", "close catalog-7", "stop"));
  // 1000 plus 1, the value of Gems. The displayed balance has caught up with the server by the
  // time the shop is closed, although this test never opens the gem tab.
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Gems), 1001);
}

TEST_F(ShopScreenTest, OpensOnTheTabThatIsWantedMost) {
  struct Case {
    // Empty when the payload asks for no tab, which leaves the choice to the shop.
    std::optional<ShopTab> Wanted;
    bool IsRewardReady, HasNewPerk;
    ShopTab Opened;
  };
  _dripPackages->Owned = std::make_shared<OwnedDripPackage>();
  // A tab in the payload wins even over a reward that is ready. Without one, a ready reward opens
  // the drip package, unless there is a new perk, and then it is Coins, as it is when nothing is
  // ready.
  for (const auto& [wanted, isRewardReady, hasNewPerk, opened] : {
           Case{ShopTab::Stellar, true, false, ShopTab::Stellar},
           Case{ShopTab::Diamonds, false, false, ShopTab::Diamonds},  // even without products
           Case{{}, true, false, ShopTab::DripPackage},
           Case{{}, true, true, ShopTab::Coins},
           Case{{}, false, false, ShopTab::Coins},
       }) {
    _dripPackages->Owned->Ready = isRewardReady;
    _perks->IsNew = hasNewPerk;
    EXPECT_EQ(TabOf(Open({.ShopTabToOpen = wanted})), opened);
    // A new perk makes the shop open a view of its own, so the upper layer is emptied before Close
    // taps the button.
    _stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::PopupsUpper);
    _stage.Wait(1);
    Close();
  }
}

TEST_F(ShopScreenTest, ReturnsToTheRightTabAfterAPurchase) {
  using End = void (*)(ScriptedPurchase&);
  using Start = void (*)(ShopView&);
  // Lambdas without captures turn into plain function pointers. That lets the table hold them and
  // lets the loop below compare buy with buyGems.
  const End succeed = [](ScriptedPurchase& purchase) { purchase.OnSuccess(nullptr); };
  const End cancel = [](ScriptedPurchase& purchase) { purchase.OnCancel(); };
  const End fail = [](ScriptedPurchase& purchase) { purchase.OnFail(PaymentError::PaymentFailed()); };
  const Start buyGems = [](ShopView& view) { Buy(*view.GemsTab); };
  const Start buyPiggyBank = [](ShopView& view) { view.GemsTab->PurchasePiggyBank(ContributionType::Gems); };
  const Start buyDripPackage = [](ShopView& view) { view.DripPackageTab->PurchaseButtonClicked(); };
  struct Case {
    const char* Name;
    bool ReturnsToOrigin;
    Start Buy;
    End EndPurchase;
    // The tab on which the shop comes back, or empty if it has to stay closed.
    std::optional<ShopTab> Reopened;
  };
  _store->Drip = Product("drip", {DripPackage({DripReward(false, 1), DripReward(true, 2)}, "days", 7)});
  _bankSales->Products["piggy_bank_gems"] = Product("bank");
  // One stamp short of a full card, so the purchase of the bank completes it. The shop then
  // returns after a success even though the payload doesn't ask for it.
  _bankSales->Stamps = ScriptedPiggyBankSales::Places - 1;
  for (const auto& [name, returnsToOrigin, buy, end, reopened] : {
           Case{"cancelled", false, buyGems, cancel, ShopTab::Stellar},
           Case{"failed", false, buyGems, fail, ShopTab::Stellar},
           Case{"bought", false, buyGems, succeed, {}},
           Case{"bought on the way to something else", true, buyGems, succeed, ShopTab::Stellar},
           Case{"last stamp", false, buyPiggyBank, succeed, ShopTab::Stellar},
           Case{"drip package", false, buyDripPackage, fail, ShopTab::DripPackage},
       }) {
    SCOPED_TRACE(name);
    // The bank and the drip package are bought from a shop opened on Coins, so the tab it returns
    // to must come from the purchase and not from the payload that opened it.
    ShopView& view = Open({.ShouldRedirectToOriginLocationAfterPurchaseSuccess = returnsToOrigin,
                           .ShopTabToOpen = buy == buyGems ? ShopTab::Stellar : ShopTab::Coins});
    buy(view);
    EndPurchase(end);
    ASSERT_EQ(IsOpen(), reopened.has_value());
    // The shop is gone after a plain success, so there is no tab to check and nothing to close.
    if (!reopened) continue;
    // Uses Shop() since view was taken before the purchase closed the shop.
    EXPECT_EQ(TabOf(Shop()), *reopened);
    Close();
  }
}

TEST_F(ShopScreenTest, BuysOnceHoweverOftenThePlayerTaps) {
  ShopView& view = Open();
  // Taps "a" and "b" in turn. Step gets frame / 4, so the first four taps come with no frame
  // between them and the last four a frame apart, which covers both the same frame and the closing
  // transition.
  for (int frame = 0; frame < 8; ++frame) {
    if (IsOpen()) Buy(*view.CoinsTab, frame % 2);
    _stage.Step(frame / 4);
  }
  const auto& payments = _stage.Container().Get<CoveringPaymentCommand>();
  EXPECT_EQ(payments.Purchases, 1);
  // The first tap wins, so the taps on "b" that follow must not replace it.
  EXPECT_EQ(payments.Purchase->What, "a");
}

TEST_F(ShopScreenTest, SellsNothingOnADeviceThatRefusesPurchases) {
  // This error is special: the shop opens without a report and shows its products, and it is the
  // attempt to buy that is refused.
  _store->LoadError = PaymentError::PaymentDisabled();
  _store->Drip = Product("drip", {DripPackage({DripReward(false, 1), DripReward(true, 2)}, "days", 7)});
  ShopView& view = Open({.ShopTabToOpen = ShopTab::DripPackage});
  EXPECT_THAT(Reports(), IsEmpty());
  EXPECT_EQ(TabOf(view), ShopTab::Coins) << "since there is no offer";
  EXPECT_FALSE(view.TabView->DripPackageTabButton->IsActive());
  // Item 1 is "b", the product with an orb.
  EXPECT_FALSE(ItemsOf(*view.CoinsTab)[1]->InformationButton->Owner().IsActive());
  // Three ways to buy: a product, a piggy bank and the drip package, the last through its method
  // because its tab button is hidden. Each has to report once and start nothing, hence the three
  // reports below.
  Buy(*view.CoinsTab);
  view.CoinsTab->PurchasePiggyBank(ContributionType::Coins);
  view.DripPackageTab->PurchaseButtonClicked();
  EXPECT_THAT(Reports(), testing::Each("ERROR_PAYMENT_SHOP_DISABLED"));
  EXPECT_EQ(Reports().size(), 3u);
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen());
}

TEST_F(ShopScreenTest, OffersAWayOutWhateverFails) {
  struct Case {
    // Names of operations in _work: one that is to fail and one that is to throw. Both ways of
    // breaking have to end in a report.
    std::string Failing, Throwing;
    std::optional<errors::Error> StoreError;
    const char* Report;
    // Whether the callback of the report restarts the game, as opposed to closing the shop.
    bool Restarts;
  };
  const char* load = "ERROR_PAYMENT_LOAD_CATALOG";
  _banks->Available = true;
  // Trouble with the store, the catalogs or the poster lets the player leave the shop. Trouble
  // with the piggy banks, the stamps or the drip package asks for a restart, though the report has
  // the same text.
  for (const auto& [failing, throwing, storeError, report, restarts] : {
           Case{"", "", PaymentError::ShopNotAvaliable(), "ERROR_PAYMENT_SHOP_NOT_AVAILABLE_ANDROID", false},
           Case{"catalogs", "", {}, load, false},
           Case{"", "catalogs", {}, load, false},
           Case{"", "poster", {}, load, false},
           Case{"piggy banks", "", {}, load, true},
           Case{"", "stamps", {}, load, true},
           Case{"drip package", "", {}, load, true},
       }) {
    SCOPED_TRACE(failing + throwing);
    _work->Failing = failing;
    _work->Throwing = throwing;
    _store->LoadError = storeError;
    _stage.Errors().Reports.clear();
    // The counter runs on through all the cases, so the difference is what counts.
    const int before = _stage.Restarts().Restarts;
    EXPECT_TRUE(Open().LoadingPanel->IsActive());
    ASSERT_THAT(Reports(), ElementsAre(report));
    // Stands for the player dismissing the error.
    _stage.Errors().Reports[0].Callback();
    EXPECT_EQ(_stage.Restarts().Restarts - before, restarts ? 1 : 0);
    // The faked restart leaves the shop where it is, so here the close button must work. In the
    // other cases the callback alone has to close the shop.
    if (restarts) _stage.Tap(Shop().CloseButton);
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen());
  }
}

TEST_F(ShopScreenTest, ClosesWhenAProductCannotBeShown) {
  // The loading succeeds, but the two awards add up to 2^64 - 2, more than a signed 64-bit amount
  // can hold. The failure thus arises while the shop fills its list, and must end like a failed
  // load.
  _store->Coins = {Product("a", {Coins(INT64_MAX), Coins(INT64_MAX)})};
  Open();
  ASSERT_THAT(Reports(), ElementsAre("ERROR_PAYMENT_LOAD_CATALOG"));
  _stage.Errors().Reports[0].Callback();
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen());
}

TEST_F(ShopScreenTest, CanBeClosedWhileItLoads) {
  _banks->Available = true;
  using Outcome = void (*)(Promise<>&);
  // The held step ends after the player has left, once well and once badly.
  const Outcome outcomes[] = {
      [](Promise<>& loading) { loading.Dispatch(); },
      [](Promise<>& loading) { loading.ReportFail(std::make_exception_ptr(Exception("late"))); }};
  for (const char* phase : {"catalogs", "piggy banks", "piggy bank products", "stamps", "drip package", "poster"}) {
    for (const Outcome end : outcomes) {
      // Frames between the back key and the end of the step: none, three of the five that the
      // transition plays, and ten, when it is over.
      for (const int framesToClose : {0, 3, 10}) {
        SCOPED_TRACE(std::string(phase) + " " + std::to_string(framesToClose));
        _work->Held = phase;
        Open();
        // Cleared after Open, so what the checks below find was started or logged after the player
        // chose to leave.
        _work->Started.clear();
        _client->Logged.clear();
        _stage.PressBack();
        _stage.Step(framesToClose);
        end(*_work->Running);
        _stage.Wait(1);
        EXPECT_FALSE(IsOpen());
        // A step that ends late must not start the next one, and a late failure must not bother
        // the player with an error.
        EXPECT_THAT(_work->Started, IsEmpty());
        EXPECT_THAT(Reports(), IsEmpty());
        // There is neither an opening nor a closing of a catalog in the log, since none was ever
        // shown.
        EXPECT_THAT(_client->Logged, ElementsAre("stop"));
      }
    }
  }

  _work->Held = "catalogs";
  // The transition takes five frames, so the shop is closed before its first frame, during it,
  // around its end and well after it. The catalogs stay held all the while.
  for (const int framesToClose : {0, 1, 5, 6, 10}) {  // while it still plays in
    _stage.Views().OpenView(ViewDefinitions::ShopView, {.Payload = views::Payload(std::make_shared<ShopPayload>())});
    _stage.Step(framesToClose);
    _stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen());
  }
}

TEST_F(ShopScreenTest, FollowsSalesAndPerks) {
  // Opens on another tab than Coins because a selected button shows no badges.
  ShopView& view = Open({.ShopTabToOpen = ShopTab::Stellar});
  const ShopViewCurrencyButton& coins = *view.CurrencyListView->CoinsButton;
  // Reads the sale badge and the perk badge, in this order, anew at each call.
  const auto badges = [&] { return std::pair(coins.SaleBadge->IsActive(), coins.ShopPerkBadge->IsActive()); };
  EXPECT_EQ(badges(), std::pair(false, false));

  _perks->Perk.State = ShopPerkState::Active;
  // Changing the fake tells the shop nothing; it follows the event.
  _perks->ShopPerkUpdated();
  EXPECT_EQ(badges(), std::pair(false, true));
  EXPECT_TRUE(view.CoinsTab->PerkBanner->IsAvailable());

  _sales->OnSale = true;
  _store->Coins = {Product("cheap", {Coins(300)}), Product("b", {Coins(200)})};
  // The shop reads the catalog again on this event, so the new price shows without reopening. The
  // sale badge takes the place of the perk badge, though the perk is still active.
  _sales->SalesUpdated();
  EXPECT_EQ(badges(), std::pair(true, false));
  EXPECT_EQ(_stage.TextOf(ItemsOf(*view.CoinsTab)[0]->CurrencyAmountText), "£cheap");
  coins.CurrencyButton->Click();
  EXPECT_EQ(TabOf(view), ShopTab::Coins);
  EXPECT_EQ(badges(), std::pair(false, false)) << "the selected button has none";
  // Leaving the tab brings the badge of its button back.
  view.OpenTab(ShopTab::Orbs);
  EXPECT_EQ(badges(), std::pair(true, false));

  _sales->OnSale = false;
  // With the sale over, the perk that was active all along shows again.
  _sales->SalesUpdated();
  EXPECT_EQ(badges(), std::pair(false, true));

  view.OpenTab(ShopTab::Coins);
  Buy(*view.CoinsTab);
  EXPECT_EQ(_stage.Container().Get<CoveringPaymentCommand>().Purchase->What, "cheap") << "as its price says";
}

TEST_F(ShopScreenTest, WaitsForTheCatalogThatFollowsASale) {
  ShopView& view = Open();
  auto reload = Make<Promise<>>();
  // The promise stands for a catalog under way. The loading panel covers the shop until it is
  // fulfilled, and then the list is built from what the store has by that time.
  _sales->SaleCatalogUpdateStarted(reload);
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  _store->Coins = {Product("new", {Coins(300)})};
  reload->Dispatch();
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  ASSERT_EQ(ItemsOf(*view.CoinsTab).size(), 1u);
  EXPECT_EQ(_stage.TextOf(ItemsOf(*view.CoinsTab)[0]->CurrencyAmountText), "£new");

  // Two reloads overlap. The end of the first must not uncover the shop while the second still
  // runs.
  const auto first = Make<Promise<>>(), second = Make<Promise<>>();
  for (const auto& each : {first, second}) _sales->SaleCatalogUpdateStarted(each);
  first->Dispatch();
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  second->Dispatch();
  EXPECT_FALSE(view.LoadingPanel->IsActive());

  // The assignment inside the call keeps hold of the new promise, so that the next line can fail
  // it.
  _sales->SaleCatalogUpdateStarted(reload = Make<Promise<>>());
  reload->ReportFail(std::make_exception_ptr(Exception("offline")));
  ASSERT_THAT(Reports(), ElementsAre("ERROR_GENERIC"));
  _stage.Errors().Reports[0].Callback();
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen());
}

TEST_F(ShopScreenTest, ClosesWhatItTellsOfShardsWithTheBackKey) {
  ShopView& view = Open();
  view.OpenTab(ShopTab::Shards);
  view.ShardsTab->CatalogInfoPopup->Open();
  // The first press closes the popup and leaves the shop open, the second closes the shop.
  for (const bool isShopOpen : {true, false}) {
    _stage.PressBack();
    _stage.Wait(1);
    EXPECT_EQ(IsOpen(), isShopOpen);
  }
}

TEST_F(ShopScreenTest, ShowsTheBalancesOfItsTabs) {
  ShopView& view = Open();
  const auto textOf = [&](const ShopBalanceView& tab) { return _stage.TextOf(tab.BalanceText); };
  // The balance starts at 0 and reaches the amount in the wallet after a while, hence the wait
  // before the other checks.
  EXPECT_EQ(textOf(*view.CoinsTab), "0");
  view.OpenTab(ShopTab::Shards);
  _stage.Wait(2);
  EXPECT_EQ(textOf(*view.ShardsTab), "1,004");
  EXPECT_EQ(textOf(*view.ShardsTab->SpecialShardsBalance), "1,005");
  // These three tabs show coins. The type of the list is spelled out because pointers to different
  // tab classes would give no common type by themselves.
  for (const ShopBalanceView* each :
       std::initializer_list<ShopBalanceView*>{&*view.CoinsTab, &*view.OrbsTab, &*view.DripPackageTab}) {
    EXPECT_EQ(textOf(*each), "1,000");
  }
  EXPECT_EQ(textOf(*view.GemsTab), "1,001");
  EXPECT_EQ(textOf(*view.DiamondsTab), "1,002");
}

TEST_F(ShopScreenTest, CollectsTheDailyCoinsOfADripPackage) {
  _dripPackages->Owned = std::make_shared<OwnedDripPackage>();
  // Keeps the collecting under way, so that the test can try to disturb it.
  _work->Held = "collect";
  ShopView& view = Open();
  const DripPackageShopTab& tab = *view.DripPackageTab;
  EXPECT_EQ(_stage.TextOf(tab.DaysLeftText), "3 days");
  EXPECT_EQ(_stage.TextOf(tab.InitialAmountText), "1,000,000");
  EXPECT_FALSE(tab.RewardTimer->Owner().IsActive());

  // The second tap comes while the first collection runs and must not start another.
  for (int tap = 0; tap < 2; ++tap) tab.CollectButton->Click();
  EXPECT_EQ(std::ranges::count(_work->Started, "collect"), 1);
  EXPECT_FALSE(view.CloseButton->IsInteractable() || tab.ShopButton->IsInteractable());
  // Tries both ways out, the back key and the close button, and neither may close the shop before
  // the reward has arrived.
  _stage.PressBack();
  _sales->SaleCatalogUpdateStarted(FulfilledPromise());  // enables the close button
  _stage.Tap(view.CloseButton);
  _stage.Wait(1);
  ASSERT_TRUE(IsOpen());
  *_dripPackages->Owned = OwnedDripPackage{};
  // The package changes before the promise is fulfilled, so the shop has to read it afresh
  // afterwards. 47 hours are 1 whole day and 23 hours, which gives "1 day"; an initial amount of 0
  // leaves its text blank.
  _dripPackages->Owned->Ready = false;
  _dripPackages->Owned->Initial = 0;
  _dripPackages->Owned->Remaining = TimeSpan::FromHours(47);
  _dripPackages->Owned->NextReward = TimeSpan::FromHours(1);
  _work->Running->Dispatch();
  EXPECT_TRUE(tab.RewardCollectAnimation->IsActive());
  EXPECT_TRUE(_stage.Container().Get<effects::ICollectionAnimationModel>().HasActiveCollectionAnimation());
  // The tab takes over the new state of the package with the next frame.
  _stage.Step();
  EXPECT_FALSE(tab.CollectButton->IsInteractable());
  EXPECT_EQ(_stage.TextOf(tab.DaysLeftText), "1 day");
  EXPECT_EQ(tab.InitialAmountText->GetText(), "");
  EXPECT_TRUE(tab.RewardTimer->Owner().IsActive());

  _dripPackages->Owned->Ready = true;
  // A second reward, whose collection fails: it is reported, the callback restarts once, and the
  // shop can still be closed.
  _work->Failing = "collect";
  _stage.Step();
  tab.CollectButton->Click();
  ASSERT_THAT(Reports(), ElementsAre("ERROR_COLLECT_REWARD_FAILED"));
  _stage.Errors().Reports[0].Callback();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  Close();
}

TEST_F(ShopScreenTest, FetchesTheDailyCoinsOnceTheirCountdownHasEnded) {
  _dripPackages->Owned = std::make_shared<OwnedDripPackage>();
  _dripPackages->Owned->Ready = false;
  _dripPackages->Owned->NextReward = TimeSpan::FromSeconds(1);
  Open();
  // The counts add up over the rounds. The first fetch belongs to the loading; the second comes
  // once the countdown is below zero, and at -5 there is still no third, so a late reward isn't
  // fetched over and over.
  for (const auto& [secondsLeft, fetches] : {std::pair(1, 1), std::pair(-1, 2), std::pair(-5, 2)}) {
    _dripPackages->Owned->NextReward = TimeSpan::FromSeconds(secondsLeft);
    _stage.Wait(1);
    EXPECT_EQ(std::ranges::count(_work->Started, "drip package"), fetches) << secondsLeft;
  }
}

TEST_F(ShopScreenTest, SellsTheDripPackageThatItShows) {
  const JsonArray rewards{DripReward(false, 1), DripReward(true, 2)};
  _store->Drip = Product("shown", {DripPackage(rewards, "days", 7)});
  ShopView& view = Open({.ShopTabToOpen = ShopTab::DripPackage});
  // The store gets another package while the tab still shows the first one. The purchase has to be
  // the one whose price the player saw, not the latest in the store.
  _store->Drip = Product("dearer", {DripPackage(rewards, "days", 7)});
  _sales->SalesUpdated();
  view.DripPackageTab->PurchaseButton->Click();
  EXPECT_EQ(_stage.Container().Get<CoveringPaymentCommand>().Purchase->What, "shown");
}

TEST_F(ShopScreenTest, ShowsADripPackageThatArrivesWhileItIsOpen) {
  const GameObject& button = *Open().TabView->DripPackageTabButton;
  EXPECT_FALSE(button.IsActive());
  // No event goes with the new package, so the shop has to notice it by itself as time passes.
  _dripPackages->Owned = std::make_shared<OwnedDripPackage>();
  _stage.Wait(1);
  EXPECT_TRUE(button.IsActive());
}

// What the shop opens over itself.
class ShopPopupsTest : public ShopScreenTest {
 protected:
  ShopPopupsTest() {
    // The recorder goes to ShopPresenter alone. The rest of the stage keeps its view manager, so
    // the shop itself opens and closes as usual.
    _stage.Container().Instance(_opened).As<views::IQuellstarViewManager>().OnlyInto<ShopPresenter>();
  }

  std::vector<std::string> ComparedProducts() {
    std::vector<std::string> ids;
    for (const auto& each : Comparison()->CatalogProducts) ids.push_back(each.Product->ProductId);
    return ids;
  }
  std::shared_ptr<CatalogProductInformationData> Comparison() {
    // EXPECT rather than ASSERT, since ASSERT needs a function that returns void.
    EXPECT_TRUE(_opened->HasOpened(ViewDefinitions::CatalogProductInformationView));
    return _opened->PayloadAs<std::shared_ptr<CatalogProductInformationData>>();
  }

  const std::shared_ptr<views::RecordingViewManager> _opened = Make<views::RecordingViewManager>();
};

TEST_F(ShopPopupsTest, CompareTheProductsOfATab) {
  _banks->Available = true;
  // A bank of coins but none of gems: the first joins the comparison of the coin products, while
  // the gems are compared without one.
  _bankSales->Products["piggy_bank"] = Product("coin bank", {}, {{"product_type", "piggy_bank"}});
  ShopView& view = Open();

  ItemsOf(*view.CoinsTab)[1]->InformationButton->Click();
  EXPECT_THAT(ComparedProducts(), ElementsAre("a", "b", "coin bank"));
  EXPECT_EQ(Comparison()->SelectedProductId, "b");
  EXPECT_EQ(Comparison()->RewardType, api::shared::RewardType::Coins);
  // The shop notes in its payload which tab the comparison came from, so that it can return there.
  EXPECT_EQ(_payload->ShopTabToOpen, ShopTab::Coins);

  view.GemsTab->InformationButtonClicked(_store->Gems[0]);
  EXPECT_THAT(ComparedProducts(), ElementsAre("g")) << "there is no bank of gems";
  EXPECT_EQ(Comparison()->RewardType, api::shared::RewardType::Gems);
  EXPECT_EQ(_payload->ShopTabToOpen, ShopTab::Stellar);

  view.OrbsTab->InformationButtonClicked(_store->Others[ShopCurrency::Orbs][0]);
  EXPECT_THAT(ComparedProducts(), ElementsAre("o"));
  EXPECT_EQ(_payload->ShopTabToOpen, ShopTab::Orbs);

  view.CoinsTab->PiggyBankInformationButtonClicked();
  EXPECT_THAT(ComparedProducts(), ElementsAre("a", "b", "coin bank"));
  EXPECT_EQ(Comparison()->SelectedProductId, "coin bank");
  EXPECT_THAT(Reports(), IsEmpty());
  // There is no bank of gems to compare, so an error is reported.
  view.GemsTab->PiggyBankInformationButtonClicked();
  EXPECT_THAT(Reports(), ElementsAre("ERROR_GENERIC"));
}

TEST_F(ShopPopupsTest, PresentANewPerkOnce) {
  _perks->IsNew = true;
  Open();
  ASSERT_TRUE(_opened->HasOpened(ViewDefinitions::ShopPerkTransitionView));
  // Opening the view isn't enough; the perk stays new until the view runs the action in its
  // payload.
  EXPECT_TRUE(_perks->IsNew);
  _opened->PayloadAs<Action>()();
  EXPECT_FALSE(_perks->IsNew);
}

TEST_F(ShopScreenTest, LeavesNothingBehind) {
  _banks->Available = true;
  _dripPackages->Owned = std::make_shared<OwnedDripPackage>();
  _bankSales->Products["piggy_bank"] = Product("bank");
  // Adds up the listeners of the models' events, so that a subscription which outlives the shop
  // shows as a growing number.
  const auto countListeners = [&] {
    return _store->ErrorHappened.Count() + _sales->SalesUpdated.Count() + _sales->SaleCatalogUpdateStarted.Count() +
           _perks->ShopPerkUpdated.Count() + _dripPackages->DripPackageChanged.Count() +
           _wallets->DisplayBalanceChanged.Count() + _stage.Container().Get<app::ITimeManager>().TimeChanged.Count();
  };
  const auto pending = Make<Promise<>>();  // a reload of the store that never ends
  for (const char* held : {"", "catalogs"}) {
    SCOPED_TRACE(held);
    _work->Held = held;
    _work->Running = pending;
    std::vector<std::size_t> bytes, objects, listeners;
    // Reserved up front so that push_back allocates nothing while the memory is being measured.
    for (auto* each : {&bytes, &objects, &listeners}) each->reserve(50);
    for (int opening = 1; opening <= 50; ++opening) {
      ShopView& view = Open();
      // With the catalogs held the shop is closed while it loads, so the tabs are toured in the
      // other round.
      if (!*held) {
        for (const auto tab : {ShopTab::Shards, ShopTab::Orbs, ShopTab::DripPackage}) view.OpenTab(tab);
        _sales->SalesUpdated();
      }
      _stage.PressBack();
      _stage.Wait(1);
      ASSERT_FALSE(IsOpen());
      // Clear what the test has recorded, so that only the client's memory is measured.
      for (auto* each : {&_work->Started, &_client->Logged, &_notifications->Calls, &_stage.Orientation().Calls,
                         &_stage.Bundles().Loaded}) {
        // Swapping in an empty container frees the old one's storage, which clear() would keep and
        // so count.
        std::exchange(*each, {});
      }
      _payload.reset();
      _stage.Platform().Log->Clear();
      objects.push_back(_stage.Engine().GetScene().FindAll<Component>().size());
      listeners.push_back(countListeners());
      bytes.push_back(AllocatedBytes());
    }
    // Compares the 50th opening with the second, since the first may leave behind things that are
    // made once and kept.
    EXPECT_EQ(objects[49], objects[1]);
    EXPECT_EQ(listeners[49], listeners[1]);
    // Allows 1024 bytes over 48 openings: a leak of 21 bytes each, 1008 in all, would pass, while
    // 22 bytes each, 1056, would fail.
    EXPECT_LE(bytes[49], bytes[1] + 1024) << testing::PrintToString(bytes);
  }
}

}  // namespace
}  // namespace qs::shop
