/*
 * Checks the loading screen in a whole client while the test decides when asset bundles arrive.
 * Loading starts through the real command, with a callback that counts completions. The held
 * bundle requests are then completed, failed or left pending over a restart. Progress, error text
 * and the count show whether the screen finished, gave up or was abandoned.
 */
#include "client/features/collectables/entry/test/entry_fixture.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_view.h"
#include "client/features/collectables/open_collectables_command.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;

class LoadingScreenTest : public EntryFixture {
 protected:
  CollectablesLoadingScreenView& Load() {
    // Drops requests left by an earlier load, so that waiting for bundles and taking the last one
    // refer to the load started here.
    _viewAssets->General.clear();
    _viewAssets->Trophies.clear();
    _stage.Container().Resolve<IOpenCollectablesCommand>()->Execute([this] { ++_timesLoaded; });
    return Reach<CollectablesLoadingScreenView>(ViewDefinitions::CollectablesLoading);
  }
  void WaitForBundles() {
    // A request can be completed only once it has been made, so tests wait for both kinds first.
    _stage.WaitUntil([this] { return !_viewAssets->General.empty() && !_viewAssets->Trophies.empty(); });
  }

  int _timesLoaded = 0;
};

TEST_F(LoadingScreenTest, ShowsAPictureAndTheProgress) {
  const auto pictures = GrowData<CollectablesLoadingScreenProvider>();
  // With several pictures on offer, the single child found below shows that the screen picks one.
  ASSERT_GT(pictures->LoadingScreens.size(), 1u);
  _stage.Assets->Content["LoadingScreenProvider"] = pictures;
  _stage.StartWithCards();
  auto& panel = *Load().LoadingPanel;
  EXPECT_EQ(panel.LoadingScreenContainer->Children().size(), 1u);
  WaitForBundles();
  _stage.Step();
  // Both bundles are still pending at 50%. Each adds 25 points: trophies bring 75%, and the
  // general bundle 100%.
  EXPECT_EQ(panel.ProgressText->GetText(), "50%");
  _viewAssets->Trophies.back().TrySetResult();
  _stage.Step();
  EXPECT_EQ(panel.ProgressText->GetText(), "75%");
  EXPECT_EQ(panel.Bar->Progress(), 0.75f);
  // The back button must not close the screen while loading goes on.
  _stage.PressBack();
  _stage.Step(3);
  EXPECT_TRUE(IsOpen(ViewDefinitions::CollectablesLoading));
  EXPECT_EQ(_timesLoaded, 0);
  _viewAssets->General.back().TrySetResult();
  // No frame is stepped after the last bundle, so the final progress and the callback must both
  // come at once.
  EXPECT_EQ(panel.ProgressText->GetText(), "100%");
  EXPECT_EQ(_timesLoaded, 1);
}

TEST_F(LoadingScreenTest, RestartsTheClientAfterAFailure) {
  const ScriptedAnswer lost{.Fault = Mishap::Drop};
  const auto failBundle = [this] {
    WaitForBundles();
    _viewAssets->General.back().TrySetException(std::make_exception_ptr(Exception("no bundle")));
  };
  // Backend failures are scripted before loading starts. A bundle can fail only after it has been
  // requested, so that case acts in the second function.
  const struct {
    const char* What;
    std::function<void()> Fail;
    std::function<void()> FailLater;
  } cases[] = {
      {"no cards", [&] { _stage.Backend().Answer(CollectablesStage::kCards, {.Status = 400}); }, [] {}},
      {"no trophies", [&] { _stage.Backend().Answer(kUpdates, {.Body = "{}"}); }, [] {}},
      {"no templates", [] {}, failBundle},
  };
  _stage.StartWithCards();
  int restarts = 0;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    each.Fail();
    Load();
    each.FailLater();
    _stage.WaitUntil([this] { return _stage.Shows("ERROR_COLLECTABLES_LOAD_FAILED"); });
    EXPECT_EQ(_timesLoaded, 0);
    // Good answers are restored before the tap, because the tap restarts the client and it then
    // loads from the backend again.
    _stage.Backend().Answer(CollectablesStage::kCards, kSeason);
    _stage.Backend().Answer(kUpdates, {.Body = R"({"user": {"currencies": []}})"});
    _stage.Tap("Popup_Error", "_button");
    // The stage's count runs on over the cases: 1 after the first, 2 after the second and 3 after
    // the third.
    _stage.WaitUntil([&] { return _stage.Restarts() == restarts + 1; });
    ++restarts;
    _stage.WaitForLobby();
    _stage.Wait(1);
  }
}

TEST_F(LoadingScreenTest, IgnoresWhatEndsAfterASoftRestart) {
  _stage.StartWithCards();
  // Once with both bundles succeeding and once with the general one failing. After the restart
  // neither outcome may reach the callback or show an error.
  for (const bool fails : {false, true}) {
    Load();
    WaitForBundles();
    _stage.Restart();
    // The results come after the restart, while the screen that asked for them belongs to the old
    // run.
    _viewAssets->Trophies.back().TrySetResult();
    if (fails) {
      _viewAssets->General.back().TrySetException(std::make_exception_ptr(Exception("no bundle")));
    } else {
      _viewAssets->General.back().TrySetResult();
    }
    _stage.WaitForLobby();
    _stage.Wait(1);
    EXPECT_EQ(_timesLoaded, 0);
    EXPECT_FALSE(_stage.Shows("ERROR_"));
  }
}

}  // namespace
}  // namespace qs::collectables
