/*
 * Tests the popup that shows waiting rewards and claims them together: how rewards become items,
 * how these fade in and scroll, and what a claim does. This popup receives its rewards as a
 * payload. Open therefore loads the same list into the model first and then calls Show, while a
 * test that needs no loaded model calls Show directly. A claim stays pending until the test
 * answers or refuses it, so the state in between can be checked.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/ui/uncollected_persistence_reward_popup.h"

namespace qs::rewards {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class UncollectedRewardsPopupTest : public PopupsFixture {
 protected:
  using View = UncollectedPersistenceRewardPopupView;

  // The list is copied for the backend's answer and then moved into the payload, so both hold the
  // same reward objects.
  View& Open(std::vector<std::shared_ptr<IUncollectedReward>> rewards) {
    Get<IUncollectedRewardsModel>().GetUncollectedRewards();
    _api->AnswerList(rewards);
    return Show(std::move(rewards));
  }
  View& Show(std::vector<std::shared_ptr<IUncollectedReward>> rewards) {
    return _stage.OpenView<View>(ViewDefinitions::UncollectedPersistenceRewards,
                                 {.Payload = views::Payload(std::move(rewards))});
  }
  // One value for each canvas group below the container. The tests take the first as the first
  // reward and the last as the last one.
  static std::vector<float> Alphas(const View& view) {
    std::vector<float> alphas;
    for (const auto* each : view.RewardsContainer->Owner().GetAllInChildren<CanvasGroup>()) {
      alphas.push_back(each->Alpha());
    }
    return alphas;
  }
};

// Items appear in the order in which their kind first occurs. Coins of 2000 and 500 become one
// item with 2,500. The three boxes without points share one item with the count 3, while the two
// boxes with 200 points stay apart. Fragments of different charms are not added up, and a vault
// has no item.
TEST_F(UncollectedRewardsPopupTest, GivesEachKindOfRewardAnItem) {
  struct Case {
    const char* What;
    std::vector<std::shared_ptr<IReward>> Rewards;
    std::vector<std::string> Texts;
  };
  const auto box = [] { return samples::Box(0, false); };
  const auto points = [] { return samples::Box(200); };
  for (const Case& each : {
           Case{"amounts are added up", {samples::Coins(2000), samples::Gems(3), samples::Coins(500)}, {"2,500", "3"}},
           Case{"each wildcard has its own item",
                {box(), points(), box(), points(), box()},
                {"3", "200 PTS", "200 PTS"}},
           Case{"fragments of two charms",
                {samples::Currency("a_fragment"), samples::Currency("b_fragment", 2)},
                {"1", "2"}},
           Case{
               "a reward without an item is left out", {samples::Value(RewardType::Vault, 1), samples::Gems(3)}, {"3"}},
       }) {
    SCOPED_TRACE(each.What);
    View& view = Open(Entries(each.Rewards));
    std::vector<std::string> texts;
    for (const auto& item : view.RewardsContainer->Owner().Children()) texts.push_back(_stage.TextOf(*item));
    EXPECT_EQ(texts, each.Texts);
  }
}

TEST_F(UncollectedRewardsPopupTest, FadesTheRewardsInOneAfterAnother) {
  View& view = Open(Entries({samples::Coins(), samples::Gems()}));
  EXPECT_THAT(Alphas(view), Each(0));
  // After 0.1 seconds the first reward is partly visible and the second has not begun. After 0.3
  // seconds the first is complete but the background is still hidden. After 0.8 seconds everything
  // is visible.
  _stage.Wait(0.1f);
  const auto half = Alphas(view);
  EXPECT_GT(half[0], 0.2f);
  EXPECT_EQ(half[1], 0);
  _stage.Wait(0.2f);
  EXPECT_EQ(Alphas(view)[0], 1);
  EXPECT_EQ(view.Background->Alpha(), 0);
  _stage.Wait(0.5f);
  EXPECT_THAT(Alphas(view), Each(1));
  EXPECT_EQ(view.Background->Alpha(), 1);
}

TEST_F(UncollectedRewardsPopupTest, ScrollsWhenThereAreManyRewards) {
  auto popup = GrowTemplate<View>();
  auto& configurations = popup->Get<View>()->LandscapeConfigurations;
  // A configuration serves up to its maximum count. One reward fits the first, with a width of 300
  // and no scrolling. Three are too many for it and take the second, with a width of 700 and
  // scrolling.
  for (const auto& [count, width, scrolls] : {std::tuple(1, 300.0f, false), std::tuple(9, 700.0f, true)}) {
    RewardsViewConfiguration& each = configurations.Add();
    each.MaximumRewardsCount = count;
    each.RewardsViewWidth = width;
    each.EnableScroll = scrolls;
  }
  const auto viewModel = [](std::vector<std::shared_ptr<IReward>> rewards) {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  };
  View& few = *_stage.Open(*popup).Get<View>();
  few.ConfigureView(viewModel({samples::Coins()}));
  EXPECT_EQ(few.MainContainerRectTransform->Size().X, 300);
  EXPECT_FALSE(few.ScrollArea->IsEnabled());

  View& many = *_stage.Open(*popup).Get<View>();
  many.ScrollArea->Content = many.RewardsContainer.Get();
  many.ConfigureView(viewModel({samples::Coins(), samples::Gems(), samples::Currency("diamonds")}));
  // Makes the content far wider than the 700 of the view, so that there is something to scroll.
  many.RewardsContainer->SetSizeDelta({5000, 100});
  EXPECT_EQ(many.MainContainerRectTransform->Size().X, 700);
  _stage.Wait(0.3f);
  EXPECT_FALSE(many.RightScrollEdge->IsActive()) << "not while the rewards appear";
  // By now the view has scrolled to the end by itself: the position is 1, and the left edge shows
  // that there is more on that side.
  _stage.Wait(2);
  EXPECT_NEAR(many.ScrollArea->NormalizedPosition(Axis::Horizontal), 1, 0.01f);
  EXPECT_TRUE(many.LeftScrollEdge->IsActive());
}

TEST_F(UncollectedRewardsPopupTest, CollectsOnceAndCloses) {
  View& view = Open(Entries({samples::Item({}), samples::Coins(), samples::Box(0, false)}));
  _stage.Wait(0.25f);
  // Back and the claim button are both used, yet a single request goes out.
  _stage.PressBack();
  _stage.Tap(view.ClaimButton);
  EXPECT_FALSE(_stage.CanTap(view.ClaimButton));
  EXPECT_FALSE(view.ProgressSpinner->IsActive()) << "only for packs";
  // One second would be enough for all the rewards to fade in, but the claim has stopped this and
  // the last one stays hidden.
  _stage.Wait(1);
  EXPECT_EQ(Alphas(view).back(), 0) << "the claim ends the showcase";
  // The item is first in the list with id 1 but is sent last, after the coins and the box.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2, 3, 1)));

  _api->AnswerCollect(1000);
  _stage.Step(3);
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedPersistenceRewards));
  EXPECT_THAT(_owners->Given, testing::Contains("fetched boxes"));
}

TEST_F(UncollectedRewardsPopupTest, RevealsPacks) {
  View& view = Open(Entries({samples::Pack("reward_pack_gold", {samples::Coins()})}));
  _stage.Tap(view.ClaimButton);
  EXPECT_TRUE(view.ProgressSpinner->IsActive());
  _api->AnswerCollect(1);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("reveal"));
  EXPECT_FALSE(view.ProgressSpinner->IsActive());
  EXPECT_TRUE(IsOpen(ViewDefinitions::UncollectedPersistenceRewards)) << "until the reveal replaces it";
}

TEST_F(UncollectedRewardsPopupTest, ClosesIfThePacksHoldNothingUsable) {
  // With nothing to reveal, no other view would replace the popup, so it has to close itself.
  _neighbours->HasContent = false;
  View& view = Open(Entries({samples::Pack("reward_pack_gold")}));
  _stage.Tap(view.ClaimButton);
  _api->AnswerCollect(1);
  _stage.Step(3);
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedPersistenceRewards));
}

// The reward is already marked as collected, so the button sends no request and just closes the
// popup. The model is not loaded here.
TEST_F(UncollectedRewardsPopupTest, OnlyShowsWhatTheBackendHasCollected) {
  const auto collected = std::make_shared<api::shared::UncollectedReward>(
      api::shared::UncollectedReward{.Item = samples::Coins(5), .Collected = true});
  View& view = Show({collected});
  _stage.Tap(view.ClaimButton);
  _stage.Step(3);
  EXPECT_THAT(_api->Sent, IsEmpty());
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedPersistenceRewards));
}

TEST_F(UncollectedRewardsPopupTest, CanBeClaimedAgainAfterAFailure) {
  _stage.ExpectError("no connection");
  View& view = Open(Entries({samples::Coins()}));
  _stage.Tap(view.ClaimButton);
  // A refused claim is reported once and leaves the popup open with a working button, so the
  // second tap sends another request.
  RefuseCollect();
  _stage.Step();
  EXPECT_EQ(_stage.Errors().Reports.size(), 1u);
  _stage.Tap(view.ClaimButton);
  EXPECT_EQ(_api->Sent.size(), 2u);
}

TEST_F(UncollectedRewardsPopupTest, CountsPacksIfItClosesMeanwhile) {
  View& view = Open(Entries({samples::Pack("reward_pack_gold", {samples::Coins()})}));
  _stage.Tap(view.ClaimButton);
  // The popup goes while the claim is pending. The answer then has no view to start a reveal from,
  // but its coin is still counted.
  _stage.Views().CloseView(view);
  _stage.Step(3);
  _api->AnswerCollect(1);
  EXPECT_THAT(_neighbours->Calls, IsEmpty());
  EXPECT_EQ(CoinCounter(), 1);
}

}  // namespace
}  // namespace qs::rewards
