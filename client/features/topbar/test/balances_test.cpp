/*
 * Tests what the top bar and the one-currency bars show while the display balances change, and
 * which of them is the target for flying rewards. TopBarStage provides the wallets and views and
 * moves time on with Wait. The tests rely on its starting balances of 1,000 coins, 20 gems and 300
 * points, and several waits are chosen to fall just before or after an expected change.
 */
#include <gmock/gmock.h>

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/features/topbar/test/top_bar_stage.h"
#include "client/features/wallet/stored_wallet_balance_model.h"

namespace qs::topbar {
namespace {

using effects::CollectionItemType;
using effects::ICollectionAnimationModel;
using wallet::CurrencyType;

class EveryBar : public testing::TestWithParam<std::tuple<bool, Growth>> {};
// Two designs times two growths give four runs of the test.
INSTANTIATE_TEST_SUITE_P(OldAndRedesigned, EveryBar,
                         testing::Combine(testing::Bool(), testing::Values(Growth::Full, Growth::Minimal)));

TEST_P(EveryBar, ShowsTheBalancesAndLeadsToTheShop) {
  TopBarStage stage;
  stage.Around->IsRedesigned = std::get<0>(GetParam());
  stage.Wallets().SynchroniseDisplayBalance(CurrencyType::Coins, false);  // a lock left by the previous screen
  TopBarView& bar = stage.ShowBar(std::get<1>(GetParam()));

  EXPECT_THAT(stage.Texts(), testing::UnorderedElementsAre("1,000", "20", "300"));
  EXPECT_EQ(stage.Points(bar), "300");
  EXPECT_FALSE(bar.BuyButtonGold->IsActive() || bar.BuyButtonSale->IsActive());
  stage.Tap(bar.BuyButtonDefault);
  EXPECT_THAT(stage.Around->Calls, testing::ElementsAre("shop"));

  stage.Wallets().IncrementDisplayBalance(CurrencyType::Zarnel, 50);
  stage.Wait(1.5f);
  // 300 + 50, read after the count has had 1.5 seconds to finish.
  EXPECT_EQ(stage.Points(bar), "350");
}

// The expected values follow the queue: coins 1,000 + 500 = 1,500, gems 20 + 30 = 50, coins 1,500
// - 1,400 = 100, gems 50 + 1 = 51.
TEST(TopBarBalances, CountOneAfterAnotherWithAPause) {
  TopBarStage stage;
  TopBarView& bar = stage.ShowBar();
  const auto isUpdating = [&] { return bar.CurrencyDisplayAnimator->GetBool("IsUpdating"); };
  stage.Wallets().IncrementDisplayBalances(
      {{CurrencyType::Coins, 500}, {CurrencyType::Gems, 30}, {CurrencyType::Coins, -1400}, {CurrencyType::Gems, 1}});
  EXPECT_TRUE(isUpdating());
  stage.WaitUntil([&] { return !bar.MoneyBalanceText->IsAnimationPlaying(); });
  EXPECT_EQ(stage.TextOf(bar.MoneyBalanceText), "1,500");

  // The gems still stand at 20 after 0.9 seconds and are counting at 1.1, which puts the end of
  // the pause in between.
  stage.Wait(0.9f);
  EXPECT_EQ(stage.TextOf(bar.StellarPointBalanceText), "20");
  EXPECT_TRUE(isUpdating());
  stage.Wait(0.2f);
  EXPECT_TRUE(bar.StellarPointBalanceText->IsAnimationPlaying());
  EXPECT_FALSE(isUpdating());

  // A decrease is not animated, but the pause still follows it.
  stage.WaitUntil([&] { return stage.TextOf(bar.MoneyBalanceText) != "1,500"; });
  EXPECT_EQ(stage.TextOf(bar.MoneyBalanceText), "100");
  stage.Wait(0.9f);
  EXPECT_EQ(stage.TextOf(bar.StellarPointBalanceText), "50");
  stage.Wait(0.5f);
  EXPECT_EQ(stage.TextOf(bar.StellarPointBalanceText), "51");
}

TEST(TopBarBalances, DoNotWaitWhileAGameIsPlayed) {
  TopBarStage stage;
  TopBarView& bar = stage.ShowBar();
  bar.HandlePlayStarted();
  stage.Wallets().IncrementDisplayBalances(
      {{CurrencyType::Coins, -100}, {CurrencyType::Gems, -5}, {CurrencyType::Coins, -200}});
  // Coins go from 1,000 to 700 and gems from 20 to 15 without any waiting.
  EXPECT_EQ(stage.TextOf(bar.MoneyBalanceText), "700");
  EXPECT_EQ(stage.TextOf(bar.StellarPointBalanceText), "15");

  bar.HandlePlayEnded();
  stage.Wallets().IncrementDisplayBalances({{CurrencyType::Coins, -100}, {CurrencyType::Gems, -5}});
  EXPECT_EQ(stage.TextOf(bar.MoneyBalanceText), "600");
  // The gems would drop to 10, but outside a game they wait for the pause after the coins.
  EXPECT_EQ(stage.TextOf(bar.StellarPointBalanceText), "15");

  stage.CloseBar();  // in the middle of the pause
  // Lets the rest of the pause run out, so a callback that still used the closed bar would get its
  // chance to run.
  stage.Wait(2);
}

TEST(TopBarBalances, ShowNoDebtForABetThatNeedsCoinsInFlight) {
  TopBarStage stage;
  TopBarView& bar = stage.ShowBar();
  bar.HandlePlayStarted();
  stage.Wallets().IncrementDisplayBalance(CurrencyType::Coins, -5000);
  // 1,000 - 5,000 is below zero, and the bar stops at 0.
  EXPECT_EQ(stage.TextOf(bar.MoneyBalanceText), "0");
}

template <class Bar>
class PopupWith final : public views::RootView {
 public:
  Ref<Bar> Balance{"_bar"};
};

TEST(SingleCurrencyBar, CountsFromTheStoredCoinsAndHandsTheirFlightBack) {
  TopBarStage stage;
  TopBarView& main = stage.ShowBar();
  auto& animations = stage.Container().Get<ICollectionAnimationModel>();
  stage.Container().Get<wallet::IStoredWalletBalanceModel>().StoreBalanceValues(
      wallet::StoredWalletBalanceViewType::UncollectedRewards);
  // Comes after the balances were stored, so the popup has to open with 1,000 and not 1,500.
  stage.Wallets().IncrementDisplayBalance(CurrencyType::Coins, 500);

  auto& popup = stage.Show<PopupWith<CoinsTopbarView>>(views::ViewDefinitions::ProfileView, Growth::Minimal);
  int counts = 0;
  popup.Balance->IncrementalAnimationFinished() += [&] { ++counts; };
  EXPECT_EQ(stage.TextOf(popup.Balance->Balance), "1,000");
  EXPECT_EQ(animations.GetTarget(CollectionItemType::Coins), &popup.Balance->Balance->Rect());

  stage.Wallets().IncrementDisplayBalances({{CurrencyType::Coins, 7}, {CurrencyType::Diamonds, 9}});
  stage.Wait(1.5f);
  // The bar is given the full balance, 1,000 + 500 + 7, so it catches up on the earlier 500 in one
  // count. The diamonds must not add a second.
  EXPECT_EQ(stage.TextOf(popup.Balance->Balance), "1,507");
  EXPECT_EQ(counts, 1);
  popup.Balance->SetTopbarActive(false);
  EXPECT_FALSE(popup.Balance->Balance->Owner().IsActiveInHierarchy());

  stage.Views().CloseView(popup);
  EXPECT_EQ(animations.GetTarget(CollectionItemType::Coins), &main.MoneyBalanceText->Rect());

  int announcements = 0;
  // Subscribed after the popup has closed, so the one announcement counted is that of the main
  // bar.
  animations.AnimationTargetsRemoved += [&] { ++announcements; };
  stage.CloseBar();
  EXPECT_EQ(animations.GetTarget(CollectionItemType::Coins), nullptr);
  EXPECT_EQ(announcements, 1);
}

TEST(SingleCurrencyBar, OfDiamondsLeavesWithoutAWord) {
  TopBarStage stage;
  auto& animations = stage.Container().Get<ICollectionAnimationModel>();
  // Fails the test if the bar announces its removal, as the coins bar does.
  animations.AnimationTargetsRemoved += [] { ADD_FAILURE(); };
  stage.Wallets().IncrementDisplayBalances({{CurrencyType::Coins, 7}, {CurrencyType::Diamonds, 9}});
  auto& popup = stage.Show<PopupWith<DiamondsTopbarView>>(views::ViewDefinitions::ProfileView);
  EXPECT_EQ(stage.TextOf(popup.Balance->Balance), "9");
  EXPECT_NE(animations.GetTarget(CollectionItemType::Diamonds), nullptr);
  stage.Views().CloseView(popup);
  EXPECT_EQ(animations.GetTarget(CollectionItemType::Diamonds), nullptr);
}

}  // namespace
}  // namespace qs::topbar
