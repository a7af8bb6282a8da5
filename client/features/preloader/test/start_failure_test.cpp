/*
 * Checks what the client does when it cannot start: lack of storage, a failed or refused init
 * request, maintenance, an outdated version or a blocked account. Most tests put a faulty answer
 * in InitFault, start the client and work the popup that appears. They then count restarts,
 * install requests and reported exceptions. InitFault stays in force for later runs, so a test has
 * to clear it before the restart that should reach the lobby.
 */
#include "client/features/preloader/test/watched_stage.h"
#include "client/features/preloader/ui/force_update_view.h"
#include "client/features/preloader/ui/maintenance_mode_view.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_online_services.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::preloader {
namespace {

using testing::ElementsAre;

ScriptedAnswer Refusal(const char* code, const char* message = "No") {
  // A refusal carries its code and message in the headers and has no body. An outdated version, by
  // contrast, is announced in the body of the answer below, with no error status set.
  return {.Status = 403, .Headers = {{"ov_error_code", code}, {"ov_error_message", message}}};
}

ScriptedAnswer UpdateRequired(const char* url) {
  return {.Body = Json(JsonObject{{"version", JsonObject{{"required", JsonObject{{"upgrade_url", url}}}}}}).ToString()};
}

// The exceptions reported to monitoring, each as "source severity".
Lines Reported(const WatchedStage& stage) {
  Lines lines;
  for (const auto& each : stage.Monitoring->Exceptions) {
    const Json attributes(each.Attributes);
    lines.push_back(attributes["source"].Or("") + " " + attributes["severity"].Or(""));
  }
  return lines;
}

std::size_t Installs(WatchedStage& stage) { return stage.Backend().Sent("POST /api/install").size(); }

TEST(StartFailure, ShowsItsErrorAndStartsAgainWhenThatIsDismissed) {
  // Installs counts both the failed run and the one after it. It is 2 only for a deleted user, who
  // has to be replaced by a new one; the other failures keep the user they have.
  const struct {
    ScriptedAnswer Answer;
    const char *Words, *Reported;
    std::size_t Installs;
  } cases[] = {
      {{.Fault = Mishap::Drop}, "could not connect", "ERROR_APPLICATION_STARTUP_CONNECTION_FAILED Major", 1},
      {{.Body = "{\"settings\":"}, "could not start", "ERROR_APPLICATION_STARTUP_FAILED Major", 1},
      {{.Status = 404}, "could not start", "ERROR_APPLICATION_STARTUP_FAILED Major", 1},
      {Refusal("29"), "could not start", "ERROR_APPLICATION_STARTUP_FAILED Major", 1},
      {Refusal("1002"), "account was deleted", "ERROR_USER_IS_DELETED_ERROR Minor", 2},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Reported + each.Answer.Body);
    WatchedStage stage;
    stage.InitFault = each.Answer;
    stage.Start();
    stage.WaitUntil([&] { return stage.Shows(each.Words); }, 120);
    stage.Wait(1);
    EXPECT_THAT(Reported(stage), ElementsAre(each.Reported));
    // The init request comes before the other steps, so only the skin of the loading screen has
    // been fetched when it fails.
    EXPECT_THAT(stage.Steps, ElementsAre("PreloaderFeatureSkinBundle"));
    EXPECT_EQ(stage.Restarts(), 0);

    // The fault is cleared before the popup is dismissed, since dismissing it restarts the client
    // and sends the next init request.
    stage.InitFault.reset();
    stage.DismissError(each.Words);
    stage.WaitForLobby();
    EXPECT_EQ(stage.Restarts(), 1);
    EXPECT_EQ(Installs(stage), each.Installs);
  }
}

TEST(StartFailure, OfAResetUserInstallsANewOneWithoutAWord) {
  WatchedStage stage;
  // Only the first init request is refused. The client then restarts by itself, without a popup to
  // dismiss, and the second run meets the usual answer.
  stage.Backend().AnswerOnce("POST /api/init", Refusal("1006"));
  stage.StartToLobby();
  EXPECT_EQ(stage.Restarts(), 1);
  ASSERT_EQ(Installs(stage), 2u);
  EXPECT_EQ(Json::Parse(stage.Backend().Sent("POST /api/install")[1].Body)["api_token"].Or(""), "");
  EXPECT_THAT(Reported(stage), ElementsAre());
}

TEST(StartFailure, NeedsFiftyMegabytes) {
  WatchedStage stage;
  // The reference leads to the value held by the fake device, so the change to Free below is seen
  // by the next check.
  auto& space = stage.Platform().Files->FixedSpace;
  // 50 * 1024 * 1024 is 52,428,800 bytes, so the device is one byte short. Adding that byte to
  // Free alone is enough, although Usable stays as it is.
  space = DiskSpace{.Total = 1 << 30, .Free = 52'428'799, .Usable = 52'428'799};
  stage.Start();
  stage.DismissError("no room left");
  // The first dismissal restarts the client, which meets the same lack of space and asks again.
  // Nothing is sent to the backend before the check passes.
  stage.Wait(1);
  EXPECT_EQ(stage.Restarts(), 1);
  EXPECT_TRUE(stage.Backend().Sent().empty());
  ++space->Free;
  stage.DismissError("no room left");
  stage.WaitForLobby();
}

// Waits for the popup's countdown to end, and returns how many seconds it took.
int SecondsOfMaintenance(WatchedStage& stage, const std::string& message) {
  stage.WaitForView(*ViewDefinitions::MaintenanceModePopup);
  stage.Step();
  const auto& popup = *stage.Shown<MaintenaceModeView>();
  EXPECT_EQ(stage.TextOf(popup.Description), message);
  EXPECT_THAT(stage.TextOf(popup.TimerText), testing::EndsWith("s"));
  const int restarts = stage.Restarts();
  // Going back must neither close the popup nor restart the client; the check of the restarts
  // after the countdown covers this.
  stage.PressBack();
  int seconds = 0;
  // The button becomes usable when the countdown ends, so the seconds waited until then are its
  // length, accurate to one second. The limit of 200 ends the loop if that never happens.
  for (; !stage.CanTap(popup.RestartButton) && seconds < 200; ++seconds) stage.Wait(1);
  EXPECT_FALSE(popup.TimerText->IsLive());
  // The end of the countdown only unlocks the button and does not restart the client by itself.
  EXPECT_EQ(stage.Restarts(), restarts);
  stage.Tap(popup.RestartButton);
  EXPECT_EQ(stage.Restarts(), restarts + 1);
  return seconds;
}

TEST(StartFailure, InMaintenanceOffersARestartAfterTheCoolDown) {
  WatchedStage stage;
  FakeOnlineServices& remote = *stage.Platform().OnlineServices;
  remote.Failure = "offline";
  stage.InitFault = Refusal("30", "Back at noon");
  stage.Start();
  const int withoutRemoteData = SecondsOfMaintenance(stage, "Back at noon");

  // The remote config takes priority over the backend's response.
  remote.Failure.clear();
  remote.Configuration = JsonObject{
      {"MaintenanceEnabled", true}, {"MaintenanceMessage", "New reels"}, {"MaintenanceRetryAfterSeconds", 0}};
  // On its own this refusal would install a new user without a popup. The single install at the
  // end shows that the remote maintenance notice came first.
  stage.InitFault = Refusal("1006");
  const int randomShare = SecondsOfMaintenance(stage, "New reels");
  EXPECT_THAT(randomShare, testing::AllOf(testing::Ge(1), testing::Le(29)));
  // Both waits contain the same random share, and the one without remote data adds 30 seconds: a
  // share of 12 gives 42 and 12.
  EXPECT_EQ(withoutRemoteData, 30 + randomShare);

  // The remote config still announces maintenance here, yet the lobby opens once the init request
  // succeeds.
  stage.InitFault.reset();
  stage.WaitForLobby();
  EXPECT_THAT(Reported(stage), ElementsAre("Scheduled maintenance Critical", "Scheduled maintenance Critical"));
  EXPECT_EQ(Installs(stage), 1u);
}

TEST(StartFailure, InMaintenanceOffersARestartAlsoIfTheClockIsSetBack) {
  WatchedStage stage;
  stage.InitFault = Refusal("30");
  stage.Start();
  stage.WaitForView(*ViewDefinitions::MaintenanceModePopup);
  stage.Clock().Set(stage.Clock().UtcNow() - TimeSpan::FromHours(3));
  // The longest wait is 30 + 29 = 59 seconds, so 60 are enough if the countdown does not follow
  // the clock that was set back.
  stage.Wait(60);
  EXPECT_TRUE(stage.CanTap(stage.Shown<MaintenaceModeView>()->RestartButton));
}

TEST(StartFailure, OfAnOldVersionLeadsToTheStoreAndNowhereElse) {
  WatchedStage stage;
  stage.InitFault = UpdateRequired("https://store.test/game");
  stage.Start();
  stage.WaitForView(*ViewDefinitions::UpdateRequired);
  stage.Tap(stage.Shown<ForceUpdateView>()->OkButton);
  // Both buttons open the store, hence the two equal addresses, and neither of them closes the
  // popup.
  stage.Tap(stage.Shown<ForceUpdateView>()->CloseButton);
  stage.PressBack();
  stage.Wait(1);
  EXPECT_THAT(stage.Platform().Device->OpenedUrls, ElementsAre("https://store.test/game", "https://store.test/game"));
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::UpdateRequired));
  EXPECT_EQ(stage.Restarts(), 0);

  stage.InitFault = UpdateRequired("");
  stage.Restart();
  stage.WaitForView(*ViewDefinitions::UpdateRequired);
  EXPECT_FALSE(stage.CanTap(stage.Shown<ForceUpdateView>()->OkButton));
  EXPECT_FALSE(stage.CanTap(stage.Shown<ForceUpdateView>()->CloseButton));

  stage.InitFault = UpdateRequired("  ");
  stage.Restart();
  stage.WaitForView(*ViewDefinitions::UpdateRequired);
  // An address of spaces leaves the button usable, but the tap leads to an error popup instead of
  // the store. The count of opened addresses therefore stays at 2.
  stage.Tap(stage.Shown<ForceUpdateView>()->OkButton);
  stage.DismissError("No Upgrade URL set for Update Required popup.");
  stage.Wait(1);
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::UpdateRequired));
  EXPECT_EQ(stage.Platform().Device->OpenedUrls.size(), 2u);
}

TEST(StartFailure, OfABlockedAccountLeadsToTheNoticesAlone) {
  WatchedStage stage;
  const auto notice = stage.Hold("ProcessPlayerNoticesCommand");
  stage.InitData["account_status"] = JsonObject{{"blocked", true}};
  stage.Start();
  stage.Wait(5);
  // The notices normally follow the analytics and device steps. For a blocked account they come
  // straight after the skin, and as this step is held, nothing else may start during the wait.
  EXPECT_THAT(stage.Steps, ElementsAre("PreloaderFeatureSkinBundle", "ProcessPlayerNoticesCommand"));
  EXPECT_THAT(Reported(stage), ElementsAre());
  EXPECT_EQ(stage.Restarts(), 0);
}

TEST(StartFailure, OfABlockedAccountIsAnErrorWhereThereAreNoNotices) {
  app::ClientStage stage;
  stage.UseEnglishTexts();
  // This replaces the order of all features with a default-constructed one, so there is no notices
  // step to tell the player about the block.
  stage.Container().Instance(std::make_shared<LoadingOrder>()).Override();
  stage.InitData["account_status"] = JsonObject{{"blocked", true}};
  stage.Start();
  stage.WaitUntil([&] { return stage.Shows("could not start"); });
  // The block is lifted before the tap, because the tap restarts the client and the new init
  // request has to find an open account.
  stage.InitData.erase("account_status");
  stage.Tap("ErrorView/_button");
  stage.WaitForLobby();
}

}  // namespace
}  // namespace qs::preloader
