/*
 * Checks the mission countdowns and the views that show them, in a client that has been started up
 * to the lobby. The view tests drive a hand-made timer, so they choose the exact second at which a
 * text must change. The tests of the real countdowns let the stage's time pass with Wait and
 * record the events that arrive. Subscriptions are made after construction, so what a constructor
 * raises is not recorded.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/features/missions/timers/mission_chase_progress_view.h"
#include "client/features/missions/timers/mission_timer_view.h"
#include "client/features/missions/timers/persistence_mission_timer_view_models.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;

// A countdown without a clock: its time moves when a test calls Tick, and a test sets IsRunning
// directly. It has no end, since IsEnded stays false even at 0 seconds.
struct TestTimer final : Object, IMissionTimerViewModel {
  TimeSpan TotalDuration() const override { return TimeSpan::FromSeconds(100); }
  TimeSpan RemainingTime() const override { return Remaining; }
  bool TimerRunning() const override { return IsRunning; }
  bool IsEnded() const override { return false; }
  void Dispose() override {}

  // Stores the time before raising the event, so a handler that reads RemainingTime gets the same
  // value as its argument.
  void Tick(double seconds) {
    Remaining = TimeSpan::FromSeconds(seconds);
    TimeChanged(Remaining);
  }

  TimeSpan Remaining = TimeSpan::FromSeconds(100);
  bool IsRunning = true;
};

// Starts a new client for each test, so no view or countdown carries over to the next one.
class MissionTimersTest : public testing::Test {
 protected:
  MissionTimersTest() { _stage.StartToLobby(); }

  // Names the visible texts, each with what it shows.
  static std::string Shown(const MissionTimerView& view) {
    std::string shown;
    const auto add = [&](const char* name, const widgets::VerboseTimer& timer) {
      // Inactive texts are left out, so comparing the whole string also proves that no other text
      // is visible.
      if (timer.Owner().IsActive()) shown += std::string(name) + " " + timer.Label->GetText();
    };
    add("running", *view.MissionRunningTimer);
    add("waiting", *view.MissionNotStartedTimer);
    add("running out", *view.MissionRunningOutTimer);
    if (view.MissionTimerStatusText->Owner().IsActive()) shown += " status";
    return shown;
  }

  app::ClientStage _stage;
};

TEST_F(MissionTimersTest, ShowsTheTimeInTheTextOfTheCountdownsState) {
  auto& view = _stage.Open<MissionTimerView>();
  auto& text = _stage.Open<MissionTimerProgressTextView>();
  const auto timer = Make<TestTimer>();
  timer->IsRunning = false;
  view.Initialize(timer);
  text.Initialize(timer);
  // The views must show the state at once, before the first tick: 100 seconds are 00:01:40.
  EXPECT_EQ(Shown(view), "waiting 00:01:40 status");
  EXPECT_TRUE(text.NotStartedText->IsLive() && !text.RunningText->IsLive());

  // Setting the flag raises no event, so it takes the tick that follows to tell the views.
  timer->IsRunning = true;
  timer->Tick(11);
  EXPECT_EQ(Shown(view), "running 00:00:11");
  EXPECT_TRUE(!text.NotStartedText->IsLive() && text.RunningText->IsLive());
  // The text changes on the way from 11 to 10 seconds, so 10 already counts as running out.
  timer->Tick(10);
  EXPECT_EQ(Shown(view), "running out 00:00:10");
  EXPECT_TRUE(text.RunningText->IsLive());

  // An inactive view ignores ticks and doesn't catch up when it is switched on again: it still
  // shows 10 after the tick to 9, until the tick to 8 arrives.
  view.Owner().SetActive(false);
  timer->Tick(9);
  view.Owner().SetActive(true);
  EXPECT_EQ(Shown(view), "running out 00:00:10");
  timer->Tick(8);
  EXPECT_EQ(Shown(view), "running out 00:00:08");

  // A second Initialize must let go of the first timer, otherwise its tick to 7 would replace the
  // 01:40 of the new one.
  const auto next = Make<TestTimer>();
  view.Initialize(next);
  timer->Tick(7);
  EXPECT_EQ(Shown(view), "running 00:01:40");
  next->Tick(50);
  EXPECT_EQ(Shown(view), "running 00:00:50");
}

TEST_F(MissionTimersTest, PersistenceCountdownsEndWithinTheLastSecond) {
  auto& serverTime = _stage.Get<app::IServerTimeProvider>();
  // The exact comparisons below rely on the server's time standing still between this call and the
  // constructor that reads it again.
  const auto fromNow = [&](double seconds) { return serverTime.Time().Now() + TimeSpan::FromSeconds(seconds); };
  const auto persistence = [&](double seconds) {
    return Make<PersistenceMissionTimerViewModel>(_stage.Get<app::ITimeManager>(), serverTime, fromNow(seconds));
  };
  const auto overdrive = [&](double seconds) {
    return Make<LabOverdriveMissionTimerViewModel>(_stage.Get<app::IAlarmScheduler>(), serverTime, fromNow(seconds));
  };
  // At exactly 1 second the two kinds differ: one ends at 1 or less, the other has to fall below
  // 1. An end that has already passed, such as -5, counts as over.
  EXPECT_TRUE(persistence(1)->IsEnded());
  EXPECT_TRUE(persistence(-5)->IsEnded());
  EXPECT_FALSE(overdrive(1)->IsEnded());
  EXPECT_TRUE(overdrive(0.9)->IsEnded());

  // Stays in scope to the end of the test, so a tick after Dispose would still reach the failing
  // handler.
  const auto disposed = persistence(60);
  disposed->TimeChanged += [](TimeSpan) { FAIL() << "a disposed countdown ticks"; };
  disposed->Dispose();
  const std::vector<std::shared_ptr<BasePersistenceTimerViewModel>> timers{persistence(3.5), overdrive(3.5)};
  for (const auto& timer : timers) {
    EXPECT_TRUE(timer->TimerRunning());
    EXPECT_EQ(timer->TotalDuration(), TimeSpan::FromSeconds(3.5));
  }
  std::vector<double> seconds;
  int frames = 0, expirations = 0;
  timers[0]->TimeChanged += [&](TimeSpan) { ++frames; };
  // Rounds to half seconds to absorb the length of a frame: 2.48 doubles to 4.96, rounds to 5 and
  // gives 2.5.
  timers[1]->TimeChanged += [&](TimeSpan time) { seconds.push_back(std::round(time.TotalSeconds() * 2) / 2); };
  for (const auto& timer : timers) {
    // Captures the plain pointer, because a shared one inside the timer's own handler would keep
    // the timer alive for good.
    timer->MissionExpired += [&, each = timer.get()] {
      EXPECT_TRUE(each->IsEnded());
      ++expirations;
    };
  }
  // Leaves about 1.1 seconds of the 3.5, just short of the end for both kinds.
  _stage.Wait(2.4f);
  EXPECT_EQ(expirations, 0);
  _stage.Wait(3);
  EXPECT_EQ(expirations, 2);
  EXPECT_GT(frames, 20);
  // The alarm comes after 1, 2 and 3 seconds. The first two leave 2.5 and 1.5; the third leaves
  // 0.5, which raises MissionExpired instead of TimeChanged.
  EXPECT_THAT(seconds, ElementsAre(2.5, 1.5));
}

TEST_F(MissionTimersTest, AChaseRunsToItsExpirationOrToTheReset) {
  // Reads the time once, so the resets and expirations of both chases count from the same instant.
  const auto inSeconds = [now = _stage.Get<app::IServerTimeProvider>().Time().Now()](double seconds) {
    return now + TimeSpan::FromSeconds(seconds);
  };
  std::vector<std::string> events;
  const auto start = [&](const std::string& name, DateTime reset, std::optional<DateTime> expiration) {
    const auto timer =
        Make<MissionChaseTimerViewModel>(_stage.Get<app::ITimeManager>(), _stage.Get<app::IServerTimeProvider>(), reset,
                                         expiration, TimeSpan::FromSeconds(3));
    // Copies the name, since the parameter refers to a temporary string that is gone when the
    // event comes.
    timer->MissionDurationOverResetDuration += [&events, name] { events.push_back(name + " no longer fits"); };
    timer->MissionExpired += [&events, name] { events.push_back(name + " expired"); };
    return timer;
  };
  // Without an expiration the chase stands at its full 3 seconds until the reset is nearer than
  // that. With the reset at 5 this happens after 2 seconds, and from then on it counts down to the
  // reset.
  const auto waiting = start("waiting", inSeconds(5), std::nullopt);
  const auto running = start("running", inSeconds(60), inSeconds(2.5));
  _stage.Wait(1);
  EXPECT_FALSE(waiting->TimerRunning());
  EXPECT_EQ(waiting->RemainingTime(), TimeSpan::FromSeconds(3));
  EXPECT_TRUE(running->TimerRunning());
  EXPECT_NEAR(running->RemainingTime().TotalSeconds(), 1.5, 0.1);
  _stage.Wait(2);
  EXPECT_TRUE(waiting->TimerRunning());
  EXPECT_NEAR(waiting->RemainingTime().TotalSeconds(), 2, 0.1);
  _stage.Wait(3);
  EXPECT_TRUE(waiting->IsEnded());
  EXPECT_THAT(events, ElementsAre("waiting no longer fits", "running expired", "waiting expired"));
}

TEST_F(MissionTimersTest, AChaseShowsADotForEachObjective) {
  auto& view = _stage.Open<MissionChaseProgressView>();
  const auto dots = [&] {
    std::string dots;
    for (const auto& each : view.ProgressContainer->Children()) {
      // A copy is told apart by the name of the template it was made from. Inactive children don't
      // count as dots.
      if (each->IsActive()) dots += each->Name() == view.CompletedObjectiveTemplate.Original().Name() ? 'x' : 'o';
    }
    return dots;
  };
  view.SetProgress({.CompletedObjectiveCount = 2, .TotalObjectiveCount = 5});
  EXPECT_EQ(dots(), "xxooo");
  // Going from five dots to two shows that those of the earlier progress don't stay visible.
  view.SetProgress({.CompletedObjectiveCount = 2, .TotalObjectiveCount = 2});
  EXPECT_EQ(dots(), "xx");
}

}  // namespace
}  // namespace qs::missions
