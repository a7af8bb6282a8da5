/*
 * Runs the shop popup against a fixture with fake banks, stamp card, store and loading steps. A
 * test prepares these first, then opens the shop and reads its item views or what the fakes
 * recorded. Tests that open the shop repeatedly close the popup layer and mostly step a few frames
 * in between. Moving the client's time has no effect on the items until the clock reports the
 * change.
 */
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/piggybank/shop/test/piggy_shop_fixture.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/testing/log_lines.h"

namespace qs::piggybank {
namespace {

using errors::PaymentError;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST_F(PiggyShopTest, ShowsTheBanksOnceTheyAreLoaded) {
  // Holding the last of the four steps keeps the shop loading, with the earlier ones already
  // recorded.
  _loading->Held = "stamps";
  _stage.Container().Resolve<IOpenPiggyBankCommand>()->Execute("lobby");
  _stage.WaitUntil([&] { return _loading->Running != nullptr; });
  auto& view = dynamic_cast<PiggyBankShopPopupView&>(*_stage.Layers().GetView(*ViewDefinitions::PiggyBankShopPopup));
  // The back key must not close the shop while it is loading.
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  EXPECT_FALSE(view.MainPanel->IsActive());
  EXPECT_THAT(_loading->Steps, ElementsAre("catalogs", "banks", "products", "stamps"));

  // Lets the held step finish; the panels are swapped within the next two frames.
  _loading->Running->Dispatch();
  _stage.Step(2);
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  EXPECT_TRUE(view.MainPanel->IsActive());
  auto& coins = *Find<CoinPiggyBankShopPopupItemView>(view);
  EXPECT_EQ(coins.PriceLabel->GetText(), "£ for piggy_bank");
  EXPECT_TRUE(coins.ItemAnimator->GetBool("isFull"));
  EXPECT_FALSE(coins.ItemAnimator->GetBool("Reset"));
  EXPECT_EQ(coins.DisplayContainer->ChildCount(), 1);
  EXPECT_TRUE(Find<StellarPointsPiggyBankShopPopupItemView>(view));
  EXPECT_FALSE(Find<ZarnelPiggyBankShopPopupItemView>(view));  // the player has none
  EXPECT_TRUE(Find<BundlePiggyBankShopPopupItemView>(view));
  EXPECT_TRUE(_stage.States().Active.contains(app::UIState::PiggyBankPopup));

  _stage.PressBack();
  EXPECT_FALSE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
  EXPECT_FALSE(_stage.States().Active.contains(app::UIState::PiggyBankPopup));
  // The location given to the command ends up in the log, and closing the shop logs the stop.
  EXPECT_THAT(_client->Logged, ElementsAre("QS_PiggyBankShop_V2", "shown from lobby", "stop"));
}

TEST_F(PiggyShopTest, SellsNothingThatIsAboutToEnd) {
  _banks->Add(ContributionType::Zarnel, {});
  auto& view = Open();
  auto& gems = *Find<StellarPointsPiggyBankShopPopupItemView>(view);
  auto& zarnel = *Find<ZarnelPiggyBankShopPopupItemView>(view);
  const auto wait = [&](int secondsLeft) {
    // Places the present the given number of seconds before the season's end; a negative number
    // puts it after the end.
    _client->Now = _client->SeasonEnd.Value() - TimeSpan::FromSeconds(secondsLeft);
    _clock->TimeChanged(0);
  };
  const struct {
    int SecondsLeft;
    bool IsSold;
  } cases[] = {{120, true}, {119, false}, {0, false}, {-5, false}};
  // The limit is two minutes: 120 seconds left still sells and 119 does not. Coins stay on sale
  // throughout, as they do not end with the season.
  for (const auto& [secondsLeft, isSold] : cases) {
    wait(secondsLeft);
    EXPECT_EQ(gems.PurchaseButton->Interactable, isSold) << secondsLeft;
    EXPECT_EQ(zarnel.PurchaseButton->Interactable, isSold) << secondsLeft;
    EXPECT_EQ(Find<BundlePiggyBankShopPopupItemView>(view)->PurchaseButton->Interactable, isSold) << secondsLeft;
    EXPECT_TRUE(Find<CoinPiggyBankShopPopupItemView>(view)->PurchaseButton->Interactable) << secondsLeft;
  }
  // Read at five seconds past the end and compared with the label at exactly zero, so the time
  // left must not count below zero.
  const std::string afterTheEnd = zarnel.RemainingTime->Label->GetText();
  wait(0);
  EXPECT_EQ(zarnel.RemainingTime->Label->GetText(), afterTheEnd);
  EXPECT_TRUE(gems.TimerPanel->IsActive());
}

TEST_F(PiggyShopTest, KeepsGemsThatDoNotEndWithTheSeason) {
  _banks->Banks.clear();
  _banks->Add(ContributionType::Gems, {});
  // The season ends at this very moment, which would take the gems off sale if they depended on
  // it.
  _client->SeasonEnd.Set(_client->Now);
  auto& gems = *Find<StellarPointsPiggyBankShopPopupItemView>(Open());
  _clock->TimeChanged(0);
  EXPECT_FALSE(gems.TimerPanel->IsActive());
  EXPECT_TRUE(gems.PurchaseButton->Interactable);
}

TEST_F(PiggyShopTest, CannotSellWhatTheStoreLacks) {
  const LogLines warnings{LogLevel::Warn};
  _store->Prices.erase("piggy_bank_gems");
  auto& view = Open();
  // A tick of the clock must not enable the button again, nor log the missing product a second
  // time.
  _clock->TimeChanged(0);
  EXPECT_FALSE(Find<StellarPointsPiggyBankShopPopupItemView>(view)->PurchaseButton->Interactable);
  EXPECT_TRUE(Find<CoinPiggyBankShopPopupItemView>(view)->PurchaseButton->Interactable);
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("Missing store product for StellarPoints")));
}

TEST_F(PiggyShopTest, DressesTheZarnelPiggies) {
  _banks->Add(ContributionType::Zarnel, {});
  const auto costumes = [](const PiggyBankShopPopupView& view) {
    std::vector<std::string> names;
    for (const auto* each : view.ItemContainer->GetAllInChildren<ZarnelPiggyBankCostumeContainer>()) {
      names.push_back(each->CostumeContainer->Child(0).Name());
    }
    return names;
  };
  // Two displays can wear a costume here, and without one from the banks both fall back to the
  // default.
  EXPECT_THAT(costumes(Open()), ElementsAre("_defaultCostumeTemplate", "_defaultCostumeTemplate"));
  // The shop is closed and opened again, so the new costume is seen on freshly made displays.
  _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  _banks->Costume = Make<GameObject>("Crown");
  EXPECT_THAT(costumes(Open()), ElementsAre("Crown", "Crown"));
}

TEST_F(PiggyShopTest, AnimatesAnUpgradeAndAFullCardOnce) {
  _banks->IsUpgraded = _card->IsCollected = true;
  _card->Stamps = StampCard::Places;
  // Opens the shop, adds up the frames in which Reset is set, and closes it again. As the flag
  // adds 0 or 1 each frame, a reset lasting two frames would give 2.
  const auto countResets = [this] {
    const auto& coins = *Find<CoinPiggyBankShopPopupItemView>(Open(0));
    int resets = 0;
    for (int frame = 0; frame < 20; ++frame) {
      resets += coins.ItemAnimator->GetBool("Reset");
      _stage.Step();
    }
    _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    _stage.Step(3);
    return resets;
  };
  EXPECT_EQ(countResets(), 1);
  // The second visit finds nothing to animate, because the first has cleared the marks of the
  // upgrade and of the collected stamp.
  EXPECT_EQ(countResets(), 0);
  EXPECT_FALSE(_banks->IsUpgraded);
  EXPECT_FALSE(_card->IsCollected);
}

TEST_F(PiggyShopTest, ReturnsAfterThePurchaseThatFillsTheCard) {
  const struct {
    int Stamps;
    // With one stamp the purchase stands alone; with two it fills the card, and the shop is to
    // open again afterwards.
    const char* Purchase;
  } cases[] = {{1, "piggy_bank"}, {2, "piggy_bank, then the shop again"}};
  for (const auto& each : cases) {
    _card->Stamps = each.Stamps;
    // Cleared in each round, so the check sees only the purchase made in this one.
    _store->Purchases.clear();
    _stage.Tap(Find<CoinPiggyBankShopPopupItemView>(Open())->PurchaseButton);
    EXPECT_THAT(_store->Purchases, ElementsAre(each.Purchase));
    _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    _stage.Step(3);
  }
  _stage.Tap(Find<BundlePiggyBankShopPopupItemView>(Open())->PurchaseButton);
  EXPECT_THAT(_store->Purchases.back(), HasSubstr("bundle"));
}

TEST_F(PiggyShopTest, RestartsTheClientIfItCannotLoad) {
  // The store's refusal is wrapped in a general exception below, so the shop has to look at the
  // inner cause to report disabled payments instead of a failed catalogue.
  const auto refused =
      std::make_exception_ptr(payments::AppStoreError("refused", payments::ErrorType::PaymentNotAllowed));
  const struct {
    const char* Step;
    std::exception_ptr Failure;
    errors::Error Reported;
  } cases[] = {
      {"catalogs", std::make_exception_ptr(Exception("offline")), PaymentError::LoadCatalog()},
      {"catalogs", std::make_exception_ptr(Exception("store", refused)), PaymentError::PaymentDisabled()},
      {"banks", std::make_exception_ptr(Exception("offline")), PaymentError::LoadCatalog()},
      {"products", std::make_exception_ptr(Exception("offline")), PaymentError::LoadCatalog()},
      {"stamps", std::make_exception_ptr(Exception("offline")), PaymentError::LoadCatalog()},
      {"no banks", nullptr, PaymentError::LoadCatalog()},
  };
  auto& reports = _stage.Errors().Reports;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Step);
    _loading->Failing = each.Step;
    _loading->Failure = each.Failure;
    // A null failure means that loading succeeds but the player has no types of bank. Nothing in
    // the loop puts the types back, so this case has to stay last.
    if (!each.Failure) _banks->Types.clear();
    reports.clear();
    Open();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].Reported.IsEqual(each.Reported));
    // The count grows from case to case, so it is compared with its value just before the
    // callback.
    const int restarts = _stage.Restarts().Restarts;
    // Reporting the error restarts nothing by itself; the restart comes with the callback handed
    // to the reporter.
    reports[0].Callback();
    EXPECT_EQ(_stage.Restarts().Restarts, restarts + 1);
    _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    _stage.Step(3);
  }
}

TEST_F(PiggyShopTest, GivesWayToAnUnfinishedPurchase) {
  const struct {
    bool AtFirst, OnceOpen;
  } cases[] = {{true, true}, {true, false}, {false, true}};  // a purchase can end or appear during the transition
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _loading->Steps.clear();
    _store->HasUnfinishedPurchase = each.AtFirst;
    _store->HasOneLater = each.OnceOpen;
    // Set beforehand, so that finding it false below proves that the shop has cleared it.
    _store->SetResumptionAttempted(true);
    _stage.Container().Resolve<IOpenPiggyBankCommand>()->Execute();
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
    EXPECT_FALSE(_store->ResumptionAttempted());
    // A purchase that is there at first stops the shop before any loading; one that appears later
    // is noticed only after loading has begun.
    EXPECT_EQ(_loading->Steps.empty(), each.AtFirst);
  }
}

TEST_F(PiggyShopTest, ShowsNothingMoreOnceItIsClosed) {
  // Keeps the banks step pending, so the shop can be closed in the middle of loading.
  _loading->Held = "banks";
  auto& view = Open();
  _stage.Tap(view.CloseButton);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
  // The failure arrives after the view has closed and must not reach the player as an error, which
  // would also offer a restart.
  _loading->Running->ReportFail(_loading->Failure);
  _stage.Step(2);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

}  // namespace
}  // namespace qs::piggybank
