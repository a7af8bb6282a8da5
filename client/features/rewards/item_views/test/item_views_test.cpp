/*
 * Checks reward views through the text they display, and the width fitter through its measured
 * rectangles. Total creates a view for the first reward's type, gives it the whole list and reads
 * its text back, so one expectation covers the choice of template, the sum and the format. Small
 * builders supply multiplied, counted and timed rewards.
 */
#include <gmock/gmock.h>

#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "engine/testing/stage.h"

namespace qs::rewards {
namespace {

using Rewards = std::vector<std::shared_ptr<IReward>>;

class ItemViewsTest : public testing::Test {
 protected:
  static IRewardView::Multiplier Multiply(RewardType type, float factor) {
    const auto item = std::make_shared<api::shared::RewardMultiplierItemReward>();
    item->Type = type;
    return std::make_shared<BaseMultiplierReward>(BaseMultiplierReward::Types{item}, factor);
  }
  static std::shared_ptr<IReward> Boxes(int quantity, bool isWildcard = false, int points = 0) {
    // The sample is copied as its concrete class, because Quantity is set on the copy afterwards.
    auto reward = std::make_shared<api::shared::CollectablesBoxReward>(
        dynamic_cast<const api::shared::CollectablesBoxReward&>(*samples::Box(points, isWildcard)));
    reward->Quantity = quantity;
    return reward;
  }
  static std::shared_ptr<IReward> ItemFor(int seconds) {
    api::shared::AllocatedItem item;
    item.OriginalExpirationInSeconds = seconds;
    return samples::Item(std::move(item));
  }
  // What the item for the rewards' type shows for all of them.
  std::string Total(const Rewards& rewards, const IRewardView::Multiplier& multiplier = nullptr) {
    // The list must not be empty, and its first reward's type needs a template, since the view is
    // used without a check.
    IRewardView* view = _provider->GetRewardInstance(rewards.front(), _stage.Canvas());
    view->ConfigureWithTotalAmount(rewards, nullptr, multiplier);
    return _stage.TextOf(view->Transform().Owner());
  }

  Stage _stage;
  const std::shared_ptr<RewardViewProvider> _provider = GrowData<RewardViewProvider>();
};

TEST_F(ItemViewsTest, ShowsTheTotalOfEachKindOfReward) {
  using samples::Coins;
  const Rewards coins{Coins(1500), Coins(500)};
  EXPECT_EQ(Total(coins), "2,000");
  // The factor applies to the sum: (1,500 + 500) * 1.5 = 3,000. A multiplier for gems leaves coins
  // at 2,000.
  EXPECT_EQ(Total(coins, Multiply(RewardType::Coins, 1.5f)), "3,000");
  EXPECT_EQ(Total(coins, Multiply(RewardType::Gems, 1.5f)), "2,000");
  // A float has 24 significant bits, so 16,777,217 becomes 16,777,216 even with a factor of 1.
  EXPECT_EQ(Total({Coins((1 << 24) + 1)}, Multiply(RewardType::Coins, 1)), "16,777,216") << "in single precision";
  EXPECT_EQ(Total({samples::Currency("diamonds", 7)}), "7");
  EXPECT_EQ(Total({samples::Value(RewardType::ExtraZarnelBonus, 1200)}), "1200");
  // Two items of one hour read like one of two hours. The inequality below proves that the text
  // depends on the duration at all.
  EXPECT_EQ(Total({ItemFor(3600), ItemFor(3600)}), Total({ItemFor(7200)}));
  EXPECT_NE(Total({ItemFor(3600)}), Total({ItemFor(7200)}));
  // Totals ignore Quantity: three boxes in one reward count as 1, and two wildcard rewards of 200
  // points make 400.
  EXPECT_EQ(Total({Boxes(3)}), "1");
  EXPECT_EQ(Total({Boxes(2, true, 200), Boxes(3, true, 200)}), "400 PTS");
}

TEST_F(ItemViewsTest, CountsCardsByQuantity) {
  CollectableBoxRewardView& view = *_provider->GetCollectablesBoxReward(_stage.Canvas());
  // Here Quantity counts: 3 + 1 = 4 boxes, and later 2 * 200 + 3 * 200 = 1000 points. Reusing the
  // view also checks that CollectablesBoxAward is switched off again.
  view.ConfigureWithTotalQuantity({Boxes(3), Boxes(1)});
  EXPECT_EQ(_stage.TextOf(view.Amount), "4");
  EXPECT_TRUE(view.CollectablesBoxAward->IsActive());
  view.ConfigureWithTotalQuantity({Boxes(2, true, 200), Boxes(3, true, 200)});
  EXPECT_EQ(_stage.TextOf(view.Amount), "1000 PTS");
  EXPECT_FALSE(view.CollectablesBoxAward->IsActive());
  view.ConfigureWithTotalQuantity({samples::Coins()});
  view.ConfigureWithTotalAmount({}, nullptr, nullptr);
  EXPECT_EQ(_stage.TextOf(view.Amount), "1000 PTS") << "keeps what it showed";
}

TEST_F(ItemViewsTest, HasNoItemForSomeRewards) {
  // GetRewardTemplate has no case for these types.
  for (const auto type : {WrappedRewardType::Unknown, WrappedRewardType::Badge, WrappedRewardType::CoinZappyWin}) {
    EXPECT_FALSE(_provider->IsRewardTypeSupported(type));
    EXPECT_EQ(_provider->GetRewardInstance(type, _stage.Canvas()), nullptr);
  }
  // An unset template has the same effect as a missing case, and only for its own type.
  _provider->GemsRewardTemplate.Set(static_cast<CurrencyRewardView*>(nullptr));
  EXPECT_FALSE(_provider->IsRewardTypeSupported(WrappedRewardType::Gems));
  EXPECT_TRUE(_provider->IsRewardTypeSupported(WrappedRewardType::Coins));
}

TEST_F(ItemViewsTest, FitsAPictureAndItsAmount) {
  auto& fitter = _stage.Open<RewardSizeWidthFitter>();
  fitter.RewardGraphic->Rect().SetSize(Axis::Horizontal, 100);
  // A height of its own shows that fitting changes only the width.
  fitter.Rect().SetSize(Axis::Vertical, 80);
  fitter.RewardText->SetText("15,500");
  fitter.Spacing = 10;
  fitter.Fit();
  const float width = fitter.RewardText->PreferredSize(Axis::Horizontal);
  ASSERT_GT(width, 0);
  const auto left = [](const Component& part) { return part.Rect().WorldCorners()[0].X; };
  // The width leaves out the spacing of 10, while the text starts after it, at 100 + 10 = 110.
  EXPECT_FLOAT_EQ(fitter.Rect().Size().X, 100 + width);
  EXPECT_EQ(fitter.Rect().Size().Y, 80);
  EXPECT_EQ(fitter.RewardText->Rect().Size().X, width);
  EXPECT_FLOAT_EQ(left(*fitter.RewardGraphic), left(fitter));
  EXPECT_FLOAT_EQ(left(*fitter.RewardText), left(fitter) + 110);
}

}  // namespace
}  // namespace qs::rewards
