/*
 * Checks how a tournament changes its state as time passes and as updates replace its times. The
 * fixture logs each event with the second at which it came, and Wait lets time pass and hands over
 * the log. The expected lists therefore prove the order, the moment and the absence of further
 * events.
 */
#include "client/features/seasons/tournaments/impl/tournament.h"

#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "api/tournaments/records.h"
#include "base/enum_name.h"
#include "client/core/utils/timing/time.h"
#include "engine/testing/stage.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;

class TournamentTest : public testing::Test {
 protected:
  TournamentTest() {
    // The handlers below take copies of this lambda, because the local one is gone when the
    // constructor returns. The time is rounded, so a small delay behind a due time does not change
    // the log.
    const auto log = [this](const std::string& event) {
      _log.push_back(std::to_string(std::lround((_clock.Now() - _start).TotalSeconds())) + ' ' + event);
    };
    _tournament->GroupsUpdated += [log] { log("groups"); };
    _tournament->StateChanged += [log](TournamentState state) { log(EnumName(state)); };
    _tournament->Updated += [log] { log("updated"); };
  }

  // The times are seconds from the test's start.
  void Update(double start, double end, double graceEnd, std::optional<double> nextStart = {}, bool hasGroups = false) {
    const auto at = [this](double seconds) { return _start + TimeSpan::FromSeconds(seconds); };
    api::tournaments::TournamentData data{.StartTime = at(start), .EndTime = at(end), .GracePeriodEnd = at(graceEnd)};
    if (nextStart) data.NextStartTime = at(*nextStart);
    if (hasGroups) data.Instances = {{std::make_shared<api::tournaments::Group>()}};
    _tournament->Update(std::make_shared<api::tournaments::TournamentData>(data));
  }
  // What happened since the last call, with the seconds.
  std::vector<std::string> Wait(float seconds) {
    _stage.Wait(seconds);
    // Leaves the log empty, so each call returns only the events since the one before.
    return std::exchange(_log, {});
  }

  Stage _stage;
  // Has to stay above `_start` and `_tournament`, as members are initialised in the order of their
  // declaration and both of these use the clock.
  utils::Time _clock;
  const DateTime _start = _clock.Now();
  const std::shared_ptr<Tournament> _tournament =
      Make<Tournament>(_clock, std::make_shared<api::shared::TournamentTemplate>());
  std::vector<std::string> _log;
};

TEST_F(TournamentTest, FollowsTheTimesOfItsRun) {
  Update(10, 20, 30);
  // No next start is known, so the end of the grace period at 30 leads to Disabled.
  EXPECT_THAT(Wait(100), ElementsAre("0 Pending", "0 updated", "10 Running", "20 Grace", "30 Disabled"));
  // The start is the present second, so the run begins at once. The next start at 130 is later
  // than the end of the grace period, which leaves a Pending state from 120 to 130.
  Update(100, 110, 120, 130);
  EXPECT_THAT(Wait(100), ElementsAre("100 Running", "100 updated", "110 Grace", "120 Pending", "130 Limbo"));
  // Here the next start at 215 falls into the grace period. That period is still played out until
  // 220, and Pending is skipped.
  Update(200, 210, 220, 215);
  EXPECT_THAT(Wait(100), ElementsAre("200 Running", "200 updated", "210 Grace", "220 Limbo"));
}

TEST_F(TournamentTest, ForgetsTheTimesOfAFormerUpdateButNotItsGroups) {
  Update(10, 20, 30, {}, true);
  EXPECT_THAT(Wait(5), ElementsAre("0 groups", "0 Pending", "0 updated"));
  Update(0, 50, 60);
  // The wait lasts from second 5 to 45. The former times 10, 20 and 30 pass in it without an
  // event, and the new end at 50 is not reached yet.
  EXPECT_THAT(Wait(40), ElementsAre("5 Running", "5 updated"));
  EXPECT_EQ(_tournament->ActiveGroups().size(), 1u);
  _tournament->Dispose();
  // The end at 50 and the end of the grace period at 60 both pass in this wait, but a disposed
  // tournament no longer reports them.
  EXPECT_THAT(Wait(100), testing::IsEmpty());
}

TEST_F(TournamentTest, TellsHowMuchOfTheRunHasPassed) {
  Update(0, 40, 50);
  Wait(10);
  EXPECT_EQ(_tournament->RunTimePercentage(), 0.25f);
  // The run now starts 10 seconds ahead and lasts 20, which gives -10 / 20. The value is not cut
  // off at 0.
  Update(20, 40, 50);
  EXPECT_EQ(_tournament->RunTimePercentage(), -0.5f);
  // A run without length would mean a division by zero. It counts as wholly passed.
  Update(5, 5, 5);
  EXPECT_EQ(_tournament->RunTimePercentage(), 1);
}

}  // namespace
}  // namespace qs::seasons
