/*
 * Buys or receives spins of a prize wheel and follows them to the reward, the second wheel and the
 * lobby. A push opens the shop or the spin itself, and the helpers then spin, claim, open the orb
 * and compare balances. Several tests disturb this path with a restart, the back key, a failed
 * payment or a clock that jumps, and expect that the player still gets to the spin.
 */
#include "client/core/app/restart_manager.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using effects::CollectionItemType;
using views::ViewDefinitions;

class ZarnelWheelJourney : public Journey {
 protected:
  // Set before the client starts, so payments in these tests succeed unless one is made to fail.
  ZarnelWheelJourney() { GetStore().Preset = PlayStore::Outcome::Buy; }

  void OpenShop() {
    AnnounceFile("pushes/crm_zarnel_wheel.json");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitForView(*ViewDefinitions::ZarnelWheelShop);
  }
  void SpinAndClaim() {
    Tap("ZW_SpinView/Content/Wheel/Spin");
    Tap("Panel/Claim");
  }
  void OpenOrb() {
    Tap("Choice/Open");
    Tap("Collecting/Collect");
  }
  void ExpectBalancesInTheLobby() {
    _stage.WaitUntil([this] { return IsInLobby(); }, 20);
    // Coins may still be moving when the lobby appears, so the comparison waits 3 seconds more.
    _stage.Wait(3);
    EXPECT_EQ(WrongBalances(), "");
  }
};

TEST_F(ZarnelWheelJourney, SellsASpinThatLeadsToASecondWheel) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenShop();
  Tap("ZW_ShopPopup/Content/Offer/Odds");
  EXPECT_TRUE(_stage.Shows("Uncommon Orb"));
  EXPECT_TRUE(_stage.Shows("Wildcard points"));
  Tap("ZarnelWheelOdds/Double/Close");
  EXPECT_EQ(_stage.TextOf("ZW_ShopPopup/Content/Offer/Buy"), "$4.99");
  Tap("ZW_ShopPopup/Content/Offer/Buy");
  Tap("ZW_ShopPopup/Bought/Panel/Ok");
  SpinAndClaim();
  OpenOrb();
  _stage.WaitForView(*ViewDefinitions::ZarnelWheelShop);
  // The shop is back with the second wheel, at $9.99 instead of $4.99. The test closes it without
  // buying, which is why one payment is counted below.
  EXPECT_EQ(_stage.TextOf("ZW_ShopPopup/Content/Offer/Buy"), "$9.99");
  Tap("ZW_ShopPopup/Content/Close");
  ExpectBalancesInTheLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 500'000 + 40'000);
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
}

TEST_F(ZarnelWheelJourney, PromisesNoWildcardPointsAfterTheCardsSeason) {
  StartToLobby();
  GetFeature<Collectables>().EndSeasonIn(0);
  _stage.Wait(1);
  OpenShop();
  Tap("ZW_ShopPopup/Content/Offer/Odds");
  // The orb shows that the odds are there, so the missing points are not just a list that has yet
  // to load.
  EXPECT_TRUE(_stage.Shows("Uncommon Orb"));
  EXPECT_FALSE(_stage.Shows("Wildcard points"));
}

TEST_F(ZarnelWheelJourney, GivesASpinAndPaysItOnce) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_zarnel_wheel_gift.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  SpinAndClaim();
  ExpectBalancesInTheLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 150'000);
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 1u);
  // The gift has been used, and a new start must not offer its spin again.
  SoftRestart();
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::ZarnelWheelSpinView));
}

TEST_F(ZarnelWheelJourney, LetsTheCoinsFlyToTheirCounterAlsoInAPortraitGame) {
  StartToLobby();
  OpenGameByTaps(8);
  _stage.WaitForView(*ViewDefinitions::Game);
  AnnounceFile("pushes/crm_zarnel_wheel_gift.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  Tap("ZW_SpinView/Content/Wheel/Spin");
  _stage.WaitUntil([this] { return CanTap("Panel/Claim"); });
  // Asked for while the prize can be claimed. The addresses are compared, as the coins have to fly
  // to this very counter of the top bar and not to another one of the same kind.
  const auto& target = *_stage.Get<effects::ICollectionAnimationModel>().GetTarget(CollectionItemType::Coins);
  EXPECT_EQ(&target.Owner(), &_stage.Find("TopBar/Bar/Coins/Amount"));
  Tap("Panel/Claim");
  _stage.WaitUntil([this] { return !_stage.IsOpen(*ViewDefinitions::ZarnelWheelSpinView); });
}

TEST_F(ZarnelWheelJourney, OffersAPaidSpinAtTheNextStart) {
  StartToLobby();
  OpenShop();
  Tap("ZW_ShopPopup/Content/Offer/Buy");
  // Paid but not spun: the restart comes before Ok is tapped.
  _stage.WaitUntil([this] { return CanTap("ZW_ShopPopup/Bought/Panel/Ok"); });
  _stage.Get<app::IRestartManager>().Restart();
  _stage.WaitForView(*ViewDefinitions::ZarnelWheelSpinView);
  SpinAndClaim();
  OpenOrb();
  Tap("ZW_ShopPopup/Content/Close");
  ExpectBalancesInTheLobby();
}

TEST_F(ZarnelWheelJourney, LeadsToItsSpinAlthoughThePlayerPressedTheBackKeyWhileItWasPaid) {
  StartToLobby();
  OpenShop();
  DelayAnswers("POST /payments", 3);
  Tap("ZW_ShopPopup/Content/Offer/Buy");
  // Ten rounds of half a second make 5 seconds, longer than the delay of 3, so the back key is
  // pressed both before and after the payment's answer.
  for (int i = 0; i < 10; ++i) {
    _stage.Wait(0.5f);
    _stage.PressBack();
  }
  Tap("ZW_ShopPopup/Bought/Panel/Ok");
  SpinAndClaim();
}

TEST_F(ZarnelWheelJourney, ResumesAPurchaseAndLeadsToItsSpin) {
  StartToLobby();
  OpenShop();
  FailOnce("POST /payments");
  Tap("ZW_ShopPopup/Content/Offer/Buy");
  Tap("Popup_Error/_button");
  Tap("PaymentResumptionRequired/Panel/Continue");
  Tap("ZW_PaymentResumptionPopup/Panel/Ok");
  SpinAndClaim();
  OpenOrb();
  Tap("ZW_ShopPopup/Content/Close");
  ExpectBalancesInTheLobby();
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 1u);
}

// The player left before his spin.
TEST_F(ZarnelWheelJourney, LeadsToTheSecondWheelAlsoDaysAfterThePurchase) {
  GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "9202"},
                                              {"item_type", "bonus_unlock"},
                                              {"internal_name", "wheel_gold"},
                                              {"active", true},
                                              {"expiration_type", "never"}});
  // Moves the clock before the start, so the client first sees the item at the later time.
  _stage.Clock().Advance(TimeSpan::FromHours(49));
  Start();
  Tap("Panel/Claim");  // the orb of the week
  OpenOrb();
  SpinAndClaim();
  OpenOrb();
  _stage.Wait(10);
  EXPECT_FALSE(_stage.Shows("This wheel is gone. There will be another one."));
}

TEST_F(ZarnelWheelJourney, LeadsToTheSecondWheelAlsoIfTheOfferEndsBeforeTheSpin) {
  StartToLobby();
  OpenShop();
  Tap("ZW_ShopPopup/Content/Offer/Buy");
  Tap("ZW_ShopPopup/Bought/Panel/Ok");
  // The spin has to be on screen before the clock jumps, or the offer would end at an earlier step
  // than the one tested.
  _stage.WaitUntil([&] { return CanTap("ZW_SpinView/Content/Wheel/Spin"); });
  _stage.Clock().Advance(TimeSpan::FromDays(2));
  SpinAndClaim();
  OpenOrb();
  _stage.WaitForView(*ViewDefinitions::ZarnelWheelShop);
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Shows("This wheel is gone. There will be another one."));
}

}  // namespace
}  // namespace qs::sandbox
