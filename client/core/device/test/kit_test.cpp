#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "client/core/device/kit/time.h"
#include "client/core/device/kit/timer.h"
#include "client/core/device/testing/test_scheduler.h"

namespace qs::kit {
namespace {

using testing::ElementsAre;

TEST(KitTime, TellsTheDevicesOwnTimeWhateverTheReference) {
  DateTime device = DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind::Utc);
  Time time([&] { return device; });
  EXPECT_EQ(time.Offset(), TimeSpan());
  EXPECT_EQ(time.LastUpdate(), time.ReferenceTime());

  int updates = 0;
  time.ReferenceTimeUpdated += [&] { ++updates; };
  time.Resync(device + TimeSpan::FromHours(1));
  EXPECT_EQ(time.Offset(), TimeSpan::FromHours(1));
  EXPECT_EQ(updates, 1);

  device = DateTime(2026, 3, 1, 23, 59, 0, DateTimeKind::Local).ToUtc();
  EXPECT_EQ(time.LocalTime(), DateTime(2026, 3, 1, 23, 59));
  EXPECT_EQ(time.LocalToday(), DateTime(2026, 3, 1));
}

TEST(TestScheduler, RunsWhatIsDueInItsOrder) {
  TestScheduler scheduler;
  std::vector<std::string> ran;
  const auto run = [&](std::string name) { return Action([&ran, name] { ran.push_back(name); }); };
  scheduler.Execute(run("now"))->Abort();
  EXPECT_THAT(ran, ElementsAre("now"));

  const auto aborted = scheduler.Execute(run("aborted"), TimeSpan::FromSeconds(5));
  scheduler.Execute(run("late"), TimeSpan::FromSeconds(5));
  scheduler.Execute(run("later"), TimeSpan::FromSeconds(5));
  scheduler.Execute(
      [&] {
        ran.push_back("early");
        scheduler.Execute(run("nested"), TimeSpan::FromSeconds(1));
      },
      TimeSpan::FromSeconds(3));
  aborted->Abort();
  EXPECT_EQ(scheduler.ScheduledCount(), 3u);

  scheduler.Advance(TimeSpan::FromSeconds(4.5));
  EXPECT_THAT(ran, ElementsAre("now", "early", "nested"));
  scheduler.Advance(TimeSpan::FromSeconds(0.5));
  EXPECT_THAT(ran, ElementsAre("now", "early", "nested", "late", "later"));
}

TEST(KitTimer, CallsBackUntilItIsStopped) {
  const auto scheduler = std::make_shared<TestScheduler>();
  int calls = 0;
  auto timer = Make<Timer>(scheduler, [&] { ++calls; });
  timer->Start(TimeSpan::FromSeconds(2));
  scheduler->Advance(TimeSpan::FromSeconds(5));
  EXPECT_EQ(calls, 2);
  timer->Stop();
  timer->Start(TimeSpan::FromSeconds(2));
  EXPECT_EQ(scheduler->ScheduledCount(), 0u);

  timer = Make<Timer>(scheduler, [&] { timer->Stop(); });
  timer->Start(TimeSpan::FromSeconds(2));
  scheduler->Advance(TimeSpan::FromSeconds(2));
  EXPECT_EQ(scheduler->ScheduledCount(), 0u);
  timer->Start(TimeSpan::FromSeconds(2));
  timer.reset();
  EXPECT_EQ(scheduler->ScheduledCount(), 0u);
}

}  // namespace
}  // namespace qs::kit
