/*
 * Checks how a summary bar is worked out from a charm as it stands now and from what was noted
 * about it before. The first test sends a table of cases, each a charm read from JSON plus a
 * SummaryFragmentData, through SummaryProgress::Of and compares outcome, counter, difference and
 * bar. The second builds a SummaryProgress by hand and samples its counter over time.
 */
#include "client/features/charms/reveal/impl/summary_progress.h"

#include <gmock/gmock.h>

#include "api/charms/records.h"
#include "api/runtime/reader.h"
#include "base/format.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/fragment_data.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using enum SummaryProgress::Outcome;

// A charm with two levels, of which the second needs 10 fragments.
std::shared_ptr<CharmData> MakeCharm(int level, int fragments, int uses) {
  const JsonObject status{{"current_level", level},
                          {"current_amount", fragments},
                          {"usage", JsonObject{{"current_amount", uses}, {"max_amount", 5}}}};
  const JsonArray levels{JsonObject{{"level", 1}, {"required_amount", 4}},
                         JsonObject{{"level", 2}, {"required_amount", 10}}};
  auto charm = std::make_shared<CharmData>(
      api::Read<api::charms::Charm>(Json(JsonObject{{"user_status", status}, {"levels", levels}}).ToString()));
  // Two new uses at 5 fragments each make up the 10 that the cases below trade.
  charm->SetFragmentsNeededPerUsePurchase(5);
  charm->UpdateFragmentsAmount(fragments);
  return charm;
}

TEST(SummaryProgress, EndsWithWhatThePlayerHas) {
  // Where a level is filled, the bar first runs to the old maximum and then switches to what is
  // left over: from 8 of 10 the counter goes to 10 and the result is 1/5.
  const struct {
    const char* What;
    std::shared_ptr<CharmData> Charm;
    SummaryFragmentData Fragment;
    SummaryProgress::Outcome State;
    const char* Counter;  // while the bar moves, and after it
    // Counts across levels: from 0, filling 4 and then 10 with 1 left over gives 4 + 10 + 1 = 15.
    // Traded fragments are still in the charm's amount, so 14 now against 1 before gives 13, while
    // the result shows 14 - 10 = 4. With 12 both before and now, the difference is the 10 traded,
    // not 0.
    int Difference;
    // Neither goes above 1, so 7/5 is a full bar. A charm with all its uses has a full bar even at
    // 4/5.
    float Bar, ResultingBar;
  } cases[] = {
      {"more fragments",
       MakeCharm(1, 7, 2),
       {.OldFragmentsAmount = 2, .CharmPreUpdateLevel = 1},
       Progress,
       "2-7/10 7/10",
       5,
       0.7f,
       0.7f},
      {"a new charm fills its first level",
       MakeCharm(1, 1, 3),
       {.OldFragmentsAmount = 3, .OldMaxFragmentAmount = 4, .HasNextLevel = true},
       Unlocked,
       "3-4/4 1/10",
       2,
       1,
       0.1f},
      {"a higher level",
       MakeCharm(2, 1, 3),
       {.OldFragmentsAmount = 8, .OldMaxFragmentAmount = 10, .HasNextLevel = true, .CharmPreUpdateLevel = 1},
       Progress,
       "8-10/10 1/5",
       3,
       1,
       0.2f},
      {"a new charm that rises by two levels",
       MakeCharm(2, 1, 3),
       {.OldMaxFragmentAmount = 4, .HasNextLevel = true},
       Unlocked,
       "0-4/4 1/5",
       15,
       1,
       0.2f},
      {"new uses",
       MakeCharm(2, 14, 3),
       {.OldFragmentsAmount = 1, .CharmPreUpdateLevel = 2, .NewUsesAmount = 2, .FragmentsTradedAmount = 10},
       NewUses,
       "1-5/5 4/5",
       13,
       1,
       0.8f},
      {"new uses for fragments that have waited",
       MakeCharm(2, 12, 3),
       {.OldFragmentsAmount = 12, .CharmPreUpdateLevel = 2, .NewUsesAmount = 2, .FragmentsTradedAmount = 10},
       NewUses,
       "2-5/5 2/5",
       10,
       1,
       0.4f},
      {"fragments for a charm with all its uses",
       MakeCharm(2, 7, 5),
       {.OldFragmentsAmount = 1, .CharmPreUpdateLevel = 2, .MaxUsesAddedFragments = 6},
       MaxUses,
       "1-7/5 7/5",
       6,
       1,
       1},
      {"fragments that have waited for a charm with all its uses",
       MakeCharm(2, 4, 5),
       {.OldFragmentsAmount = 1, .CharmPreUpdateLevel = 2},
       MaxUses,
       "1-4/5 4/5",
       3,
       1,
       1},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // The table is const, so the charm is put into a copy.
    SummaryFragmentData fragment = each.Fragment;
    fragment.CharmData = each.Charm;
    const auto progress = SummaryProgress::Of(fragment);
    EXPECT_EQ(progress.State, each.State);
    EXPECT_EQ(Format("{0}-{1}/{2} {3}/{4}", progress.CounterAt(0), progress.CounterAt(1), progress.Max, progress.Result,
                     progress.ResultMax),
              each.Counter);
    EXPECT_EQ(progress.Difference, each.Difference);
    EXPECT_FLOAT_EQ(progress.BarAt(1), each.Bar);
    EXPECT_FLOAT_EQ(progress.ResultingBar(), each.ResultingBar);
  }
}

TEST(SummaryProgress, ShowsEachNumberForTheSameTime) {
  const SummaryProgress progress{.Start = 2, .End = 5, .Max = 10};
  std::vector<int> counter;
  // The four numbers from 2 to 5 get a quarter of the time each: 0.24 still gives 2 and 0.26 gives
  // 3. At 1.0 and beyond, the counter has to stay at 5.
  for (const float each : {0.0f, 0.24f, 0.26f, 0.49f, 0.51f, 0.74f, 0.76f, 1.0f, 1.1f}) {
    counter.push_back(progress.CounterAt(each));
  }
  EXPECT_THAT(counter, ElementsAre(2, 2, 3, 3, 4, 4, 5, 5, 5));
  EXPECT_EQ(SummaryProgress{}.BarAt(1), 0) << "the backend has not told how many fragments are needed";
}

}  // namespace
}  // namespace qs::charms
