/*
 * Runs the simulated client through its loading screen and checks which steps run, in what order,
 * at which percentage of the bar, and what monitoring and the backend receive. A WatchedStage
 * records the steps of a run, while the tests hold, fail or replace single steps by name, let the
 * stage advance and then read the screen. Step names are matched as strings against the slots of
 * LoadingOrder, so a renamed or moved slot shows up here as a changed name, count or percentage.
 */
#include "client/core/app/application_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/preloader/test/watched_stage.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::preloader {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

// The steps as reported to monitoring, such as "StartApplication Success".
Lines Funnel(const WatchedStage& stage) {
  Lines lines;
  for (const auto& each : stage.Monitoring->Events) {
    if (each.Name != "LoadingFunnel") continue;
    const Json values(each.Payload);
    // A missing field becomes an empty string, so an incomplete event still yields a line instead
    // of being dropped.
    lines.push_back(values["lf_source"].Or("") + " " + values["lf_status"].Or(""));
  }
  return lines;
}

TEST(Loading, ReachesTheLobbyWithWhatIsBuilt) {
  for (const char* isDebugBuild : {"false", "true"}) {
    app::ClientStage stage;
    stage.Config["debugConsoleEnabled"] = isDebugBuild;
    stage.StartToLobby();
    stage.Wait(5);
    EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::ApplicationPreloader));
    EXPECT_TRUE(stage.Get<app::IApplicationModel>().IsAppInitialized());
    EXPECT_EQ(stage.Get<app::IUIStateModel>().Location(), app::UIState::Lobby);
    EXPECT_EQ(stage.PushServer().Clients().size(), 1u);
    // Exactly one request per route is expected, so a step that ran twice or a needless retry
    // would fail here. The event log only has to be non-empty, since it may be sent more than
    // once.
    for (const char* each : {"POST /api/install", "POST /api/init", "POST /api/gdpr/status", "POST /api/device"}) {
      EXPECT_EQ(stage.Backend().Sent(each).size(), 1u) << each;
    }
    EXPECT_FALSE(stage.Backend().Sent("POST /api/events/log").empty());
    EXPECT_EQ(stage.Backend().Unexpected(), "");
  }
}

TEST(Loading, WalksTheSlotsInTheirOrderAndMovesTheBar) {
  WatchedStage stage;
  stage.StartToLobby();
  Lines marks;  // the first step at each percentage of the bar
  std::string last;
  for (const std::string& each : stage.Steps) {
    // Leaving these two out keeps the marks independent of the moment at which they start. Loading
    // does not stop at a failed DialADealModel, as the last test of this suite shows.
    if (each == "DialADealModel" || each == "PaymentReceiptModel") continue;
    // The exchange stores this step's percentage and returns the one before it, so only a change
    // makes a mark: steps at 1%, 1% and 2% give marks for the first and the third.
    if (std::exchange(last, stage.PercentAt[each]) != stage.PercentAt[each]) marks.push_back(last + " " + each);
  }
  // The lobby downloads fill the range from 10% to 95%, so a quarter is 21.25 points and half of
  // that puts the bar at 20.6%, shown as 20%. There is no 6% because the IdfaStatus slots do not
  // run on this platform.
  EXPECT_THAT(marks, ElementsAre("1% AnalyticsEventService", "2% DeviceInfoService", "3% ProcessPlayerNoticesCommand",
                                 "4% CheckGdprStatusCommand", "5% AssetSourceAuthenticationManager",
                                 "7% AppChargeDeepLinkValidator", "8% SlotGameService", "10% DownloadLobbyAssets",
                                 "20% PiggyBankAssetsModel",  // a fetch reports half of its quarter of the range
                                 "95% FeatureSkinsModel", "96% LoadGameTileGroupsConfigurationCommand",
                                 "98% LobbyTilesProvider"));
  for (const LoadingSlots* table : LoadingOrder::OfAllFeatures().Tables()) {
    const LoadingOrder& order = LoadingOrder::OfAllFeatures();
    // Tables are told apart by address, so order has to be the very object whose tables are
    // walked. One start runs the AssetDownloads slots twice.
    const int runs = table == &order.AssetDownloads ? 2 : table == &order.IdfaStatus ? 0 : 1;
    for (const auto& each : table->Slots()) EXPECT_EQ(stage.Runs(std::string(each.Name)), runs) << each.Name;
  }
  EXPECT_THAT(Funnel(stage),
              IsSupersetOf({"Application Preloader Success", "StartApplication Success", "DownloadLocaleAssets Success",
                            "InitializeJackpots Success", "LoadLobbyAssets Success", "DownloadSeasonAssets Success"}));
}

TEST(Loading, AsksForTrackingOnlyOnIos) {
  WatchedStage stage;
  const auto consent = stage.Hold("CheckGdprStatusCommand");
  stage.Start();
  stage.WaitForStep("CheckGdprStatusCommand");
  // The platform changes while the consent step is still held, so the choice to run IdfaModel has
  // to be made after that step. The extra step moves its successor from 5% to 6%.
  stage.Platform().Device->Facts.Platform = RuntimePlatform::IPhone;
  consent.TrySetResult();
  stage.WaitForLobby();
  EXPECT_EQ(stage.PercentAt["IdfaModel"], "5%");
  EXPECT_EQ(stage.PercentAt["AssetSourceAuthenticationManager"], "6%");
}

TEST(Loading, SharesTheBarAmongTheLobbysDownloads) {
  WatchedStage stage;
  const CompletionSource<> end;
  std::vector<ProgressSink> sinks;
  for (const auto& each : LoadingOrder::OfAllFeatures().LobbyDownloads.Slots()) {
    // Each replacement keeps its sink and returns a task that stays open until end is set, so the
    // test alone decides how far each download has come.
    stage.Instead[std::string(each.Name)] = [&](Container&, ProgressSink progress) {
      sinks.push_back(progress);
      return end.GetTask();
    };
  }
  stage.Start();
  stage.WaitUntil([&] { return sinks.size() == 4; });
  // Three full quarters of the range give 10 + 3 * 21.25 = 73.75, shown as 73%.
  for (const int each : {1, 2, 3}) sinks[each](1);
  EXPECT_EQ(stage.Percent(), "73%");
  // A report above 1 counts as a complete share, so the bar stops at the end of the range, 95%.
  sinks[0](9);
  EXPECT_EQ(stage.Percent(), "95%");
  EXPECT_EQ(stage.Runs("TutorialModel"), 0);
  end.TrySetResult();
  stage.WaitForLobby();
  sinks[0](0);  // reports progress to a destroyed screen
}

TEST(Loading, ChangesItsTipOnceTheTextsAreThere) {
  WatchedStage stage;
  const auto texts = stage.Hold("LocalisationAssetsModel");
  // Holding this later step keeps the loading screen open, so that screen stays valid for the rest
  // of the test.
  const auto notices = stage.Hold("ProcessPlayerNoticesCommand");
  stage.Start();
  stage.WaitForStep("LocalisationAssetsModel");
  stage.Wait(4);
  PreloaderView& screen = *stage.Shown<PreloaderView>();
  EXPECT_FALSE(stage.Shows("..."));
  EXPECT_FALSE(screen.PreloaderViewAnimator->GetBool("IsLocalisationLoaded"));

  stage.Platform().Random->Integers = {9, 0};
  texts.TrySetResult();
  EXPECT_TRUE(screen.PreloaderViewAnimator->GetBool("IsLocalisationLoaded"));
  // The tip changes about 3 seconds after the texts arrive: the first is still there at 2.9
  // seconds and the next one at 3.1.
  stage.Wait(2.9f);
  EXPECT_EQ(stage.TextOf(screen.PreloaderMessage), "Good luck!");
  stage.Wait(0.2f);
  EXPECT_EQ(stage.TextOf(screen.PreloaderMessage), "Shuffling the reels...");

  // The percentage is cut off, not rounded, so 99.99% does not yet read as 100%.
  screen.UpdateProgress(0.9999f);
  EXPECT_EQ(stage.Percent(), "99%");
}

TEST(Loading, StopsAtAFailedStepWithOnePopupThatRestarts) {
  const struct {
    const char *Step, *Words, *Tracked;
  } cases[] = {
      {"LocalisationAssetsModel", "content could not be loaded", "DownloadLocaleAssets"},
      {"CheckGdprStatusCommand", "could not start", "Application Preloader"},
      {"JackpotsManager", "could not start", "InitializeJackpots"},
      {"DownloadCelebrationAssets", "content could not be loaded", "LoadLobbyAssets"},
      {"TutorialModel", "could not start", "LoadLobbyAssets"},
  };
  for (const auto& [step, words, tracked] : cases) {
    SCOPED_TRACE(step);
    WatchedStage stage;
    // The failure is set before the start, so the step fails as soon as it runs. The hold covers a
    // single run, which is why the restart below gets through to the lobby.
    stage.Hold(step).TrySetException(Failure("broken"));
    stage.Start();
    stage.WaitForStep(step);
    stage.Wait(1);
    // FeatureSkinsModel comes after all the steps in the table, so no run of it means that loading
    // stopped at the failure.
    EXPECT_EQ(stage.Runs("FeatureSkinsModel"), 0);
    EXPECT_THAT(Funnel(stage), Contains(std::string(tracked) + " Failure"));
    EXPECT_THAT(Funnel(stage), Contains("Application Preloader Failure"));
    EXPECT_THAT(Funnel(stage), Not(Contains("Application Preloader Success")));
    EXPECT_EQ(stage.Monitoring->Exceptions.size(), 1u);
    stage.DismissError(words);
    stage.WaitForLobby();
    EXPECT_EQ(stage.Restarts(), 1);
  }
}

TEST(Loading, GoesOnWithoutWhatItDoesNotWaitFor) {
  WatchedStage stage;
  // This hold is never completed, so reaching the lobby proves that loading does not wait for
  // StoreModel.
  const auto store = stage.Hold("StoreModel");
  stage.Hold("JackpotTickersProvider").TrySetException(Failure("no tickers"));
  // The lambda is no coroutine, so it throws from the call itself and not through a returned task.
  // The loader has to cope with both kinds of failure.
  stage.Instead["DialADealModel"] = [](Container&, ProgressSink) -> Task<> { throw Exception("no bundle"); };
  stage.StartToLobby();
  EXPECT_EQ(stage.Runs("DialADealModel"), 2);
  EXPECT_EQ(stage.Runs("PaymentReceiptModel"), 1);
  EXPECT_TRUE(stage.Monitoring->Exceptions.empty());
}

}  // namespace
}  // namespace qs::preloader
