/*
 * Tests small parts of the seasons screen without opening it: the rules for tier progress and time
 * left, the tab button with its timed footer, and the bar for a Zarnel boost. The rules are called
 * directly with chosen values; the button and the bar are built on a Stage, whose Wait lets the
 * button's timer run.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/seasons/hub/ui/category_container.h"
#include "client/features/seasons/hub/ui/seasons_screen_rules.h"
#include "client/features/seasons/hub/ui/zarnel_boost_bar.h"
#include "client/features/seasons/season_info.h"
#include "engine/testing/stage.h"

namespace qs::seasons {
namespace {

TEST(SeasonsScreenRules, MeasureTheWayToTheNextTier) {
  rewards::RewardTier tier;
  EXPECT_EQ(GetProgressToNextTier(tier, 0), 1);
  for (const int points : {100, 400}) {
    tier.Milestones.push_back(std::make_shared<rewards::RewardMilestone>(rewards::RewardMilestone{points}));
  }
  // Progress is counted from zero to the milestone at 400: 100 of 400 is 0.25, although the first
  // milestone is already reached. Past the goal, 900 of 400 is held at 1.
  EXPECT_EQ(GetProgressToNextTier(tier, 100), 0.25f);
  EXPECT_EQ(GetProgressToNextTier(tier, 900), 1);
}

TEST(SeasonsScreenRules, CountDownUnlessTheSeasonIsLocked) {
  const DateTime end(2026, 12, 1);
  // The lock lasts 10 seconds here. During it, at 1 and 9 seconds after the end, no time is shown;
  // at exactly 10 it is over and the time appears as -10. Before or at the end the lock changes
  // nothing.
  const struct {
    bool IsSpinLocked;
    int SecondsAfterEnd;
    std::optional<int> Shown;
  } cases[] = {{false, -5, 5}, {true, -5, 5},   {true, 0, 0},  {true, 1, {}},
               {true, 9, {}},  {true, 10, -10}, {false, 3, -3}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.SecondsAfterEnd);
    SeasonInfo season;
    season.EndOfSeasonTime = end;
    season.IsSpinLocked = each.IsSpinLocked;
    season.SpinLockedTimeLeft = TimeSpan::FromSeconds(10);
    const auto left = GetTimeLeft(season, end + TimeSpan::FromSeconds(each.SecondsAfterEnd));
    EXPECT_EQ(left.has_value(), each.Shown.has_value());
    if (left && each.Shown) EXPECT_EQ(*left, TimeSpan::FromSeconds(*each.Shown));
  }
}

TEST(CategoryContainer, ShowsItsFooterForAWhileOnceItIsSelected) {
  Stage stage;
  auto& button = stage.Open<CategoryContainer>();
  const auto isShown = [](const auto& part) { return part->IsActive(); };
  button.SetIndicator(true);
  button.SetSelected(true);
  EXPECT_TRUE(isShown(button.SelectedButton) && isShown(button.Footer) && !isShown(button.UnselectedButton));
  EXPECT_FALSE(button.IndicatorImage->IsEnabled());
  stage.Wait(4);
  button.SetSelected(true);
  EXPECT_TRUE(isShown(button.Footer));
  // 4 and 1.5 seconds make 5.5, past the 5 of HideDelayTime; a timer restarted by the second
  // selection would still have 3.5 seconds to go.
  stage.Wait(1.5f);
  EXPECT_FALSE(isShown(button.Footer)) << "the second selection must not extend the time";

  button.SetSelected(true);
  stage.Wait(3);
  button.SetSelected(false);
  EXPECT_TRUE(!isShown(button.SelectedButton) && !isShown(button.Footer) && isShown(button.UnselectedButton));
  EXPECT_TRUE(button.IndicatorImage->IsEnabled());
  button.SetSelected(true);
  // The first timer would end 5 seconds after its start, 2 seconds into this wait, so the footer
  // survives only if deselecting removed that timer.
  stage.Wait(3);
  EXPECT_TRUE(isShown(button.Footer)) << "the former timer must not hide it";
}

class BoostBarHost final : public Component {
 public:
  Record<ZarnelBoostBar> Bar{"Bar"};
};

TEST(ZarnelBoostBar, ShowsTheBoostAndTheTimeLeft) {
  Stage stage;
  utils::ApplicationFacade::Initialize(
      {.LocalizationManager = localisation::MakeTexts({{"ZARNEL_BOOSTS:BOOST_VALUE", "+{0}%"}})});
  // The boost value is a factor: 1.5 gives (1.5 - 1) * 100 = 50 percent. Progress is remaining
  // over duration, so 15 of 60 gives 0.25, while a boost without times gives a full bar.
  const struct {
    std::optional<double> Value;
    std::optional<int> Remaining;
    std::optional<int> Duration;
    const char* Text;
    float Progress;
  } cases[] = {{1.5, 60, 60, "+50%", 1}, {2, 15, 60, "+100%", 0.25f}, {1.2, 0, 60, "+20%", 0}, {{}, {}, {}, "+0%", 1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Text);
    auto& host = stage.Open<BoostBarHost>();
    api::shared::AllocatedItem boost;
    boost.Value = each.Value;
    boost.SecondsToExpire = each.Remaining;
    boost.OriginalExpirationInSeconds = each.Duration;
    host.Bar->Show(boost);
    EXPECT_EQ(host.Bar->Label->Label->GetText(), each.Text);
    EXPECT_EQ(host.Bar->ProgressBar->Progress(), each.Progress);
    EXPECT_TRUE(host.Bar->BarAnimator->GetBool("IsExpanded"));
    host.Bar->Hide();
    EXPECT_FALSE(host.Bar->BarAnimator->GetBool("IsExpanded"));
  }
  utils::ApplicationFacade::Clear();
}

}  // namespace
}  // namespace qs::seasons
