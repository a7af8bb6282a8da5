/*
 * Checks how a constellation's status follows from the time, and which parts of the info panel
 * each status brings up. The first test needs only a constellation and a date. The others open the
 * panel on a bare stage, hand it constellations made by MakeLyre and compare the names of the
 * active parts with an expected string.
 */
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/starscapes/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/starscapes/testing/running_countdown.h"
#include "client/features/starscapes/timed/ui/active_seasonal_constellation.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

using enum TemporalConstellationStatus;
using enum TemporalConstellationType;

// Makes constellation 7, active from second 1000 to 2000 and revived from 3000 to 4000. The status
// goes to the constellation and its star alike, while the star keeps 2 of 3 planets completed in
// either case.
std::shared_ptr<TemporalConstellation> MakeLyre(TemporalConstellationType type, const std::string& status) {
  auto lyre = Make<TemporalConstellation>(7, type);
  lyre->Update(*api::Read<api::starscapes::SeasonConstellation>(
      R"({"id": 7, "name": "Lyre", "active_from": 1000,
      "active_to": 2000, "revived_from": 3000, "revived_to": 4000, "rewards": [], "status": ")" +
      status + R"(",
      "stars": [{"id": 71, "status": ")" +
      status + R"(", "total_planets": 3, "completed_planets": 2, "planets": []}]})"));
  return lyre;
}

TEST(TemporalConstellationStatus, FollowsTheClock) {
  const auto lyre = MakeLyre(Seasonal, "pending");
  // Both ends of a period belong to it: 1000 and 2000 are Present, 4000 is still Revived. The gap
  // before the revival counts as Revived too, so 2001 is expected to give it although the revival
  // starts at 3000.
  for (const auto& [seconds, expected] :
       {std::pair(999, Future), {1000, Present}, {2000, Present}, {2001, Revived}, {4000, Revived}, {4001, Past}}) {
    EXPECT_EQ(StatusOf(*lyre, DateTime::FromUnixSeconds(seconds)), expected) << seconds;
  }
}

class ActiveSeasonalConstellationTest : public testing::Test {
 protected:
  // The facade is set here because SetUp opens the panel afterwards; the destructor clears it so
  // that it doesn't outlive the test.
  ActiveSeasonalConstellationTest() {
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({})});
  }
  ~ActiveSeasonalConstellationTest() override { utils::ApplicationFacade::Clear(); }
  void SetUp() override { _panel = &_stage.Open<ActiveSeasonalConstellation>(); }

  // Lists the active parts in the fixed order below, each followed by a space. Expected strings
  // must keep that order and end with a space, or the comparison fails.
  std::string ShownParts() {
    std::string shown;
    for (const char* each :
         {"_timerObject", "_revivedTimerObject", "_rewardsListView", "_buyPlanetsButton", "_progressBarObject",
          "_expiredText", "_nextSeasonTextObject", "_futureThemedConstellationTextObject", "_completedText"}) {
      if (_stage.Find({*_panel, each}).IsActive()) shown += std::string(each) + ' ';
    }
    return shown;
  }

  Stage _stage;
  Handle<ActiveSeasonalConstellation> _panel;
};

TEST_F(ActiveSeasonalConstellationTest, ShowsWhatThePlayerCanDoWithTheConstellation) {
  const struct {
    TemporalConstellationStatus Status;
    const char* Progress;
    TemporalConstellationType Type;
    std::string Shown;
  } cases[] = {
      {Present, "pending", Seasonal, "_timerObject _rewardsListView _buyPlanetsButton _progressBarObject "},
      {Present, "complete", Themed, "_rewardsListView _completedText "},
      {Revived, "pending", Seasonal, "_revivedTimerObject _rewardsListView _buyPlanetsButton _progressBarObject "},
      {Revived, "complete", Seasonal, "_rewardsListView _completedText "},
      {Past, "pending", Seasonal, "_rewardsListView _expiredText "},
      {Past, "complete", Seasonal, "_rewardsListView _completedText "},
      {Future, "pending", Seasonal, "_nextSeasonTextObject "},
      {Future, "pending", Themed, "_futureThemedConstellationTextObject "},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Shown);
    // One panel serves all the cases, so each call must also hide what the case before it had
    // shown.
    _panel->SetConstellation(MakeLyre(each.Type, each.Progress), each.Status);
    EXPECT_EQ(ShownParts(), each.Shown);
    EXPECT_EQ(_stage.TextOf({*_panel, "_name"}), each.Status == Future ? "" : "Lyre");
    // Two of three planets are 66.67 percent, and the fraction is cut off, not rounded. The text
    // is set even where the bar itself is hidden.
    EXPECT_EQ(_stage.TextOf({*_panel, "_progressBarText"}), "66%");
  }
}

TEST_F(ActiveSeasonalConstellationTest, TurnsARevivedConstellationIntoAPastOne) {
  const auto countdown = Make<RunningCountdown>();
  _panel->SetReviveTimer(countdown);
  // The timer is already attached, but the panel shows a Present constellation, so the expiry
  // below must change nothing.
  _panel->SetConstellation(MakeLyre(Seasonal, "pending"), Present);
  const std::string present = ShownParts();
  countdown->TimerExpired();
  EXPECT_EQ(ShownParts(), present) << "the countdown belongs to another constellation";

  // Now the same timer does matter: its expiry takes away the revived timer, the buy button and
  // the progress bar, and brings up the expired text.
  _panel->SetConstellation(MakeLyre(Seasonal, "pending"), Revived);
  countdown->TimerExpired();
  EXPECT_EQ(ShownParts(), "_rewardsListView _expiredText ");
}

}  // namespace
}  // namespace qs::starscapes
