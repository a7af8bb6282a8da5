/*
 * Plays the wheel's shop through a sale, an expired offer, a failed purchase, the odds popup and a
 * failed fetch. The tests end purchases and requests by hand through the fixture's store and
 * backend, so each one decides what happens while they are still running. Errors and events are
 * removed when they are taken, so a check sees what has come since the last one.
 */
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/zarnel/wheel/test/zarnel_wheel_fixture.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class ZarnelWheelShopTest : public ZarnelWheelFixture {
 protected:
  void PassTime(double seconds) {
    // Sets the clock forward, then raises TimeChanged so that its listeners look at the new time.
    // PassTime(0) raises it without moving the clock.
    _clocks->Clock.Resync(_clocks->Clock.Now() + TimeSpan::FromSeconds(seconds));
    _clocks->TimeChanged(0);
  }
  bool IsShopOpen() {
    _stage.Wait(1);
    return IsOpen(ViewDefinitions::ZarnelWheelShop);
  }
};

TEST_F(ZarnelWheelShopTest, SellsASpin) {
  auto& shop = OpenShop();
  EXPECT_EQ(_stage.TextOf(shop.BannerInfoText), "Spin for gold");
  EXPECT_FALSE(shop.LoadingContainer->IsActive());
  _stage.Tap(shop.PurchaseButton);
  EXPECT_EQ(_store->Sold, "buy gold");
  EXPECT_TRUE(IsLoading());
  // Set before the success is reported, so that whatever reacts to it already finds the spin among
  // the held items.
  _near->Held = {"gold"};
  _store->Purchase->OnSuccess(
      std::make_shared<const store::TransactionResult>(store::TransactionResult{.ProductId = "buy gold"}));
  EXPECT_FALSE(IsLoading());
  // Two hours lie past the end of the offer, which the next test reaches after 59 + 1 minutes. A
  // paid spin must neither expire nor be lost by pressing back.
  PassTime(2 * 60 * 60);
  _stage.PressBack();
  EXPECT_TRUE(IsShopOpen()) << "the spin is paid for";
  EXPECT_THAT(TakeErrors(), IsEmpty());

  _stage.Tap(shop.PurchaseCompletePopup->ProceedButton);
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ZarnelWheelSpinView); });
  _stage.Step(2);
  EXPECT_THAT(TakeEvents(),
              ElementsAre("feature_view_opened zarnel_wheel_view  at ", "zarnel_wheel_shop_shown 7 gold at Lobby",
                          "feature_payment_made buy gold zarnel_wheel at ", "zarnel_wheel_spin_shown 7 gold at Lobby"));
}

TEST_F(ZarnelWheelShopTest, EndsWithTheOffer) {
  auto& shop = OpenShop();
  PassTime(59 * 60);
  EXPECT_THAT(TakeErrors(), IsEmpty());
  _stage.Tap(shop.PurchaseButton);
  PassTime(60);
  EXPECT_THAT(TakeErrors(), IsEmpty()) << "a purchase is running";
  // The cancel leaves the shop open although the hour is over. The next time change closes it,
  // together with the odds popup on top.
  _store->Purchase->OnCancel();
  EXPECT_FALSE(IsLoading());
  EXPECT_TRUE(IsShopOpen());
  _stage.Tap(shop.OddsInfoButton);
  PassTime(0);
  EXPECT_FALSE(shop.IsRewardsOddsInfoPopupOpen());
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_ZARNEL_WHEEL_EXPIRED"));
  EXPECT_FALSE(IsShopOpen());
}

TEST_F(ZarnelWheelShopTest, ClosesAfterAFailedPurchaseOnceThePushChannelIsOpen) {
  auto& shop = OpenShop();
  _stage.Tap(shop.PurchaseButton);
  // Must precede the failure: while the channel is down, the shop stays open and loading until the
  // subscription is reported.
  _near->IsConnected = false;
  _store->Purchase->OnFail(errors::PaymentError::PaymentFailed());
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_FAILED"));
  EXPECT_TRUE(IsShopOpen());
  EXPECT_TRUE(shop.LoadingContainer->IsActive());
  _near->OnConnectedAndSubscribed(true);
  EXPECT_FALSE(IsShopOpen());
}

TEST_F(ZarnelWheelShopTest, ShowsTheOddsOverTheWheel) {
  auto& shop = OpenShop("gold", true);
  TakeEvents();
  _stage.Tap(shop.OddsInfoButton);
  EXPECT_TRUE(shop.IsRewardsOddsInfoPopupOpen());
  // The first press closes just the popup, the second one the shop.
  _stage.PressBack();
  EXPECT_FALSE(shop.IsRewardsOddsInfoPopupOpen());
  EXPECT_TRUE(IsShopOpen());
  _stage.PressBack();
  EXPECT_FALSE(IsShopOpen());
  EXPECT_THAT(TakeEvents(),
              ElementsAre("tutorial_displayed   at super_zarnel_wheel", "tutorial_closed   at super_zarnel_wheel",
                          "zarnel_wheel_shop_closed 7 gold at Lobby"));
}

TEST_F(ZarnelWheelShopTest, ClosesIfTheWheelsCannotBeFetched) {
  Open("gold");
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ZarnelWheelShop); });
  EXPECT_FALSE(_stage.CanTap(Current<ZarnelWheelShopView>().PurchaseButton)) << "the shop may still close";
  _backend->Fail();
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_GENERIC"));
  EXPECT_FALSE(IsShopOpen());
}

}  // namespace
}  // namespace qs::zarnel
