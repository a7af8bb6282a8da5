/*
 * Checks the jackpot row and the perk icon of the tier ladder on a staged view, with a fake
 * jackpot and real events. The first test feeds one item a leaderboard without users, then with
 * five, and follows the ticker over two steps. The second records the play and stop events that a
 * tooltip causes as it opens, closes by itself and is destroyed. Both put their texts into the
 * shared ApplicationFacade before they open a view.
 */
#include <gmock/gmock.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/jackpots/testing/fake_jackpot_tier.h"
#include "client/features/zarnel/tiers/ladder/top_tier_jackpot_reward_item_view.h"
#include "client/features/zarnel/tiers/ladder/ui/reward_tier_widget.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;

TEST(TopTierJackpotTest, FollowsTheJackpotAndTheLeaderboard) {
  views::ViewStage stage;
  utils::ApplicationFacade::Instance().LocalizationManager =
      localisation::MakeTexts({{seasons::LeaderboardUser::LocalisedYouKey, "You"}});
  auto& item = stage.Open<TopTierJackpotRewardItemView>();
  const auto jackpot = std::make_shared<jackpots::FakeJackpotTier>("Top", 1'234'567);
  // A tournament runs but Users is empty, so the leaderboard must stay inactive for want of
  // players alone.
  LeaderboardWidgetData data{.CurrentUser = {.Place = 2}, .IsAnyTournamentRunning = true};
  item.Configure(jackpot, data);
  EXPECT_FALSE(item.LeaderboardAnimator->GetBool("IsActive")) << "nobody plays yet";
  EXPECT_FALSE(item.PlaceItems[0]->Owner().IsActive());

  // The five users differ only in their place, so "You" in the second row can come only from
  // CurrentUser's place 2.
  for (int place = 1; place <= 5; ++place) data.Users.push_back({.Name = "Ann", .Place = place, .Points = 50});
  item.UpdateLeaderboardWidget(data);
  EXPECT_TRUE(item.LeaderboardAnimator->GetBool("IsActive"));
  // With more users than rows, the update has to stop at the last row.
  ASSERT_LT(item.PlaceItems.size(), data.Users.size());
  EXPECT_EQ(item.PlaceItems[0]->UserNameLabel->GetText(), "Ann");
  EXPECT_EQ(item.PlaceItems[1]->UserNameLabel->GetText(), "You");

  item.UpdateItem(true);
  EXPECT_TRUE(item.Animator->GetBool("IsEligible"));
  // The ticker is written in OnUpdate, so a changed value shows after the next step.
  stage.Step();
  EXPECT_EQ(item.TickerText->GetText(), "1,234,567");
  jackpot->Value = 1'234'568;
  stage.Step();
  EXPECT_EQ(item.TickerText->GetText(), "1,234,568");

  std::vector<std::string> locations;
  item.LeaderboardClicked += [&](const std::string& each) { locations.push_back(each); };
  stage.Tap(item.LeaderboardButton);
  EXPECT_THAT(locations, ElementsAre("banner"));
}

TEST(RewardTierWidgetTest, PausesThePerksWhileItsTooltipIsOpen) {
  views::ViewStage stage;
  utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({{"PERK", "At {0}: {1}"}});
  const auto tooltip = GrowTemplate<RewardTierTooltip>();
  // The tooltip reads its header format from this text, so the placeholder must be there before
  // the first tap.
  tooltip->Get<RewardTierTooltip>()->HeaderText->SetText("Tier {0}");
  tooltip->Get<RewardTierTooltip>()->DescriptionText->TranslationKey = "PERK";
  auto& widget = stage.Open<RewardTierWidget>();
  widget.TooltipTemplate.Set(tooltip);
  const auto animations = std::make_shared<AnimationSynchronizePayload>();
  std::vector<std::string> calls;
  animations->OnPlayAnimation += [&] { calls.push_back("play"); };
  animations->OnStopAnimation += [&] { calls.push_back("stop"); };
  widget.Configure(3, "More coins", animations);

  stage.Tap(widget.Button);
  EXPECT_TRUE(stage.Shows("Tier 3"));
  EXPECT_TRUE(stage.Shows("At 3: More coins"));
  EXPECT_THAT(calls, ElementsAre("stop"));
  stage.Wait(4);
  EXPECT_FALSE(stage.Shows("Tier 3"));
  EXPECT_THAT(calls, ElementsAre("stop", "play"));

  stage.Tap(widget.Button);
  // Disabling the widget destroys the open tooltip, and this must raise exactly one more "play".
  widget.Owner().SetActive(false);
  EXPECT_THAT(calls, ElementsAre("stop", "play", "stop", "play")) << "or the perks would stand still";
}

}  // namespace
}  // namespace qs::zarnel
