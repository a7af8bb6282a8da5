/*
 * Drives one counter with a hand-moved clock and checks how its points decay. Apply feeds it a
 * service response, Pass moves the clock and then runs one step, and a listener records the points
 * and the seconds left at each change. The tests compare those records with the values read
 * afterwards, since the two can differ at the moment a point is lost.
 */
#include "client/features/slots/meta/impl/slot_meta_counter.h"

#include <gmock/gmock.h>

#include "api/meta/records.h"
#include "client/core/utils/timing/time.h"
#include "engine/testing/stage.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;
using testing::Pair;

class SlotMetaCounterTest : public testing::Test {
 protected:
  struct State {
    const char* Points;
    int PeriodMs = 60'000;
    int ElapsedMs = 0;
    int PausedMs = 0;
    bool IsPaused = false;
  };

  SlotMetaCounterTest() {
    _counter->ProgressChanged += [this] { _changes.emplace_back(_counter->PointsCount(), SecondsLeft()); };
  }

  void Apply(State state) {
    // The delta of -7 must have no effect: the tests expect one point to go in each period.
    const api::meta::CounterResponseDtoConfig config{.Delta = -7, .DeltaMilliseconds = state.PeriodMs};
    _counter->Update({.Config = std::make_shared<api::meta::CounterResponseDtoConfig>(config),
                      .ElapsedMs = state.ElapsedMs,
                      .PausedMs = state.PausedMs,
                      .IsPaused = state.IsPaused,
                      .Value = Decimal::Parse(state.Points)},
                     true);
  }
  void Pass(int seconds) {
    _now = _now + TimeSpan::FromSeconds(seconds);
    _stage.Step();
  }
  double SecondsLeft() const { return _counter->TimeLeft().TotalSeconds(); }
  // The points and the seconds left, as the listeners saw them.
  std::vector<std::pair<int, double>> TakeChanges() { return std::exchange(_changes, {}); }

  Stage _stage;
  DateTime _now = DateTime::FromUnixSeconds(1'800'000'000);
  // Reads _now at each call, so moving that field moves the counter's time. It must be declared
  // before _counter, which is built with it.
  utils::Time _time{[this] { return _now; }};
  const std::shared_ptr<SlotMetaCounter> _counter = Make<SlotMetaCounter>(_time, "pet");
  std::vector<std::pair<int, double>> _changes;
};

TEST_F(SlotMetaCounterTest, LosesOnePointInEachPeriodUntilNoneIsLeft) {
  // 20 of 60 seconds have elapsed, which leaves 40. The paused time is ignored because the counter
  // is not paused.
  Apply({.Points = "2", .ElapsedMs = 20'000, .PausedMs = 9'000});
  Pass(39);
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(2, 40)));
  EXPECT_EQ(SecondsLeft(), 1);

  Pass(1);
  // The listener sees -60 at the moment of the loss, while a read after the step gives the new
  // period's 60.
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(1, -60)));
  EXPECT_EQ(SecondsLeft(), 60);

  Pass(60);
  Pass(600);
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(0, -60)));
  EXPECT_EQ(SecondsLeft(), -60);
}

TEST_F(SlotMetaCounterTest, CatchesUpInsideTheUpdate) {
  // 150 seconds hold two whole periods of 60 and 30 seconds of a third, so 5 points become 3 with
  // 30 seconds left. The last record is for the response itself.
  Apply({.Points = "5", .ElapsedMs = 150'000});
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(4, 0), Pair(3, -30), Pair(3, 30)));

  Apply({.Points = "0"});
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(0, 30))) << "the time left keeps its value";

  // With a zero period both points go at once, inside the update.
  Apply({.Points = "2", .PeriodMs = 0});
  EXPECT_THAT(TakeChanges(), ElementsAre(Pair(1, 0), Pair(0, 0), Pair(0, 0)));

  Apply({.Points = "1", .ElapsedMs = 600'000});
  EXPECT_LE(SecondsLeft(), 0) << "the tiles would show a countdown that stands still";
}

TEST_F(SlotMetaCounterTest, ShowsAFullPeriodDuringAPause) {
  // The pause lasts 100 seconds, of which 10 have elapsed. The countdown stands at 60 for 90 more
  // seconds, reads 59 after 91, and the point goes after 150.
  Apply({.Points = "3", .ElapsedMs = 10'000, .PausedMs = 100'000, .IsPaused = true});
  Pass(89);
  EXPECT_EQ(SecondsLeft(), 60);
  Pass(2);
  EXPECT_EQ(SecondsLeft(), 59);
  Pass(59);
  EXPECT_EQ(_counter->PointsCount(), 2);
}

TEST_F(SlotMetaCounterTest, RunsOnlyTheLatestDecayAndNoneAfterDispose) {
  Apply({.Points = "3", .PeriodMs = 10'000});
  Apply({.Points = "3", .PeriodMs = 10'000, .PausedMs = 5'000, .IsPaused = true});
  Apply({.Points = "3"});
  // The latest decay takes one point in 60 seconds. The earlier ones, with periods of 10 seconds,
  // would have taken more.
  Pass(60);
  EXPECT_EQ(_counter->PointsCount(), 2);

  _counter->Dispose();
  Pass(600);
  EXPECT_EQ(_counter->PointsCount(), 2);
}

TEST_F(SlotMetaCounterTest, RoundsHalvesToEven) {
  // The halves 1.5 and 2.5 both round to 2, while 2.501 is past the half and gives 3.
  for (const auto& [milliseconds, seconds] : {std::pair{1'500, 2}, {2'500, 2}, {2'501, 3}, {499, 0}}) {
    Apply({.Points = "0", .PeriodMs = milliseconds});
    EXPECT_EQ(_counter->DecayDuration().TotalSeconds(), seconds) << milliseconds;
  }
  // The last number needs full decimal precision: as a double it would be exactly 2.5 and round to
  // 2.
  for (const auto& [text, points] : {std::pair{"2.5", 2}, {"3.5", 4}, {"2.5000000000000000001", 3}}) {
    Apply({.Points = text});
    EXPECT_EQ(_counter->PointsCount(), points) << text;
  }
}

}  // namespace
}  // namespace qs::slots
