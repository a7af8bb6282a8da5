/*
 * Checks the scrolling strip and the paged view by opening them on a stage, letting time pass and
 * reading what is shown. The waits are chosen to fall just before or after a change, so they
 * depend on the durations of the views and must be adjusted with them. Settings that a test
 * changes are set before Show, since the views use them while they build their content or
 * animation.
 */
#include <gmock/gmock.h>

#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/strips/fade_objects_pages_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::shared_ptr<IReward> Gold() { return samples::Pack(std::string(RewardPackId::Gold)); }

class RewardStripTest : public testing::Test {
 protected:
  RewardStripTest() {
    _strip.RewardsParent->SetPivot({0, 0.5f});
    // Two kinds and the copy share the width of 300, which gives the moves of 100 that the tests
    // expect.
    _strip.RewardsParent->SetSizeDelta({300, 100});
    _strip.StepComplete += [this] { ++_steps; };
  }

  void Show(std::vector<std::shared_ptr<IReward>> rewards) {
    _strip.SetRewards(WrappedRewardExtension::ToWrappedRewards(rewards));
  }
  std::vector<std::string> Items() {
    std::vector<std::string> texts;
    for (const auto& each : _strip.RewardsParent->Owner().Children()) {
      if (each->IsActive()) texts.push_back(_stage.TextOf(*each));
    }
    return texts;
  }
  // The index of the lit dot, or -1.
  int LitDot() {
    // Goes by the order of the dots under their parent, which is the order in which SetRewards
    // creates them.
    int index = 0;
    for (const auto* each : _strip.IndicatorParent->GetAllInChildren<CurrentRewardIndicatorView>()) {
      if (each->EnabledObject->IsActive()) return index;
      ++index;
    }
    return -1;
  }
  float Place() { return _strip.RewardsParent->LocalPosition().X; }

  Stage _stage;
  RewardsInfiniteScrollView& _strip = _stage.Open<RewardsInfiniteScrollView>();
  int _steps = 0;
};

TEST_F(RewardStripTest, CombinesLikeRewards) {
  // The coins add up to 1,500 and the two gold packs to 2. Vault is not a supported type, so it
  // gets no item and is not counted.
  Show({samples::Coins(1000), Gold(), samples::Value(RewardType::Vault, 1), samples::Coins(500), Gold()});
  EXPECT_THAT(Items(), ElementsAre("1,500", "2", "1,500")) << "the copy makes the jump back invisible";
  EXPECT_EQ(_strip.GroupedRewardCount(), 2);

  Show({});
  EXPECT_EQ(_strip.GroupedRewardCount(), 2);
  // A single kind gets no dots, hence -1, and does not move however long the test waits.
  Show({samples::Gems(3)});
  EXPECT_THAT(Items(), ElementsAre("3"));
  EXPECT_EQ(LitDot(), -1);
  _stage.Wait(10);
  EXPECT_EQ(Place(), 0);
}

TEST_F(RewardStripTest, ScrollsWithoutEnd) {
  Show({samples::Coins(), samples::Gems()});
  // The first move begins after the initial wait of 2 s and the wait of 1 s, so at 2.9 s nothing
  // has moved.
  _stage.Wait(2.9f);
  EXPECT_EQ(Place(), 0);
  EXPECT_EQ(LitDot(), 0);
  // Now at 4.6 s; the first move lasted from 3 to 4.5 s.
  _stage.Wait(1.7f);
  EXPECT_NEAR(Place(), -100, 1);
  EXPECT_EQ(LitDot(), 1);
  // Now at 7.1 s. The move onto the copy ended at 7 s, which completed the step and put the strip
  // back at the start.
  _stage.Wait(2.5f);
  EXPECT_EQ(_steps, 1);
  EXPECT_NEAR(Place(), 0, 1);
  EXPECT_EQ(LitDot(), 0);
  // Now at 9.6 s; the first move of the second round lasted from 8 to 9.5 s.
  _stage.Wait(2.5f);
  EXPECT_NEAR(Place(), -100, 1);
}

TEST_F(RewardStripTest, StopsAtTheLastItem) {
  _strip.PlayInLoop = false;
  Show({samples::Coins(), samples::Gems()});
  // The single move ends at 4.5 s and the step at 5.5 s, after the closing wait. The rest of the
  // time shows that nothing repeats.
  _stage.Wait(20);
  EXPECT_NEAR(Place(), -100, 1);
  EXPECT_EQ(LitDot(), 1);
  EXPECT_EQ(_steps, 1);
}

TEST_F(RewardStripTest, StartsAgainWhenItIsShownAgain) {
  Show({samples::Coins(), samples::Gems()});
  // At 5 s the strip rests on the second item, so the zero below comes from disabling it.
  _stage.Wait(5);
  _strip.Owner().SetActive(false);
  EXPECT_EQ(Place(), 0);
  _stage.Wait(1);
  _strip.Owner().SetActive(true);
  // Enabling begins the initial wait anew, so the first move is again due after 3 s.
  _stage.Wait(2.9f);
  EXPECT_EQ(Place(), 0);
  _stage.Wait(1.7f);
  EXPECT_NEAR(Place(), -100, 1);
}

TEST_F(RewardStripTest, LabelsTheAmountsBeforeABoost) {
  const auto base = [](RewardType type, std::int64_t value) {
    return std::make_shared<api::shared::BaseReward>(api::shared::BaseReward{.Type = type, .Value = value});
  };
  const std::vector<std::shared_ptr<IReward>> rewards{samples::Coins(300), samples::Gems(9)};
  _strip.SetRewardsWithBaseRewards(WrappedRewardExtension::ToWrappedRewards(rewards),
                                   {base(RewardType::Coins, 100), base(RewardType::Coins, 5)});
  std::vector<std::string> labels;
  for (const auto* each : _strip.RewardsParent->Owner().GetAllInChildren<CurrencyRewardView>()) {
    labels.push_back(_stage.TextOf(each->BaseAmount));
  }
  EXPECT_THAT(labels, ElementsAre("100", "", "100"));
}

class FadePagesTest : public testing::Test {
 protected:
  void Show(int count) {
    std::vector<Handle<GameObject>> objects;
    for (int i = 0; i < count; ++i) objects.emplace_back(&_stage.Canvas().AddChild("Reward" + std::to_string(i)));
    _view.Initialize(objects);
  }
  std::vector<int> PageSizes() {
    std::vector<int> sizes;
    for (const auto* each : Pages()) sizes.push_back(each->ChildCount());
    return sizes;
  }
  std::vector<GameObject*> Pages() {
    std::vector<GameObject*> pages;
    for (const auto& each : _view.ObjectContainer->Children()) {
      // Children without a CanvasGroup are not pages and are left out.
      if (each->Get<CanvasGroup>()) pages.push_back(each.get());
    }
    return pages;
  }
  std::vector<int> ShownPages() {
    std::vector<int> shown;
    const std::vector pages = Pages();
    for (int i = 0; i < std::ssize(pages); ++i) {
      if (pages[static_cast<std::size_t>(i)]->IsActive()) shown.push_back(i);
    }
    return shown;
  }

  Stage _stage;
  FadeObjectsPagesView& _view = _stage.Open<FadeObjectsPagesView>();
};

TEST_F(FadePagesTest, SplitsItsObjectsIntoPages) {
  // Three objects and two separators make five children; the seventh object is alone on the last
  // page.
  Show(7);
  EXPECT_THAT(PageSizes(), ElementsAre(5, 5, 1)) << "with separators in between";
  EXPECT_EQ(_view.IndicatorContainer->GetAllInChildren<CurrentRewardIndicatorView>().size(), 3u);
}

TEST_F(FadePagesTest, ShowsNothingWithoutAPageSize) {
  _view.ObjectsPerPage = 0;
  Show(7);
  EXPECT_THAT(Pages(), IsEmpty());
}

TEST_F(FadePagesTest, ChangesThePageByItself) {
  _view.DelayToStart = 1;
  Show(5);
  EXPECT_THAT(ShownPages(), IsEmpty());
  _stage.Wait(1.2f);
  // The checks fall at 1.2, 4.2, 7.2 and 10.2 s, each 0.2 s after the expected page came up.
  for (const int page : {0, 1, 0, 1}) {
    EXPECT_THAT(ShownPages(), ElementsAre(page));
    _stage.Wait(3);
  }
  // At 13.2 s page 0 is shown again, and it has to stay through the pause.
  _view.PauseAnimations();
  _stage.Wait(10);
  EXPECT_THAT(ShownPages(), ElementsAre(0));
  _view.ResumeAnimations();
  _stage.Wait(3.2f);
  EXPECT_THAT(ShownPages(), ElementsAre(1));
}

TEST_F(FadePagesTest, FadesFromPageToPage) {
  _view.ShouldFadeOut = true;
  _view.ShouldFadeIn = true;
  _view.AlphaToEnableNextPage = 0.5f;
  _view.FadeOutDuration = 1;
  _view.FadeInDuration = 1;
  Show(5);
  // The fade-out began at 3 s, so page 0 is slightly faded but still above the limit of 0.5.
  _stage.Wait(3.1f);
  EXPECT_THAT(ShownPages(), ElementsAre(0));
  EXPECT_LT(Pages()[0]->Get<CanvasGroup>()->Alpha(), 1);
  // By 4 s page 0 has passed the limit and page 1 is partway through its own fade-in of 1 s.
  _stage.Wait(0.9f);
  EXPECT_THAT(ShownPages(), ElementsAre(1));
  const float alpha = Pages()[1]->Get<CanvasGroup>()->Alpha();
  EXPECT_GT(alpha, 0);
  EXPECT_LT(alpha, 1);
  _stage.Wait(1);
  EXPECT_EQ(Pages()[1]->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(FadePagesTest, ShowsAFadedPageAgain) {
  _view.ShouldFadeOut = true;
  _view.AlphaToEnableNextPage = 0.5f;
  _view.FadeOutDuration = 1;
  Show(5);
  // A round takes 4 s for each page. Page 0 went on fading to 0 while hidden, and by 7.8 s page 1
  // has faded far enough to bring it back, so ShowPage must have reset its alpha.
  _stage.Wait(7.8f);
  EXPECT_THAT(ShownPages(), ElementsAre(0));
  EXPECT_EQ(Pages()[0]->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(FadePagesTest, PopsTheObjectsInOnlyOnce) {
  _view.ExpandFirstTime = true;
  Show(5);
  const auto scaleOfFirst = [&] { return Pages()[0]->Child(0).Rect().LocalScale().X; };
  _stage.Step();
  EXPECT_LT(scaleOfFirst(), 1);
  // Child 1 is a separator, so child 2 is the second object, which waits for both before it to
  // finish.
  EXPECT_EQ(Pages()[0]->Child(2).Rect().LocalScale().X, 0);
  // The five children need 1.5 s in all, and page 0 is still up because it changes after 3 s.
  _stage.Wait(2.5f);
  EXPECT_EQ(scaleOfFirst(), 1);
  // Page 0 came back at about 6 s, just before this check. Popping in again would leave the first
  // object below full size here.
  _stage.Wait(3.6f);
  EXPECT_THAT(ShownPages(), ElementsAre(0));
  EXPECT_EQ(scaleOfFirst(), 1);
}

}  // namespace
}  // namespace qs::rewards
