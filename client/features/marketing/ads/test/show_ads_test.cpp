/*
 * Runs the whole client against a scripted backend and a fake ad mediation, and checks what the
 * player meets around an ad: the popups, the paused music, the outcome, the reported errors and
 * the way back to normal. AdStage holds the steps, which follow one order: start to the lobby,
 * Show, PlayVideo, CloseVideo and, where rewards are granted, ClaimReward. A table of cases then
 * ends the ad in different ways and makes the same checks after each.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/foreground_service.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_config.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/network_reachability.h"
#include "client/features/marketing/ads/testing/fake_iron_source.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/marketing/show_ads_without_rewards_command.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/media/audio_clip.h"
#include "engine/platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::marketing {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using views::ViewDefinitions;

constexpr const char* kReward = R"({"uncollected_rewards": [{"uncollected_reward_id": 5, "source": "ads",
    "item": {"id": 1, "type": "coins", "value": 100}}]})";

// A player in the lobby, where music plays. The test operates the ad mediation.
class AdStage : public app::ClientStage {
 public:
  // Sets up the mediation, the ad settings and the error recorder before the client starts,
  // because it uses them from its start on.
  AdStage() {
    qs::Platform::Use<IIronSource>(Mediation);
    Backend().Answer("GET /api/adsinfo", {.Body = R"({"app_key": "key", "displayad_enabled": true, "user_id": 7,
        "placements": [{"placement": "shop"}, {"type": "Rewarded Placement"}]})"});
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
  }

  // To be called before StartWithMusic, as the flags are part of the settings the client starts
  // with. The wait for rewards then lasts 20 seconds.
  void EnableWaitForRewards() {
    Settings["feature_flags"] = Json::Parse(R"([{"name": "rewarded_ads_wait_timeout", "value": "enabled",
        "parameters": [{"name": "waitDuration", "type": "float", "value": 20}]}])");
  }
  void StartWithMusic() {
    StartToLobby();
    Wait(2);
    // The tune is only 64 samples long and has to loop. Otherwise it would end by itself, and
    // nothing would be left that an ad could pause.
    audio::SharedAudioManager().Play(audio::WritableAudioConfig{
        .Name = "tune",
        .AudioClip = Make<AudioClip>("tune", 1, 64, std::vector(64, 1.0f)),
        .AudioType = audio::AudioChannelType::Music,
        .GroupId = "Music",
        .Loop = true,
    });
  }

  // Like a popup that the ad's popup replaces, the test does not keep the command.
  template <class Command = IShowAdsWithRewardsCommand>
  void Show(const std::string& placement = "shop") {
    // Forgets the former outcome, so an empty one afterwards means that this command's promise has
    // not been fulfilled.
    Outcome.reset();
    Container().Resolve<Command>()->Execute(placement)->Then([this](WatchAdResponse value) { Outcome = value; });
    Wait(2);
  }
  void PlayVideo() {
    // The command waits for this report before it asks for the video, so it has to come before the
    // opened event.
    Mediation->OnRewardedVideoAdAvailableEvent(nullptr);
    Mediation->OnRewardedVideoAdOpenedEvent(nullptr);
    StayAway(40);
  }
  void CloseVideo() {
    Mediation->OnRewardedVideoAdClosedEvent(nullptr);
    Wait(2);
  }
  // Moves the clock while the engine is paused, so the client sees the whole time pass at once on
  // its return. The step lets it react.
  void StayAway(double seconds) {
    Engine().Pause(true);
    Clock().Set(DateTime::UtcNow() + TimeSpan::FromSeconds(seconds));
    Engine().Pause(false);
    Step();
  }

  // The backend has granted a reward. The player claims it.
  void ClaimReward() {
    Backend().Answer("POST /api/rewards/uncollected", {.Body = kReward});
    WaitForView(*ViewDefinitions::UncollectedAdsRewards);
    Backend().Answer("POST /api/rewards/collect", {.Body = "{}"});
    // The list has to be empty before the claim. Otherwise the client could be offered the same
    // reward again.
    Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": []})"});
    Tap("_claimButton");
    Wait(10);
    EXPECT_EQ(Backend().Sent("POST /api/rewards/collect").size(), 1u);
  }

  // Also false when no music plays at all, so a true result proves that the tune is there and
  // paused.
  bool IsMusicPaused() {
    const auto music = audio::SharedAudioManager().GetPlayingAudioClipByGroup("Music");
    return music && music->IsPaused();
  }
  bool HasPopup() { return Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); }
  std::vector<std::string> ReportedErrors() {
    std::vector<std::string> keys;
    for (const auto& each : Errors->Reports) keys.push_back(each.Reported.Description);
    return keys;
  }

  const std::shared_ptr<FakeIronSource> Mediation = Make<FakeIronSource>();
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();
  std::optional<WatchAdResponse> Outcome;
};

TEST(ShowAdsTest, CoversTheClientUntilTheVideoHasClosed) {
  AdStage stage;
  stage.StartWithMusic();
  stage.Show();
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::WaitForAdsPopup));
  // The mediation knows the player by now, but it is not asked for a video before it has reported
  // one.
  EXPECT_THAT(stage.Mediation->Calls, AllOf(Contains("user 7"), Not(Contains("show shop"))));
  stage.PlayVideo();
  EXPECT_THAT(stage.Mediation->Calls, Contains("show shop"));
  EXPECT_TRUE(stage.IsMusicPaused());
  EXPECT_TRUE(stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::WaitingForAds));
  EXPECT_FALSE(stage.Get<app::IForegroundService>().Enabled());
  // After an hour away the client normally restarts, as the end of the next test shows. While an
  // ad runs the foreground service is off and it must not.
  stage.StayAway(3600);
  EXPECT_EQ(stage.Restarts(), 0);
  // Must neither show a second video nor leave a popup behind.
  stage.Show();  // a second tap
  stage.CloseVideo();
  EXPECT_FALSE(stage.HasPopup());
  EXPECT_EQ(std::ranges::count(stage.Mediation->Calls, "show shop"), 1);
  EXPECT_TRUE(stage.Get<app::IForegroundService>().Enabled());
  for (const char* each : {"display_ad_opened", "display_ad_completed", "display_ad_closed"}) {
    // The events may be sent with a delay, so the test waits until each has been logged exactly
    // once.
    stage.WaitUntil([&] { return stage.Logged(each).size() == 1; }, 60);
  }

  // Needs no PlayVideo: the mediation's earlier report still counts, so the video is asked for at
  // once and closing it completes the command.
  stage.Show<IShowAdsWithoutRewardsCommand>();
  EXPECT_TRUE(stage.HasPopup());
  stage.CloseVideo();
  EXPECT_EQ(stage.Outcome, WatchAdResponse::Complete);
  EXPECT_FALSE(stage.HasPopup());
}

TEST(ShowAdsTest, LetsThePlayerGoOnWhateverHappens) {
  using enum WatchAdResponse;
  // One way for an ad to end. An empty Outcome means that the promise is never fulfilled, and
  // Errors is the exact list of reports, so an empty list means that none may be made.
  struct Case {
    const char* What;
    std::function<void(AdStage&)> Happens;
    std::optional<WatchAdResponse> Outcome;
    std::vector<std::string> Errors;
    bool IsWaitEnabled = false;
  };
  const std::string none = "ERROR_ADS_NOT_AVAILABLE";
  // The plain course of an ad that is watched to its end, shared by the cases that differ only in
  // the rewards.
  const auto watch = [](AdStage& stage) {
    stage.Show();
    stage.PlayVideo();
    stage.CloseVideo();
  };
  // The first case uses a blank name and not an empty one. It ends as NoAdsAvailable, while a
  // missing video ends as Failed; the reported error is the same.
  const Case cases[] = {
      {"no placement", [](AdStage& stage) { stage.Show(" "); }, NoAdsAvailable, {none}},
      {"no settings",
       [](AdStage& stage) {
         // The restart is needed because the client already has good settings from its first
         // start. It asks again and is refused.
         stage.Backend().Answer("GET /api/adsinfo", {.Status = 400});
         stage.Restart();
         stage.WaitForLobby();
         stage.Show();
       },
       Failed,
       {none}},
      {"no ad",
       [](AdStage& stage) {
         stage.Show();
         stage.Mediation->OnRewardedVideoAdUnavailableEvent();
         stage.Wait(2);
       },
       Failed,
       {none}},
      {"a failed video",
       [](AdStage& stage) {
         stage.Show();
         stage.PlayVideo();
         // The mediation may leave out both the error and the ad, and the show must fail all the
         // same.
         stage.Mediation->OnRewardedVideoAdShowFailedEvent(nullptr, nullptr);
         stage.Wait(2);
       },
       Failed,
       {none}},
      {"a lost connection, after which the video fails",
       [](AdStage& stage) {
         stage.Show();
         stage.PlayVideo();
         // Leaves the outcome at Failed but changes the reported error. Only that one is expected,
         // without a second report for the failed video.
         stage.Get<network::INetworkReachability>().ReachabilityChanged(false);
         stage.Mediation->OnRewardedVideoAdShowFailedEvent(nullptr, nullptr);
         stage.Wait(2);
       },
       Failed,
       {"ERROR_ADS_LOST_CONNECTION"}},
      {"a cancel, because the mediation is silent",
       [](AdStage& stage) {
         stage.Show();
         // With the 2 seconds in Show this makes 29, just before the button appears.
         stage.Wait(27);
         EXPECT_FALSE(stage.CanTap("_closeButton"));
         // The absence starts the count again: 29 seconds after the return the button is still
         // missing, and after 31 it is there. The limit thus lies between the two.
         stage.StayAway(20);
         stage.Wait(29);
         EXPECT_FALSE(stage.CanTap("_closeButton")) << "the player has only just returned";
         stage.Wait(2);
         stage.Tap("_closeButton");
         // A video that arrives after the cancel must not be shown any more.
         stage.Mediation->OnRewardedVideoAdAvailableEvent(nullptr);
         stage.Wait(2);
         EXPECT_THAT(stage.Mediation->Calls, Not(Contains("show shop")));
       },
       Cancelled,
       {}},
      {"a video that never begins, and another one after it",
       [](AdStage& stage) {
         stage.Show();
         stage.PlayVideo();
         // PlayVideo ends with an absence, so the count begins at that return and 31 seconds are
         // enough for the button.
         stage.Wait(31);
         stage.Tap("_closeButton");
         stage.Wait(2);
         // The first video never reported its end. The cancel must still free the way, so this
         // request has to reach the mediation as a second "show shop".
         stage.Show();
         stage.CloseVideo();
         EXPECT_EQ(std::ranges::count(stage.Mediation->Calls, "show shop"), 2);
       },
       Complete,
       {}},
      {"no rewards, without a wait for them", watch, Complete, {}},
      {"rewards that come late",
       [&](AdStage& stage) {
         watch(stage);
         // The command has not finished yet: it keeps its popup open until the rewards are there.
         EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::WaitForAdsRewardsPopup));
         stage.ClaimReward();
       },
       Complete,
       {},
       true},
      {"rewards that never come",
       [&](AdStage& stage) {
         watch(stage);
         // With the 2 seconds in CloseVideo this makes 27, which is past the wait of 20. The
         // player has watched the video, so the outcome stays Complete and only an error is
         // reported.
         stage.Wait(25);
       },
       Complete,
       {"ERROR_ADS_REWARDS_TIMEOUT"},
       true},
      {"a soft restart meanwhile",
       [](AdStage& stage) {
         stage.Show();
         stage.PlayVideo();
         // Cuts the command off while its promise is open. It is never fulfilled, but popup, music
         // and status must be put back.
         stage.Restart();
         stage.WaitForLobby();
       },
       std::nullopt,
       {}},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.What);
    // Each case gets a client of its own, so neither reports nor a cancelled ad carry over.
    AdStage stage;
    if (each.IsWaitEnabled) stage.EnableWaitForRewards();
    stage.StartWithMusic();
    each.Happens(stage);
    EXPECT_EQ(stage.Outcome, each.Outcome);
    EXPECT_EQ(stage.ReportedErrors(), each.Errors);
    EXPECT_FALSE(stage.HasPopup());
    EXPECT_FALSE(stage.IsMusicPaused());
    EXPECT_FALSE(stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::WaitingForAds));
    EXPECT_TRUE(stage.Get<app::IForegroundService>().Enabled());
    // Some cases restart the client themselves, so the check compares with the count so far. The
    // one further restart after an hour proves that the client again reacts to a long absence,
    // which it must not do during an ad.
    const int restarts = stage.Restarts();
    stage.StayAway(3600);
    EXPECT_EQ(stage.Restarts(), restarts + 1);
  }
}

// The lobby offers new rewards too.
TEST(ShowAdsTest, OffersTheRewardsInOnePopupWithoutAWaitForThem) {
  AdStage stage;
  stage.StartWithMusic();
  stage.Show();
  stage.PlayVideo();
  int popups = 0;
  // Listens only from here on, so the popup that waited for the ad is not counted.
  stage.Get<views::IViewManager>().GetLayer(views::ViewLayerNames::Popups).AddViewStarted += [&] { ++popups; };
  // The answer takes a second, so that the lobby and the end of the ad can both be after the same
  // reward before it arrives. Only one popup may come of it.
  stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = kReward, .Seconds = 1});
  stage.CloseVideo();
  stage.ClaimReward();
  EXPECT_EQ(popups, 1);
}

// Passes if the stage can be taken down while the command is still under way.
TEST(ShowAdsTest, LetsTheClientEndWhileTheScreenTurnsForThePopup) {
  AdStage stage;
  stage.StartWithMusic();
  // Turns the screen to portrait for a game first, so that the popup has to wait for it to turn
  // back.
  Spawn(stage.Get<views::IQuellstarOrientationManager>().EnterGame(/*isPortrait=*/true));
  stage.Wait(3);
  // No wait follows, so the popup is still to come when the stage is destroyed at the end of the
  // test.
  stage.Container().Resolve<IShowAdsWithRewardsCommand>()->Execute("shop");
  EXPECT_FALSE(stage.HasPopup());
}

}  // namespace
}  // namespace qs::marketing
