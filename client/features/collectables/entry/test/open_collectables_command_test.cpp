/*
 * Tests the open command by itself, with a recording view manager in place of real screens. A test
 * runs the command, calls the completion callback found in the loading screen's payload, and lets
 * time pass. What was opened or closed is then compared with the state of the season. A fake
 * restart manager stands in for a restart during the pause.
 */
#include <gtest/gtest.h>

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/entry/impl/open_collectables_command.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_payload.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/testing/stage.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;

// One object plays both services that the command injects, so a test can change the season and
// read the screens in one place.
struct SeasonAndScreens final : views::RecordingViewManager, ICollectablesSeasonEndModel {
  bool SeasonEnded() const override { return HasEnded; }
  collections::IBindableProperty<bool>& IsAssetsAvailableAndCanShowSeasonEndPopUp() override { return CanShow; }
  void SetSeasonEndPopUpSeen() override {}
  void CheckSeasonEnd() override {}
  // Appends rather than assigns, so closing twice would give "PopupsPopups" and fail the
  // comparison.
  void CloseCurrentViewOnLayer(const std::string& layer) override { Closed += layer; }

  std::string Closed;  // the layer whose view was closed
  bool HasEnded = false;
  collections::MutableBindableProperty<bool> CanShow{false};
};

class OpenCollectablesCommandTest : public testing::Test {
 protected:
  static constexpr const char* kLocation = "Lobby";

  OpenCollectablesCommandTest() {
    _stage.Container().Instance(_screens).As<views::IQuellstarViewManager, ICollectablesSeasonEndModel>();
    _stage.Container().Instance(_restarts).As<app::IRestartManager, app::IRestartNotifier>();
  }

  void Execute(bool shouldShowLoadingScreen) {
    // The caller's screen closes, and the command with it.
    _stage.Container().Create<OpenCollectablesCommand>()->Execute(shouldShowLoadingScreen, kLocation);
  }
  // Needs the loading screen to be the view opened last, since the payload is read as its type.
  void FinishLoading() { _screens->PayloadAs<CollectablesLoadingScreenPayload>().CollectablesLoadingComplete(); }
  bool IsHomeOpen() { return _screens->HasOpened(ViewDefinitions::CollectablesHome); }

  Stage _stage;
  const std::shared_ptr<SeasonAndScreens> _screens = Make<SeasonAndScreens>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
};

TEST_F(OpenCollectablesCommandTest, OpensTheHomeSoonAfterTheLoadingScreen) {
  Execute(true);
  ASSERT_TRUE(_screens->HasOpened(ViewDefinitions::CollectablesLoading));
  EXPECT_TRUE(_screens->Options.ClosePopups);
  FinishLoading();
  // The pause is 500 ms: at 0.4 s the home must still be closed, and at 0.6 s it must be open.
  _stage.Wait(0.4f);
  EXPECT_FALSE(IsHomeOpen());
  _stage.Wait(0.2f);
  ASSERT_TRUE(IsHomeOpen());
  const auto home = _screens->PayloadAs<CollectablesHomeViewModel>();
  // Both arguments have to survive the loading screen and the pause unchanged.
  EXPECT_TRUE(home.ShouldShowLoadingScreen);
  EXPECT_EQ(home.SourceLocation, kLocation);
  EXPECT_EQ(_screens->Closed, "");
}

TEST_F(OpenCollectablesCommandTest, OpensTheHomeAtOnceWithoutTheLoadingScreen) {
  Execute(false);
  EXPECT_TRUE(IsHomeOpen());
  EXPECT_FALSE(_screens->PayloadAs<CollectablesHomeViewModel>().ShouldShowLoadingScreen);
}

TEST_F(OpenCollectablesCommandTest, LeavesWhenTheSeasonHasEnded) {
  _screens->HasEnded = true;
  // The season has ended before the command runs, so both routes must stop without opening a view.
  for (const bool isLoadingScreenShown : {true, false}) {
    Execute(isLoadingScreenShown);
    EXPECT_EQ(_screens->Opened, nullptr);
    // The exchange empties the record, so the second round and the part after the loop start
    // afresh. "Popups" is the id of the home's layer.
    EXPECT_EQ(std::exchange(_screens->Closed, ""), "Popups");
  }
  _screens->HasEnded = false;
  Execute(true);
  FinishLoading();
  // The first check has passed by now and the pause is running. The check made just before the
  // home opens must notice the change.
  _screens->HasEnded = true;
  _stage.Wait(1);
  EXPECT_FALSE(IsHomeOpen());
  EXPECT_EQ(_screens->Closed, "Popups");
}

TEST_F(OpenCollectablesCommandTest, OpensNothingAfterASoftRestart) {
  Execute(true);
  FinishLoading();
  // Restarts during the pause. The waits use the command's cancellation token, so the coroutine
  // must end before it reaches the home.
  _restarts->Restart();
  _stage.Wait(1);
  EXPECT_FALSE(IsHomeOpen());
}

}  // namespace
}  // namespace qs::collectables
