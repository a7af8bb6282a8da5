/*
 * Checks how item views choose their rewards and turn them into text. A test opens a view of a
 * given kind on the fixture's stage, hands it sample rewards and lets stage time pass, because a
 * value counts up over time and shows its total only when the count has ended. AddReward with true
 * starts the count at once, while with false the reward waits for RevealValue. The availability of
 * cards is state of the fixture, which the constructor switches on.
 */
#include "client/features/rewards/reveal/ui/reward_item_views.h"

#include "client/features/rewards/reveal/test/reveal_fixture.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;

class RewardItemViewTest : public RevealFixture {
 protected:
  using ItemView = RewardPackRevealOrbRewardItemView;

  RewardItemViewTest() { _owners->SetCardsAvailable(true); }

  template <class T>
  T& Open(WrappedRewardType kind) {
    T& view = _stage.Open<T>();
    view.Kind = kind;
    return view;
  }
  // The text after each reward has been added, revealed and counted.
  std::vector<std::string> TextsAfterEach(ItemView& view, const std::vector<std::shared_ptr<IReward>>& rewards) {
    std::vector<std::string> texts;
    for (const auto& each : rewards) {
      EXPECT_TRUE(view.IsRewardSupported(each));
      view.AddReward(each, true);
      // 1.5 s is longer than a count, which the coin test below shows to end after 1 s, so the
      // text read next is final.
      _stage.Wait(1.5f);
      texts.push_back(view.Value->GetText());
    }
    return texts;
  }
  static std::shared_ptr<IReward> Collectible(std::string event, std::string name, int quantity) {
    return samples::MakeReward<api::shared::LiveOpsCollectibleReward>(
        RewardType::LiveopsCollectible,
        std::make_shared<api::shared::LiveOpsCollectible>(api::shared::LiveOpsCollectible{
            .EventInternalName = std::move(event), .CollectibleInternalName = std::move(name), .Quantity = quantity}));
  }
};

TEST_F(RewardItemViewTest, CountsToTheSumOfItsRewards) {
  auto& coins = Open<RewardPackRevealOrbCurrencyRewardItemView>(WrappedRewardType::Coins);
  EXPECT_FALSE(coins.IsRewardSupported(samples::Gems()));
  coins.AddReward(samples::Coins(1'000), false);
  coins.AddReward(samples::Coins(3'000), false);
  _stage.Step();
  // Not yet revealed, the sum 1,000 + 3,000 = 4,000 must not show.
  EXPECT_EQ(coins.Value->GetText().find("4,000"), std::string::npos);

  coins.RevealValue();
  _stage.Wait(0.5f);
  // Half of the 1 s count has passed: 4,000 * 0.5 = 2,000.
  EXPECT_EQ(coins.Value->GetText(), "2,000");
  EXPECT_FALSE(coins.CanRevealValue());
  coins.AddReward(samples::Coins(4'000), true);  // joins the running count
  _stage.Wait(0.25f);
  // The clock runs on and just the target grows, from 4,000 to 8,000: at 0.75 s the text is 8,000
  // * 0.75 = 6,000. A count started afresh from 2,000 would show less.
  EXPECT_EQ(coins.Value->GetText(), "6,000");
  _stage.Wait(0.25f);
  EXPECT_EQ(coins.Value->GetText(), "8,000");
  EXPECT_TRUE(coins.CanRevealValue());
}

TEST_F(RewardItemViewTest, WritesEachKindItsOwnWay) {
  const auto wildcard = samples::Box(500);
  // One box shows its points, and from the second on the text is the number of boxes.
  EXPECT_THAT(TextsAfterEach(Open<RewardPackRevealOrbWildCardRewardItemView>(WrappedRewardType::CollectableBox),
                             {wildcard, wildcard, wildcard}),
              ElementsAre("500 PTS", "2", "3"));
  api::shared::AllocatedItem item;
  // 86,400 s are 24 hours.
  item.OriginalExpirationInSeconds = 86'400;
  EXPECT_THAT(TextsAfterEach(Open<RewardPackRevealOrbTimeRewardItemView>(WrappedRewardType::AllocatedItem),
                             {samples::Item(item)}),
              ElementsAre("24:00:00"));
  // Quantities add up, 3 + 9 = 12, and are padded to two digits.
  EXPECT_THAT(TextsAfterEach(Open<RewardPackRevealOrbLiveOpsItemRewardItemView>(WrappedRewardType::LiveOpsCollectible),
                             {Collectible("spring", "egg", 3), Collectible("spring", "egg", 9)}),
              ElementsAre("03", "12"));
}

// The final totals replace the values of the last orb.
TEST_F(RewardItemViewTest, CountsWildcardsAnewForANewTotal) {
  auto& view = Open<RewardPackRevealOrbWildCardRewardItemView>(WrappedRewardType::CollectableBox);
  const auto wildcard = samples::Box(500);
  TextsAfterEach(view, {wildcard});
  // Without the reset the next box would be the second and show "2".
  view.ResetNewValue();
  EXPECT_THAT(TextsAfterEach(view, {wildcard}), ElementsAre("500 PTS"));
  view.ResetNewValue();
  view.AddReward(wildcard, false);
  view.AddReward(wildcard, false);
  view.RevealValue();
  _stage.Wait(1.5f);
  EXPECT_EQ(view.Value->GetText(), "2");
}

TEST_F(RewardItemViewTest, BelongsToOneCollectibleForItsWholeLife) {
  auto& view = Open<RewardPackRevealOrbLiveOpsItemRewardItemView>(WrappedRewardType::LiveOpsCollectible);
  EXPECT_FALSE(view.IsRewardSupported(Collectible("over", "egg", 1)));
  view.Prepare(Collectible("spring", "egg", 1));
  // Clear empties the view but keeps the collectible it was prepared for, so both event and name
  // must still match afterwards.
  view.Clear();
  EXPECT_TRUE(view.IsRewardSupported(Collectible("spring", "egg", 1)));
  EXPECT_FALSE(view.IsRewardSupported(Collectible("spring", "hen", 1)));
  EXPECT_FALSE(view.IsRewardSupported(Collectible("summer", "egg", 1)));
}

TEST_F(RewardItemViewTest, ShowsCardsOnlyWhileTheCollectablesAreAvailable) {
  const auto& wildcards = Open<RewardPackRevealOrbWildCardRewardItemView>(WrappedRewardType::CollectableBox);
  EXPECT_TRUE(wildcards.IsRewardSupported(samples::Box(1)));
  EXPECT_FALSE(wildcards.IsRewardSupported(samples::Box(1, false)));
  // The same view now refuses the box it took before, so availability is read at the time of the
  // question.
  _owners->SetCardsAvailable(false);
  EXPECT_FALSE(wildcards.IsRewardSupported(samples::Box(1)));
}

TEST_F(RewardItemViewTest, HidesANearMissOnceItWasSeen) {
  for (const auto& [label, kind, staysVisible] :
       {std::tuple("coin_zappy", WrappedRewardType::CoinZappyWin, true),
        std::tuple("near_miss_coin_zappy", WrappedRewardType::CoinZappyNearMiss, false)}) {
    api::shared::AllocatedItem item;
    item.ItemType = api::shared::AllocatedItemType::Label;
    item.InternalName = label;
    auto& view = Open<RewardPackRevealZappyRewardItemView>(kind);
    EXPECT_TRUE(view.IsRewardSupported(samples::Item(item)));
    view.AddReward(samples::Item(item), true);
    // Revealing hides the near miss within AddReward itself, as no stage time passes in between.
    EXPECT_EQ(view.Owner().IsActive(), staysVisible);
  }
}

}  // namespace
}  // namespace qs::rewards
