/*
 * Checks that a soft restart, at whatever moment it comes, ends in the same state as a fresh
 * start. ClientRun turns one run into a text of its steps, open views, listeners and requests, and
 * FreshStart keeps that text for an undisturbed run as the standard for the others. The tests
 * restart after a number of frames, during a held step or before a slow answer, and compare the
 * texts. A ClientRun has to be created right at the start or restart, before the stage advances,
 * because it counts from that moment.
 */
#include "base/enum_name.h"
#include "base/format.h"
#include "base/text.h"
#include "client/core/app/application_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/preloader/test/watched_stage.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"

namespace qs::preloader {
namespace {

// One run of the client, beginning at the start or at a soft restart.
class ClientRun {
 public:
  // The stage goes on counting over all runs, so the totals so far are kept here and subtracted
  // later. Steps can simply be cleared, which also drops the steps of the run before.
  explicit ClientRun(WatchedStage& stage)
      : _stage(stage),
        _requestsBefore(stage.Backend().Sent().size()),
        _errorsBefore(stage.Monitoring->Exceptions.size()) {
    stage.Steps.clear();
  }

  // Describes what the run did and its final state, after everything has settled.
  std::string Outcome() const {
    // The wait gives leftovers of an old run time to show up. It is longer than the 2 seconds by
    // which the late answers below are delayed, so they fall within the measured time.
    _stage.Wait(4);
    Lines lines = _stage.Steps;
    const auto note = [&](const char* name, auto value) { lines.push_back(Format("{0}: {1}", name, value)); };
    for (const auto* each : _stage.Engine().GetScene().FindAll<views::ManagedView>())
      note("view", each->Owner().Name());
    note("location", EnumName(_stage.Get<app::IUIStateModel>().Location()));
    note("initialised", _stage.Get<app::IApplicationModel>().IsAppInitialized());
    note("sockets", _stage.PushServer().Clients().size());
    note("subscribed", _stage.Get<network::push::IMessagingModel>().IsConnectedAndSubscribed());
    note("listeners", CountListeners());
    note("errors", _stage.Monitoring->Exceptions.size() - _errorsBefore);
    note("starts", CountSent("/api/init"));
    note("consents", CountSent("/api/gdpr/status"));
    note("lobbies", CountSent("/api/events/log", "lobby_loaded"));
    // This has to come last because it restarts the client, which would disturb the values above.
    // For the same reason Outcome is meant to be called once per run.
    note("restarts after a long absence", RestartsAfterAnAbsence());
    return Join(lines, "\n");
  }

 private:
  std::size_t CountListeners() const {
    // A subscription that the old run left behind raises this sum above that of a fresh start,
    // even if it has no other visible effect.
    const auto& engine = _stage.Get<utils::IVirtualEngine>();
    return engine.OnUpdate.Count() + engine.OnLateUpdate.Count() + engine.OnPause.Count() + engine.OnFocus.Count() +
           _stage.Get<app::ITimeManager>().TimeChanged.Count() +
           _stage.Get<app::IRestartManager>().RestartOccured.Count() +
           _stage.Get<app::IUIStateModel>().State().OnChange.Count() +
           _stage.Get<network::push::IMessagingModel>().OnConnectedAndSubscribed.Count();
  }

  std::ptrdiff_t CountSent(std::string_view path, std::string_view words = {}) const {
    const auto sent = _stage.Backend().Sent();
    // Requests of earlier runs are skipped by position, which works because the list only grows.
    // With no words given, the search matches every body, so the path alone decides.
    return std::count_if(sent.begin() + _requestsBefore, sent.end(), [&](const SentRequest& each) {
      return each.Path == path && each.Body.find(words) != std::string::npos;
    });
  }

  // Returns 0 if a loading screen left restarts blocked, or unblocked them once too often.
  int RestartsAfterAnAbsence() const {
    const int before = _stage.Restarts();
    auto& engine = _stage.Get<utils::IVirtualEngine>();
    // The pause events are raised by hand with an hour on the clock between them. A sound client
    // restarts exactly once when it returns.
    engine.OnPause(true);
    _stage.Clock().Advance(TimeSpan::FromHours(1));
    engine.OnPause(false);
    return _stage.Restarts() - before;
  }

  WatchedStage& _stage;
  const std::size_t _requestsBefore;
  const std::size_t _errorsBefore;
};

const std::string& FreshStart() {
  // The static value is computed on first use and then shared by the tests of this process, so the
  // fresh start runs only once. The run is created before the start and therefore counts from
  // zero.
  static const std::string outcome = [] {
    WatchedStage stage;
    const ClientRun run(stage);
    stage.StartToLobby();
    return run.Outcome();
  }();
  return outcome;
}

TEST(SoftRestart, IsMeasuredAgainstASoundStart) {
  // The other tests only compare with this text, so a fault common to fresh starts and restarts
  // would pass them unnoticed. Here the standard itself is checked.
  EXPECT_THAT(Split(FreshStart(), '\n'),
              testing::IsSupersetOf({"view: LobbyView", "location: Lobby", "initialised: True", "sockets: 1",
                                     "subscribed: True", "errors: 0", "starts: 1", "consents: 1", "lobbies: 1",
                                     "restarts after a long absence: 1"}));
}

constexpr int kParts = 4;

// Several tests share the frames, so that they can run side by side.
class SoftRestartAfterFrames : public testing::TestWithParam<int> {};

TEST_P(SoftRestartAfterFrames, EndsAsAFreshStart) {
  const std::string& fresh = FreshStart();
  bool isInLobby = false;
  // Each instance takes every fourth frame count: parameter 1 tries 1, 5, 9 and so on, so the four
  // together leave no gap. The loop ends after the first pass that restarts from an open lobby.
  for (int frames = GetParam(); !isInLobby; frames += kParts) {
    SCOPED_TRACE(frames);
    // Without this limit the loop would never end if the lobby failed to open.
    ASSERT_LT(frames, 200);
    WatchedStage stage;
    stage.Start();
    stage.Step(frames);
    isInLobby = stage.IsOpen(*ViewDefinitions::Lobby);
    stage.Restart();
    const ClientRun run(stage);
    stage.WaitForLobby();
    EXPECT_EQ(run.Outcome(), fresh);
  }
}

INSTANTIATE_TEST_SUITE_P(, SoftRestartAfterFrames, testing::Range(0, kParts));

class SoftRestartDuring : public testing::TestWithParam<const char*> {};

// The old run's step succeeds or fails while the new run waits at the same step, or has reached the lobby.
TEST_P(SoftRestartDuring, AStepNeverLetsTheOldRunGoOn) {
  const std::string& fresh = FreshStart();
  for (const bool failsLate : {false, true}) {
    WatchedStage stage;
    const auto old = stage.Hold(GetParam());
    stage.Start();
    stage.WaitForStep(GetParam());
    stage.Wait(0.5f);
    stage.Restart();
    const ClientRun run(stage);
    // The new hold is set after the restart but before the stage advances, so it catches the new
    // run's step and not the old one.
    const auto current = stage.Hold(GetParam());
    stage.WaitForStep(GetParam());
    if (!failsLate) old.TrySetResult();
    // These frames give the old run the chance to go on wrongly while the new one still waits at
    // its step.
    stage.Step(3);
    current.TrySetResult();
    stage.WaitForLobby();
    // This decides the old step only in the pass where failsLate is true. By then the new run has
    // reached the lobby, where a late failure must not open a popup or count as an error.
    old.TrySetException(Failure("late"));
    EXPECT_EQ(run.Outcome(), fresh) << failsLate;
  }
}

INSTANTIATE_TEST_SUITE_P(, SoftRestartDuring,
                         testing::Values("PreloaderFeatureSkinBundle", "LocalisationAssetsModel",
                                         "ProcessPlayerNoticesCommand", "CheckGdprStatusCommand",
                                         "AssetSourceAuthenticationManager", "InitialiseTutorialsCommand",
                                         "SlotGameService", "JackpotsManager", "DownloadSeasonAssets",
                                         "FeatureSkinsModel", "LoadGameTileGroupsConfigurationCommand",
                                         "LobbyTilesProvider"),
                         [](const auto& each) { return std::string(each.param); });

TEST(SoftRestart, DropsWhatTheBackendAnswersToTheOldRun) {
  const struct {
    const char* Route;
    ScriptedAnswer Late;
  } cases[] = {
      {"POST /api/install", {.Body = R"({"user": {"api_token": "another"}})", .Seconds = 2}},
      {"POST /api/init", {.Body = R"({"settings": {}})", .Seconds = 2}},
      {"POST /api/init",
       {.Status = 403, .Headers = {{"ov_error_code", "1006"}, {"ov_error_message", "reset"}}, .Seconds = 2}},
      {"POST /api/gdpr/status", {.Body = R"({"consent_required": true})", .Seconds = 2}},
  };
  const std::string& fresh = FreshStart();
  for (const auto& [route, late] : cases) {
    SCOPED_TRACE(route + late.Body);
    WatchedStage stage;
    stage.Backend().AnswerOnce(route, late);
    stage.Start();
    // The restart has to wait until the request is out, or the new run would receive the slow
    // answer. AnswerOnce covers a single request, so the new run gets the usual one.
    stage.WaitUntil([&, route = route] { return !stage.Backend().Sent(route).empty(); });
    stage.Restart();
    const ClientRun run(stage);
    stage.WaitForLobby();
    EXPECT_EQ(run.Outcome(), fresh);
  }
}

}  // namespace
}  // namespace qs::preloader
