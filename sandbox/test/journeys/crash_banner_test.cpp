#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using notifications::CrashGameWinNotification;

class CrashBannerJourney : public Journey {};

TEST_F(CrashBannerJourney, StaysInTheCrashGame) {
  StartToLobby();
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({50});
  Tap("PlaceBet");
  Tap("CashOut");
  auto& banners = _stage.Get<notifications::INotificationsModel>();
  _stage.WaitUntil([&] { return banners.AreNotificationsPending<CrashGameWinNotification>(); });
  Tap("Footer/Home");
  ReachLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Wait(2);
  EXPECT_THAT(_stage.Texts(), testing::Not(testing::Contains("You cashed out!")));
}

// It leads to the season, where the player cannot cash out.
TEST_F(CrashBannerJourney, OfAMilestoneRestsDuringABet) {
  StartToLobby();
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({50});
  Tap("PlaceBet");
  _stage.WaitUntil([this] { return CanTap("CashOut"); }, 30);
  _stage.Get<notifications::INotificationsModel>().Queue(Make<notifications::MilestoneNotification>());
  WaitForWords("You reached your next reward!");
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("MilestoneBanner/Panel/Open"));
  Tap("CashOut");
  Tap("MilestoneBanner/Panel/Open");
  _stage.WaitForView(*views::ViewDefinitions::SeasonViewMissionHub);
}

}  // namespace
}  // namespace qs::sandbox
