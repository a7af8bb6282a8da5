/*
 * Opens the home's buttons and its constellation item on a test stage and checks which parts are
 * active, what the progress bar holds and which animator flags are set. Most constellations come
 * from Lyre, which reads them from JSON through the API's reader. The first test drives a
 * constellation by purchases and a countdown by expiry, and expects the button to follow without
 * further calls.
 */
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/home/seasonal_constellation_button.h"
#include "client/features/starscapes/home/starscapes_revive_satellite_navigation_button.h"
#include "client/features/starscapes/home/ui/starscapes_home_items.h"
#include "client/features/starscapes/testing/running_countdown.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

// With two planets, 72 and 73, one of which may be bought already.
std::shared_ptr<TemporalConstellation> Lyre(int bought = 0) {
  auto lyre = Make<TemporalConstellation>(7, TemporalConstellationType::Seasonal);
  // An entry that needs a number of planets is complete once that many are bought. With one
  // bought, planet 72 is complete, while 73, the star and the constellation are pending.
  const auto status = [&](int planets) { return bought >= planets ? R"("complete")" : R"("pending")"; };
  lyre->Update(*api::Read<api::starscapes::SeasonConstellation>(
      std::string(R"({"id": 7, "rewards": [], "status": )") + status(2) + R"(, "stars": [{"id": 71, "status": )" +
      status(2) + R"(, "total_planets": 2, "completed_planets": )" + std::to_string(bought) +
      R"(, "planets": [{"id": 72, "cost": 5, "rewards": [], "status": )" + status(1) +
      R"(}, {"id": 73, "cost": 5, "rewards": [], "status": )" + status(2) + "}]}]}"));
  return lyre;
}

// Each row plays its events in order on a fresh stage. Completion wins over expiry in either
// order, as "xbb" and "bbx" both end completed, while a single purchase after expiry doesn't bring
// the badge.
TEST(ReviveNavigationButton, FollowsTheConstellationAndItsCountdown) {
  const struct {
    const char* What;
    int BoughtBefore;
    std::string Events;  // (b)uy a planet, e(x)pire
    bool ShowsCountdown;
    bool ShowsBadge;
    bool ShowsCompletion;
  } cases[] = {
      {"revived", 0, "", true, false, false},
      {"with gems for the other planet", 0, "b", true, true, false},
      {"bought", 0, "bb", false, false, true},
      {"bought before", 2, "", false, false, true},
      {"expired", 0, "x", false, false, false},
      {"gems come too late", 0, "xb", false, false, false},
      {"bought in the last moment", 0, "xbb", false, false, true},
      {"expires after it was bought", 0, "bbx", false, false, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    Stage stage;
    auto& button = stage.Open<StarscapesReviveSatelliteNavigationButton>();
    const auto lyre = Lyre(each.BoughtBefore);
    const auto countdown = Make<RunningCountdown>();
    button.Configure(lyre, countdown);
    // Purchases take planet 72 first and then 73, so the second b completes the constellation.
    int planet = 72;
    for (const char event : each.Events) {
      if (event == 'x') countdown->TimerExpired();
      // The balance of 50 covers the cost of 5 for the planet that is left, so one purchase is
      // enough to turn the badge on.
      if (event == 'b') lyre->UnlockPlanet({.Source = {.StarId = 71}, .PlanetId = planet++, .GemBalance = 50});
    }
    const auto isShown = [&](const char* part) { return stage.Find({button, part}).IsActive(); };
    EXPECT_EQ(isShown("_expirableTimerView"), each.ShowsCountdown);
    EXPECT_EQ(isShown("_badge/_badgeNotificationAnimator"), each.ShowsBadge);
    EXPECT_EQ(stage.Find({button, "_revivedSatellite/_animator"}).Get<Animator>()->GetBool("Completed"),
              each.ShowsCompletion);

    button.UpdateNavigationButtonsVisibility(7);
    EXPECT_FALSE(button.Owner().IsActive()) << "the player looks at it";
    // Id 8 stands for another constellation. The button must come back with the state it had
    // before it was hidden.
    button.UpdateNavigationButtonsVisibility(8);
    EXPECT_TRUE(button.Owner().IsActive());
    EXPECT_EQ(isShown("_expirableTimerView"), each.ShowsCountdown);
  }
}

TEST(SeasonalConstellationButton, ShowsTheProgress) {
  Stage stage;
  auto& button = stage.Open<SeasonalConstellationButton>();
  auto& content = stage.Find({button, "_content"});
  auto& mark = stage.Find({button, "_exclamationMark"});
  const auto& bar = *stage.Find({button, "_baseProgressBar"}).Get<widgets::BaseProgressBar>();
  button.SetActiveExclamationMark(true);
  // One of two planets gives 0.5. Init also clears the exclamation mark that was set just before.
  button.Init(Lyre(1));
  EXPECT_TRUE(content.IsActive());
  EXPECT_FALSE(mark.IsActive());
  EXPECT_EQ(bar.Progress(), 0.5f);

  // The declared type picks the Constellation overload of Init. With no planets to count, the
  // progress is expected to be full.
  const std::shared_ptr<Constellation> withoutPlanets = Make<Constellation>(1, std::weak_ptr<Sector>());
  std::shared_ptr<Constellation> clicked;
  button.ClickEvent += [&](const auto& constellation) { clicked = constellation; };
  button.Init(withoutPlanets);
  EXPECT_EQ(bar.Progress(), 1.0f);
  stage.Tap({button, "_button"});
  EXPECT_EQ(clicked, withoutPlanets);
  // The null pointer is typed because a bare nullptr would fit both overloads of Init.
  button.Init(std::shared_ptr<TemporalConstellation>());
  EXPECT_FALSE(content.IsActive());
}

TEST(TemporalConstellationItem, ForgetsTheConstellationThatWasThereBefore) {
  Stage stage;
  auto& item = stage.Open<StarscapesTemporalConstellationItem>();
  const HomeSectorProgress home{.IsCompleted = true, .IsExploredAnimationSeen = true};
  const auto isExplored = [&] {
    return stage.Find({item, "_animator"}).Get<Animator>()->GetBool("IsFirstTimeExplored");
  };
  item.Configure("New Stars", Lyre(/*bought=*/2), home);
  EXPECT_TRUE(isExplored());
  // The same item now gets an unfinished constellation, so a flag left over from the finished one
  // would show here.
  item.Configure("New Stars", Lyre(), home);
  EXPECT_FALSE(isExplored());
}

}  // namespace
}  // namespace qs::starscapes
