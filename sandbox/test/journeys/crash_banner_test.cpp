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

}  // namespace
}  // namespace qs::sandbox
