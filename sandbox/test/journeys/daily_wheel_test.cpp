/*
 * Plays visits to the daily wheel and compares what the client shows with what the backend has
 * paid. The helpers of the fixture make a free spin due, start the client, spin, and decline or
 * buy what is offered. Their order matters: a wait is ended or started on the backend first, and
 * the client learns of it at its start or when it returns from the background. The expected
 * balances build on 2,500,000 coins and 1,200 diamonds, with 40 diamonds spent for each respin.
 * Store outcomes are preset before the tap that buys.
 */
#include "sandbox/backend/daily_wheel.h"

#include <algorithm>

#include "base/thread_pool.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

constexpr const char* kSpin = "DailySupremeSpinWheelSubview/_spinButton";
constexpr const char* kSkip = "DailySupremeSpinWheelSubview/_skipButton";
constexpr const char* kDecline = "DailySupremeSpinWheelPurchaseSubView/_continueButton";
constexpr const char* kBuySupremeSpin = "DailySupremeSpinWheelPurchaseSubView/_purchaseButton";
constexpr const char* kCollectCoins = "DailySpin_RewardsPopup/_collectButton";
constexpr const char* kCollect = "POST /bonuses/collect";

class DailyWheelJourney : public Journey {
 protected:
  // With a free spin, and no orbs for this visit.
  void StartToWheel() {
    GetFeature<Bonuses>().Offer("daily_bonus", {{"visits", 3}});
    // The spin has to be due before the client starts, since the popup is expected to open without
    // a tap.
    GetFeature<DailyWheel>().EndWait();
    Start();
    _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  }

  void SpinAndSkip() {
    Tap(kSpin);
    Tap(kSkip);
  }
  // Instead of collecting his coins, since he has too few diamonds for another spin.
  void SpinAndGoToTheShop() {
    // Of 1,200 diamonds 10 remain, which is less than the 40 that a respin costs.
    EXPECT_TRUE(GetPlayer().Spend("diamonds", 1190));
    StartToWheel();
    SpinAndSkip();
    Tap(kDecline);
    Tap("DailySpin_RewardsPopup/_notEnoughButton");
    Tap("DailySpin_RewardsPopup/_tooltipButton");
  }
  // The counter begins at what the player had been shown, and adds what he has won.
  void CollectCoins(const std::string& before, const std::string& after) {
    // This reads the text anew at each call, so it serves both for the value before the tap and
    // for the wait after it.
    const auto shown = [&] { return _stage.TextOf("DailySpin_RewardsPopup/Coins/Bar/Amount"); };
    _stage.WaitUntil([&] { return CanTap(kCollectCoins); }, 60);
    // The starting value must be read before the tap, because the tap sets the counter going.
    EXPECT_EQ(shown(), before);
    Tap(kCollectCoins);
    _stage.WaitUntil([&] { return shown() == after; });
  }
  bool IsAtWheel() { return _stage.IsOpen(*ViewDefinitions::DailySupremeSpinPopup); }
  void Leave() {
    Tap("DailySpin_View/Close");
    _stage.WaitUntil([&] { return !IsAtWheel(); });
  }

  // Buys a respin. While the supreme wheel is on offer for it, the next free spin falls due.
  void WaitAtTheOfferOfARespin() {
    GetStore().Preset = PlayStore::Outcome::Buy;
    StartToWheel();
    SpinAndSkip();
    Tap(kDecline);
    // Both bonuses get a wait of 30 before the respin is bought. The pause of 30 at the end
    // therefore outlasts them, and the free spin falls due while the offer is still open.
    for (const char* each : {"spin_wheel_bonus", "daily_bonus"}) GetFeature<Bonuses>().StartWait(each, 30);
    Tap("DailySpin_RewardsPopup/_unlockButton");
    ConfirmDiamonds();
    Tap(kSkip);
    _stage.WaitUntil([&] { return CanTap(kBuySupremeSpin); }, 20);
    _stage.Wait(30);
  }

  // What a wheel shows under the pointer.
  std::string DailyPrize() { return PrizeOn("Daily"); }
  std::string SupremePrize() { return PrizeOn("Supreme"); }

  void ConfirmDiamonds() {
    _stage.WaitForView(*ViewDefinitions::DiamondTradeConfirmationPopup);
    Tap("DiamondsConfirmationPopup/_confirmButton");
  }

  void DismissTheError() {
    WaitForWords("This bonus could not be shown.");
    Tap("ErrorView/_button");
    _stage.WaitUntil([&] { return !IsAtWheel(); });
  }

  void ExpectBalances(std::int64_t coins, std::int64_t diamonds) {
    _stage.Wait(2);
    EXPECT_EQ(GetPlayer().Balance("coins"), coins);
    EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
    // The diamonds are checked twice: what the player has, and what the client's wallet displays.
    EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().DisplayBalance().Value(), diamonds);
    ExpectBackendsBalance();
  }

 private:
  // Finds the segment whose amount stands highest on the disc, as the pointer is at the top, and
  // returns the last text in it. Y grows upwards here, so the maximum is the topmost. A segment
  // without texts gives an empty string.
  std::string PrizeOn(const std::string& wheel) {
    const auto amount = [&](const auto& segment) -> auto& { return _stage.Find({*segment, "Amount"}); };
    const auto height = [&](const auto& segment) { return amount(segment).Rect().Position().Y; };
    const auto& segments = _stage.Find("DailySupremeSpinWheelSubview/" + wheel + "/Disc").Children();
    const auto& highest = *std::ranges::max_element(segments, {}, height);
    const auto texts = highest->template GetAllInChildren<Text>();
    return texts.empty() ? "" : texts.back()->GetText();
  }
};

TEST_F(DailyWheelJourney, CostsNothingIfAnotherPhoneHasHadTheFreeSpin) {
  StartToWheel();
  // The wait begins only after the wheel has opened, so the client still offers a spin that the
  // backend no longer grants.
  for (const char* each : {"spin_wheel_bonus", "daily_bonus"}) GetFeature<Bonuses>().StartWait(each, 1000);
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  Tap(kSpin);
  WaitForWords("could not be shown");
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
}

// He has not collected the coins of his earlier visit. They must not keep him at the wheel.
TEST_F(DailyWheelJourney, CanBeLeftIfAnotherPhoneTakesItsFreeSpinMeanwhile) {
  SpinAndGoToTheShop();
  Tap("ShopView/Close");
  Leave();
  GetFeature<DailyWheel>().EndWait();
  StayInBackground(1);  // brings the news
  // The wheel may have opened by itself on the return. Both cases are accepted, and the widget is
  // tapped only if it is closed.
  if (!IsAtWheel()) Tap("DailySupremeSpinWidgetView/_button");
  _stage.WaitUntil([&] { return CanTap(kSpin); });
  for (const char* each : {"spin_wheel_bonus", "daily_bonus"}) GetFeature<Bonuses>().StartWait(each, 1000);
  StayInBackground(1);
  EXPECT_FALSE(CanTap(kSpin));
  Leave();
}

TEST_F(DailyWheelJourney, OpensByItselfAndPaysTheBackendsPrizeOnce) {
  StartToWheel();
  // The wheel cannot be closed while its free spin is unused.
  EXPECT_FALSE(CanTap("DailySpin_View/Close"));
  Tap(kSpin);
  // Nobody taps skip here, so this path covers a wheel that turns to its end by itself.
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "200K");
  WaitForWords("200,000");
  Tap(kCollectCoins);
  Leave();
  _stage.Wait(5);
  EXPECT_FALSE(IsAtWheel());
  ExpectBalances(2'700'000, 1200);
  EXPECT_EQ(CountRequests(kCollect), 1u);
}

TEST_F(DailyWheelJourney, MultipliesThePrizeOnTheSupremeWheel) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToWheel();
  SpinAndSkip();
  Tap(kBuySupremeSpin);
  Tap(kSpin);
  // The first prize of 200,000 is doubled to 400,000, and the total rises from 2,500,000 to
  // 2,900,000. The plain prize is not paid on top of that.
  WaitForWords("400,000");
  EXPECT_EQ(SupremePrize(), "x2");
  CollectCoins("2,500,000", "2,900,000");
  Leave();
  ExpectBalances(2'900'000, 1200);
}

// He pays in cash, after he has spun again.
TEST_F(DailyWheelJourney, MultipliesThePrizeForWhichTheSupremeSpinWasBought) {
  GetStore().Preset = PlayStore::Outcome::Pending;
  StartToWheel();
  SpinAndSkip();
  Tap(kBuySupremeSpin);
  Tap(kDecline);
  Tap("DailySpin_RewardsPopup/_unlockButton");
  ConfirmDiamonds();
  Tap(kSkip);
  Tap(kDecline);
  Tap(kCollectCoins);
  // The payment completes only after the prizes of both spins have been collected, so the client
  // has to match it to the earlier one.
  GetStore().ReceivePendingPayments();
  _stage.Wait(1);
  Leave();
  Tap("PaymentResumptionRequired/Panel/Continue");
  Tap("PaymentResumptionAlreadyComplete/CloseButton");
  _stage.Wait(3);
  // The factor 3 belongs to the first prize: 600,000 + 250,000 makes 3,350,000. Had it gone to the
  // respin, the sum would be 200,000 + 750,000, which is 100,000 more.
  ExpectBalances(2'500'000 + 3 * 200'000 + 250'000, 1160);
}

// The second tap comes while the phone asks whether to pay.
TEST_F(DailyWheelJourney, AsksOnceToPayAfterADoubleTap) {
  StartToWheel();
  SpinAndSkip();
  // The place is taken before the first tap, so that the second can hit the same point whatever
  // has become of the button by then.
  const Vector2 price = FindPlace(kBuySupremeSpin);
  _stage.TapAt(price);
  _stage.WaitUntil([this] { return GetStore().IsAsked(); });
  _stage.Engine().Pause(true);
  TapWithinAFrame(price);
  GetStore().Decide(PlayStore::Outcome::Cancel);
  _stage.Engine().Pause(false);
  // Work on other threads has to finish first. Otherwise a second question to the player could
  // come after the check and go unnoticed.
  ThreadPool::WaitUntilIdle();
  _stage.Wait(5);
  EXPECT_FALSE(GetStore().IsAsked());
}

TEST_F(DailyWheelJourney, SpinsAgainForDiamonds) {
  StartToWheel();
  SpinAndSkip();
  Tap(kDecline);
  Tap("DailySpin_RewardsPopup/_unlockButton");  // which also collects the coins
  ConfirmDiamonds();
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "250K");
  // The coins of the first spin are already in the starting value, 2,500,000 + 200,000, because
  // buying the respin collected them.
  CollectCoins("2,700,000", "2,950,000");
  Tap("DailySpin_View/_unlockButton");
  ConfirmDiamonds();
  Tap(kSkip);
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "1000K");
  CollectCoins("2,950,000", "3,950,000");
  Leave();
  // Two respins at 40 diamonds each leave 1,120 of 1,200.
  ExpectBalances(2'500'000 + 200'000 + 250'000 + 1'000'000, 1120);
}

TEST_F(DailyWheelJourney, TellsTheOddsOfTheSupremeWheelAlsoInALaterVisit) {
  StartToWheel();
  SpinAndSkip();
  Tap(kDecline);
  Tap(kCollectCoins);
  Leave();
  Tap("BonusAndWheel/DailyWheel");
  Tap("DailySpin_View/_unlockButton");
  ConfirmDiamonds();
  Tap(kSkip);
  _stage.WaitUntil([&] { return CanTap(kBuySupremeSpin); }, 20);
  Tap("DailySpin_View/_infoButton");
  Tap("DailySpin_InfoPopup/_nextButton");
  WaitForWords("%");
}

TEST_F(DailyWheelJourney, PaysOrbsForComingBack) {
  // StartToWheel would offer a visit without orbs, so the steps are made here without it.
  GetFeature<DailyWheel>().EndWait();
  Start();
  SpinAndSkip();
  Tap(kDecline);
  Tap(kCollectCoins);
  WaitForWords("Common Orb");
  EXPECT_EQ(_stage.TextOf("DailySupremeSpinReturnBonusSubview/_spinCountText"), "3");
  Tap("DailySpin_BonusRewardsPopup/_collectButton");
  Tap("Choice/Open");
  WaitForWords("15,000");
  Tap("Collecting/Collect");
  Leave();
  ExpectBalances(2'500'000 + 200'000 + 15'000, 1200);
}

// The backend has paid the respin before the coins of the orb.
TEST_F(DailyWheelJourney, CountsTheOrbsBeforeTheRespinThatWaitsForThem) {
  GetFeature<DailyWheel>().EndWait();
  Start();
  SpinAndSkip();
  Tap(kDecline);
  Tap("DailySpin_RewardsPopup/_unlockButton");
  ConfirmDiamonds();
  Tap("DailySpin_BonusRewardsPopup/_collectButton");
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  Tap(kDecline);
  // The counter starts at 2,500,000 + 200,000 + 15,000. It must already hold the orb's coins but
  // not yet the respin's 250,000, although the backend has paid both.
  CollectCoins("2,715,000", "2,965,000");
  Leave();
  ExpectBalances(2'500'000 + 200'000 + 15'000 + 250'000, 1160);
}

TEST_F(DailyWheelJourney, DoesNotCountItsPrizeWithCoinsThatStillFly) {
  GetFeature<Rewards>().RemoveAll();
  // This is the only reward left to claim, so the coins in flight are exactly 250,000.
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"id", 1}, {"type", "coins"}, {"value", 250'000}});
  GetFeature<Bonuses>().Offer("daily_bonus", {{"visits", 3}});
  Start();
  _stage.WaitUntil([this] { return CanTap("UncollectedPersistenceRewards/Panel/Claim"); }, 60);
  GetFeature<DailyWheel>().EndWait();
  StayInBackground(1);  // brings the news
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  Tap("DailySupremeSpinWidgetView/_button");
  SpinAndSkip();
  Tap(kDecline);
  // The start already includes the claimed 250,000, and only the 200,000 of the spin are added.
  // Counting the flying coins with the prize would give another start or end.
  CollectCoins("2,750,000", "2,950,000");
}

TEST_F(DailyWheelJourney, CountsItsPrizeIfThePlayerGoesToBuyDiamondsInstead) {
  SpinAndGoToTheShop();
  Tap("Currencies/Coins/Face");
  // The coins were never collected by their button, yet the shop must show them: 2,500,000 +
  // 200,000.
  WaitForWords("2,700,000");
  Tap("ShopView/Close");
  Leave();
  ExpectBalances(2'700'000, 10);
}

TEST_F(DailyWheelJourney, CanBeSkippedAtOnce) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToWheel();
  SpinAndSkip();
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "200K");
  Tap("DailySpin_RewardsPopup/_unlockButton");
  ConfirmDiamonds();
  Tap(kSkip);  // it has no target yet
  Tap(kBuySupremeSpin);
  EXPECT_EQ(DailyPrize(), "250K");
  SpinAndSkip();
  EXPECT_EQ(SupremePrize(), "x3");
  // The prize of 250,000 is tripled, so the counter rises by 750,000 from 2,700,000.
  CollectCoins("2,700,000", "3,450,000");
  Leave();
  ExpectBalances(2'500'000 + 200'000 + 3 * 250'000, 1160);
}

TEST_F(DailyWheelJourney, KeepsTheOfferOfTheSupremeWheelWhenThePlayerReturnsFromThePayment) {
  GetStore().Preset = PlayStore::Outcome::Cancel;
  StartToWheel();
  SpinAndSkip();
  _stage.WaitUntil([&] { return CanTap(kBuySupremeSpin); }, 20);
  StayInBackground(1);
  _stage.Wait(2);
  Tap(kBuySupremeSpin);
  // The cancelled payment must bring the button back, which shows that the offer has survived both
  // the background and the store.
  _stage.WaitUntil([&] { return CanTap(kBuySupremeSpin); });
  EXPECT_FALSE(_stage.Find("DailySupremeSpinWheelSubview/_cooldownPeriod").IsActive());
  Tap(kDecline);
  _stage.WaitUntil([&] { return CanTap(kCollectCoins); });
}

TEST_F(DailyWheelJourney, KeepsTheOfferOfTheSupremeWheelWhenTheNextFreeSpinIsDue) {
  WaitAtTheOfferOfARespin();
  // The helper has set the store to Buy for the respin, so the outcome can be changed only after
  // it.
  GetStore().Preset = PlayStore::Outcome::Cancel;
  Tap(kBuySupremeSpin);
  _stage.WaitUntil([&] { return CanTap(kBuySupremeSpin); });
  EXPECT_FALSE(CanTap("DailySpin_View/Close")) << "the coins are still to be collected";
  EXPECT_FALSE(CanTap(kSpin));
  Tap(kDecline);
  Tap(kCollectCoins);
  _stage.WaitUntil([&] { return !IsAtWheel(); });  // it closes by itself, since the next spin is free
  ExpectBalances(2'500'000 + 200'000 + 250'000, 1160);
}

TEST_F(DailyWheelJourney, SpinsTheSupremeWheelThatWasBoughtWhenTheNextFreeSpinIsDue) {
  WaitAtTheOfferOfARespin();
  Tap(kBuySupremeSpin);
  const std::int64_t coins = 2'500'000 + 200'000 + 3 * 250'000;
  // The backend pays the tripled prize with the purchase, before the supreme wheel has been spun.
  // The balance thus tells when the purchase has gone through.
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == coins; });
  _stage.Wait(0.5f);
  // Both wheels use the same spin button. If it could be tapped at this moment, the tap might take
  // the free spin that is due instead of the one that was bought.
  EXPECT_FALSE(CanTap(kSpin)) << "too early";
  SpinAndSkip();
  Tap(kCollectCoins);
  _stage.WaitUntil([&] { return !IsAtWheel(); });
  ExpectBalances(coins, 1160);
}

TEST_F(DailyWheelJourney, GivesEachFreeSpinThatFallsDueDuringAVisit) {
  StartToWheel();
  // Two spins are taken and a third is left waiting. They pay 200,000 and 250,000, and the
  // diamonds stay at 1,200 because neither was a respin.
  for (int spin = 0; spin < 2; ++spin) {
    SpinAndSkip();
    Tap(kDecline);
    Tap(kCollectCoins);
    _stage.Wait(2);
    GetFeature<DailyWheel>().EndWait();
    StayInBackground(1);  // brings the news
  }
  EXPECT_TRUE(CanTap(kSpin));
  ExpectBalances(2'500'000 + 200'000 + 250'000, 1200);
}

TEST_F(DailyWheelJourney, LetsThePlayerTryAgainAfterAFailure) {
  StartToWheel();
  // Only one request fails, so the spin after the error popup can succeed.
  FailOnce(kCollect);
  Tap(kSpin);
  DismissTheError();
  Tap("DailySupremeSpinWidgetView/_button");
  SpinAndSkip();
  Tap(kDecline);
  Tap(kCollectCoins);
  Leave();
  ExpectBalances(2'700'000, 1200);
}

// The second spin would cost diamonds.
TEST_F(DailyWheelJourney, TakesTheFreeSpinOnceIfItsResponseIsLost) {
  StartToWheel();
  bool isLosing = true;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // The request is served before the fault is set, so the backend has done its work and only the
    // answer is lost. Dropping it first would test a spin that never happened.
    ScriptedAnswer answer = serve();
    if (isLosing && request.Path.find("/bonuses/") != std::string::npos) answer.Fault = Mishap::Drop;
    return answer;
  });
  for (int attempt = 0; attempt < 2; ++attempt) {
    if (attempt > 0) Tap("DailySupremeSpinWidgetView/_button");
    Tap(kSpin);
    DismissTheError();
  }
  isLosing = false;
  _stage.Wait(60);
  ExpectBalances(2'700'000, 1200);
  // Both attempts together may send one request to collect. A second could be taken for another
  // spin.
  EXPECT_EQ(CountRequests(kCollect), 1u);
  EXPECT_TRUE(_stage.Get<daily_spin::IDailySupremeSpinModel>().IsInCooldownPeriod());
}

}  // namespace
}  // namespace qs::sandbox
