/*
 * Checks which parts of a leaderboard row are visible, and what its labels say, for a table of
 * places and positions. One view is configured again for each case, so a mark left over from the
 * case before would show as a failure.
 */
#include <gtest/gtest.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/seasons/tournaments/leaderboard_place_item_view.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::seasons {
namespace {

TEST(LeaderboardPlaceItemTest, ShowsThePlaceOfEachPlayer) {
  using enum UserLeaderboardPosition;
  struct {
    int Place;
    bool IsYou;
    UserLeaderboardPosition Position;
    int TopPlace;  // the first place has index 0; -1 if the row has none of its own
    bool HasDefaultPlace, IsHighlighted, IsNotEligible;
  } const cases[] = {
      {1, false, InTier5AndInTop100, 0, false, false, false},
      {2, true, InTier5AndInTop100, 1, false, true, false},
      {3, true, InTier5AndNotTop100, -1, true, true, false},
      {0, false, InTier5NotEligibleForAReward, -1, true, false, false},
      {1200, true, InTier5NotEligibleForAReward, -1, false, false, true},
  };
  views::ViewStage stage;
  // ConfigureView reads the translations from this global facade, so they have to be there before
  // the first row is configured.
  utils::ApplicationFacade::Instance().LocalizationManager =
      localisation::MakeTexts({{LeaderboardUser::LocalisedYouKey, "You"}});
  auto& row = stage.Open<LeaderboardPlaceItemView>();
  // The table counts on two top containers. That is why it expects the default one for place 3.
  ASSERT_EQ(row.TopPlaceContainers.size(), 2u);
  for (const auto& each : cases) {
    row.ConfigureView({.Name = "Ann", .Place = each.Place, .Points = 12'000}, each.IsYou, each.Position, 1000);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(row.TopPlaceContainers[i]->IsActive(), i == each.TopPlace) << each.Place;
    EXPECT_EQ(row.DefaultPlaceContainer->IsActive(), each.HasDefaultPlace) << each.Place;
    EXPECT_EQ(row.CurrentPlayerHighlight->IsActive(), each.IsHighlighted) << each.Place;
    EXPECT_EQ(row.NotEligibleContainer->IsActive(), each.IsNotEligible) << each.Place;
    // Here the two values must differ: the rank label is hidden exactly when the row is marked as
    // not eligible.
    EXPECT_NE(row.UserRankLabel->Owner().IsActive(), each.IsNotEligible) << each.Place;
    EXPECT_EQ(row.UserNameLabel->GetText(), each.IsYou ? "You" : "Ann");
  }
  // Only the last case writes this text, from the 1000 passed as `maxUser`. The fourth case has
  // the same position, but it is another player's row and so leaves the text alone.
  EXPECT_EQ(row.IneligiblePositionText->GetText(), "1000+");
  // Only the end is compared, which leaves open what the formatter puts before the amount.
  EXPECT_TRUE(row.AmountLabel->GetText().ends_with(" 12,000"));
}

}  // namespace
}  // namespace qs::seasons
