/*
 * Opens the reload, recovery and maintenance popups directly and checks their texts, their buttons
 * and whether they can be closed. The first two are opened through the view manager of a client
 * that has reached the lobby. The maintenance view needs no client and stands on a bare Stage,
 * where its timer text is set by hand.
 */
#include "client/core/app/restart_manager.h"
#include "client/features/preloader/test/watched_stage.h"
#include "client/features/preloader/ui/generic_reload_popup_view.h"
#include "client/features/preloader/ui/maintenance_mode_view.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

namespace qs::preloader {
namespace {

TEST(ReloadPopup, ShowsTheLatestErrorAndDoesWhatItsFeatureWants) {
  WatchedStage stage;
  stage.StartToLobby();
  int retries = 0;
  const std::pair<const char*, Action> cases[] = {
      {"id-1", [&] { ++retries; }}, {"id-2", nullptr}, {"", stage.Get<app::IRestartManager>().RestartAction()}};
  for (const auto& [uid, action] : cases) {
    // The configuration is a static object that outlives the popup, so each pass has to write its
    // own Uid before opening. The text check then shows that nothing is kept from the pass before.
    popups::GenericReloadPopupConfigurations::CollectablesTrophiesDataConfiguration.Uid = uid;
    views::QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(stage.Get<views::IQuellstarViewManager>(),
                                                                              action);
    stage.WaitForView(*ViewDefinitions::CollectablesTrophiesReloadPopup);
    const auto& popup = *stage.Shown<GenericReloadPopupView>();
    EXPECT_EQ(stage.TextOf(popup.TitleText), "No trophies yet");
    EXPECT_EQ(stage.TextOf(popup.UidText), uid);
    stage.Tap(popup.ReloadButton);
    stage.Wait(1);
    EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::CollectablesTrophiesReloadPopup));
  }
  // Three taps lead to one retry and one restart, so the popup with a null action does nothing but
  // close.
  EXPECT_EQ(retries, 1);
  EXPECT_EQ(stage.Restarts(), 1);
}

TEST(RecoveryPopup, CannotBeClosedByThePlayer) {
  WatchedStage stage;
  stage.StartToLobby();
  stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::GameRecoveryPopup);
  stage.WaitForView(*ViewDefinitions::GameRecoveryPopup);
  stage.PressBack();
  stage.Wait(1);
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::GameRecoveryPopup));
}

TEST(MaintenancePopup, CountsInItsTwoLargestUnits) {
  // Smaller units are cut off: 95,400 seconds are 1 day, 2 hours and 30 minutes, and the minutes
  // are dropped. A second unit of zero stays visible, as in "1d 0h", and 45.9 seconds count as 45.
  const std::pair<double, const char*> cases[] = {{95'400, "1d 2h"}, {86'400, "1d 0h"}, {5400, "1h 30m"}, {65, "1m 5s"},
                                                  {45.9, "45s"},     {0, "0s"},         {-2, ""}};
  Stage stage;
  auto& popup = stage.Open<MaintenaceModeView>(Growth::Minimal);
  for (const auto& [seconds, text] : cases) {
    popup.UpdateTimer(TimeSpan::FromSeconds(seconds));
    EXPECT_EQ(stage.TextOf(popup.TimerText), text);
  }
}

}  // namespace
}  // namespace qs::preloader
