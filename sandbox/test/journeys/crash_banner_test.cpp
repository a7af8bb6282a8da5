/*
 * Checks when the banners of the crash game may appear and what they let the player do. The tests
 * fix the multiplier of the round, bet, and then leave the game, cover it with the shop or queue a
 * milestone. For a win, they wait until its notification is pending before they go on, since a
 * banner that was never due would prove nothing.
 */
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using notifications::CrashGameWinNotification;

class CrashBannerJourney : public Journey {
 protected:
  // The multiplier is set before the bet, so that it applies to the round of this bet. 50 keeps
  // the round going for the test's next steps, while 2 ends it soon.
  void BetOnRoundThatEndsAt(float multiplier) {
    StartToLobby();
    Tap("ExpandButton");
    Tap("CrashGameButton");
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({multiplier});
    Tap("PlaceBet");
  }
  void WaitUntilWinIsPending() {
    const auto& banners = _stage.Get<notifications::INotificationsModel>();
    _stage.WaitUntil([&] { return banners.AreNotificationsPending<CrashGameWinNotification>(); });
  }
  // Gives a banner two seconds to appear, as it need not come in the first frame.
  void ExpectNoBanner() {
    _stage.Wait(2);
    EXPECT_THAT(_stage.Texts(), testing::Not(testing::Contains("You cashed out!")));
  }
};

TEST_F(CrashBannerJourney, StaysInTheCrashGame) {
  BetOnRoundThatEndsAt(50);
  Tap("CashOut");
  WaitUntilWinIsPending();
  Tap("Footer/Home");
  ReachLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  ExpectNoBanner();
}

TEST_F(CrashBannerJourney, DoesNotComeAfterItsRound) {
  BetOnRoundThatEndsAt(2);
  Tap("CashOut");
  WaitUntilWinIsPending();
  Tap("BuyButtonSale");
  _stage.WaitForView(*views::ViewDefinitions::ShopView);
  // These words show that the round is over, so the shop closes too late for the banner.
  WaitForWords("Next flight in");
  Tap("ShopView/Close");
  ExpectNoBanner();
}

// It leads to the season, where the player cannot cash out.
TEST_F(CrashBannerJourney, OfAMilestoneRestsDuringABet) {
  BetOnRoundThatEndsAt(50);
  _stage.WaitUntil([this] { return CanTap("CashOut"); }, 30);
  _stage.Get<notifications::INotificationsModel>().Queue(Make<notifications::MilestoneNotification>());
  WaitForWords("You reached your next reward!");
  // The banner is visible by now, and its button must stay blocked until the player has cashed
  // out.
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("MilestoneBanner/Panel/Open"));
  Tap("CashOut");
  Tap("MilestoneBanner/Panel/Open");
  _stage.WaitForView(*views::ViewDefinitions::SeasonViewMissionHub);
}

}  // namespace
}  // namespace qs::sandbox
