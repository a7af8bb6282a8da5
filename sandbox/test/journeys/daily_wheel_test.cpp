#include "sandbox/backend/daily_wheel.h"

#include <algorithm>

#include "client/features/daily_spin/wheel/ui/spin_wheel_segments.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "sandbox/backend/bonuses.h"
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
    GetFeature<DailyWheel>().EndWait();
    Start();
    _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  }

  bool IsAtWheel() { return _stage.IsOpen(*ViewDefinitions::DailySupremeSpinPopup); }
  void Leave() {
    Tap("DailySpin_View/Close");
    _stage.WaitUntil([&] { return !IsAtWheel(); });
  }

  // The segments under the pointer.
  std::string DailyPrize() {
    const auto& segment = Highest<daily_spin::DailySpinWheelSegment>();
    return (segment.JackpotHighlight->IsActive() ? segment.JackpotAmount : segment.Amount)->GetText();
  }
  std::string SupremePrize() { return Highest<daily_spin::SupremeSpinWheelMultiplierSegment>().Amount->GetText(); }

  void ConfirmDiamonds() {
    _stage.WaitForView(*ViewDefinitions::DiamondTradeConfirmationPopup);
    Tap("DiamondsConfirmationPopup/_confirmButton");
  }

  void ExpectBalances(std::int64_t coins, std::int64_t diamonds) {
    _stage.Wait(2);
    EXPECT_EQ(GetPlayer().Balance("coins"), coins);
    EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
    EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().DisplayBalance().Value(), diamonds);
    ExpectBackendsBalance();
  }

 private:
  template <class Segment>
  const Segment& Highest() {
    const auto height = [](const Segment* each) { return each->Amount->Rect().Position().Y; };
    return **std::ranges::max_element(_stage.Engine().GetScene().FindAll<Segment>(), {}, height);
  }
};

TEST_F(DailyWheelJourney, OpensByItselfAndPaysTheBackendsPrizeOnce) {
  StartToWheel();
  EXPECT_FALSE(CanTap("DailySpin_View/Close"));
  Tap(kSpin);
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
  Tap(kSpin);
  Tap(kBuySupremeSpin);
  Tap(kSpin);
  WaitForWords("400,000");
  EXPECT_EQ(SupremePrize(), "x2");
  Tap(kCollectCoins);
  Leave();
  ExpectBalances(2'900'000, 1200);
}

TEST_F(DailyWheelJourney, SpinsAgainForDiamonds) {
  StartToWheel();
  Tap(kSpin);
  Tap(kDecline);
  Tap("DailySpin_RewardsPopup/_unlockButton");  // which also collects the coins
  ConfirmDiamonds();
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "250K");
  Tap(kCollectCoins);
  Tap("DailySpin_View/_unlockButton");
  ConfirmDiamonds();
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "1000K");
  Tap(kCollectCoins);
  Leave();
  ExpectBalances(2'500'000 + 200'000 + 250'000 + 1'000'000, 1120);
}

TEST_F(DailyWheelJourney, PaysOrbsForComingBack) {
  GetFeature<DailyWheel>().EndWait();
  Start();
  Tap(kSpin);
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

TEST_F(DailyWheelJourney, CanBeSkippedAtOnce) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToWheel();
  Tap(kSpin);
  Tap(kSkip);
  Tap(kDecline);
  EXPECT_EQ(DailyPrize(), "200K");
  Tap("DailySpin_RewardsPopup/_unlockButton");
  ConfirmDiamonds();
  Tap(kSkip);  // it has no target yet
  Tap(kBuySupremeSpin);
  EXPECT_EQ(DailyPrize(), "250K");
  Tap(kSpin);
  Tap(kSkip);
  Tap(kCollectCoins);
  EXPECT_EQ(SupremePrize(), "x3");
  Leave();
  ExpectBalances(2'500'000 + 200'000 + 3 * 250'000, 1160);
}

TEST_F(DailyWheelJourney, LetsThePlayerTryAgainAfterAFailure) {
  StartToWheel();
  FailOnce(kCollect);
  Tap(kSpin);
  WaitForWords("This bonus is not valid any more.");
  Tap("ErrorView/_button");
  _stage.WaitUntil([&] { return !IsAtWheel(); });
  Tap("DailySupremeSpinWidgetView/_button");
  Tap(kSpin);
  Tap(kDecline);
  Tap(kCollectCoins);
  Leave();
  ExpectBalances(2'700'000, 1200);
}

}  // namespace
}  // namespace qs::sandbox
