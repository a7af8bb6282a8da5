/*
 * Checks the payment tile through its stages: buying, waiting for payment, claiming all rewards,
 * and the footer when nothing can be done. A purchase stays pending in _neighbours until Succeed,
 * Fail or Cancel is called; a success starts a refresh in _pack, and a claim starts a trade there,
 * both of which the test completes. The loading panel covers these waits and has to be ended once
 * on each way out. If the pack vanishes during a wait, the expired popup is held back until the
 * wait and its popup are over.
 */
#include "client/features/missions/progress_pack/screen/test/progress_pack_screen_fixture.h"
#include "client/features/store/transaction_result.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class ProgressPackPaymentTileTest : public ProgressPackScreenFixture {
 protected:
  using Tile = MissionProgressPackPaymentTileView;

  // The parts that are shown, out of the buy button, the claim button and the footer.
  static std::string Shown(const Tile& tile) {
    // The names of all shown parts are joined, so comparing with a single word also proves that
    // the others are hidden. A buy and a claim button together would give "buyclaim".
    std::string shown;
    if (tile.BuyButton->Owner().IsActive() && tile.BuyTexts->IsActive()) shown += "buy";
    if (tile.ClaimButton->Owner().IsActive() && tile.ClaimTexts->IsActive()) shown += "claim";
    if (tile.DisabledFooter->IsActive()) shown += "footer";
    return shown;
  }
  // Leaves the purchase pending, so the caller has to end it through _neighbours.
  void Buy() {
    _stage.Tap(OpenPack().PaymentTile().BuyButton);
    EXPECT_TRUE(IsLoading());
  }
  void FailWith(const CompletionSource<>& request) {
    request.TrySetException(std::make_exception_ptr(Exception("no connection")));
  }
};

TEST_F(ProgressPackPaymentTileTest, ShowsWhatCanBeDone) {
  _pack->TotalCoins = 9999;
  auto& tile = OpenPack().PaymentTile();
  EXPECT_EQ(Shown(tile), "buy");
  EXPECT_EQ(tile.Price->GetText(), "$9.99");
  const auto total = [&](std::int64_t coins) {
    // The fixture has a text for this key, so the label is given it before the update fills in the
    // amount.
    tile.TotalCoins->TranslationKey = "PACK:TOTAL";
    _pack->TotalCoins = coins;
    _pack->ProgressPackUpdated();
    return tile.TotalCoins->Label->GetText();
  };
  EXPECT_EQ(total(9999), "9999 coins");
  // Amounts are written out up to 9999 and shortened from 10,000 on, with the thousands letter
  // that the fixture defines.
  EXPECT_EQ(total(10'000), "10K coins");

  _pack->IsPaid = true;
  _pack->ProgressPackUpdated();
  // Paid, but no token is held, so there is nothing to buy or to claim. Holding token 1 is enough
  // to bring up the claim button.
  EXPECT_EQ(Shown(tile), "footer");
  _pack->HeldTokens = {1};
  _pack->ProgressPackUpdated();
  EXPECT_EQ(Shown(tile), "claim");
}

TEST_F(ProgressPackPaymentTileTest, BuysThePack) {
  auto& tile = OpenPack().PaymentTile();
  _stage.Tap(tile.BuyButton);
  EXPECT_TRUE(IsLoading());
  // A success without a transaction result is accepted. It starts the refresh that is completed
  // below.
  _neighbours->Succeed(nullptr);
  EXPECT_TRUE(IsLoading()) << "until the payment is seen";
  _pack->IsPaid = true;
  _pack->ProgressPackUpdated();
  // The payment has already been seen in the update, so the failed refresh must neither be
  // reported nor keep the completed popup from opening.
  FailWith(_pack->Refreshes.back());  // he has paid all the same
  EXPECT_TRUE(IsLoadingBalanced());
  EXPECT_EQ(Shown(tile), "footer");
  auto& completed = Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackPaymentCompletedPopup);
  _stage.Tap(completed.CloseButton);
  _stage.Step(5);
  EXPECT_TRUE(IsPackOpen());
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_F(ProgressPackPaymentTileTest, CanBuyAgainAfterCancelling) {
  auto& tile = OpenPack().PaymentTile();
  _stage.Tap(tile.BuyButton);
  _neighbours->Cancel();
  EXPECT_TRUE(IsLoadingBalanced());
  _stage.Step(2);
  _stage.Tap(tile.BuyButton);
  // "buy" stands for the tap and "purchase" for the request to the store. The second pair shows
  // that cancelling leaves the tile usable.
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "buy", "purchase", "buy", "purchase"));
}

TEST_F(ProgressPackPaymentTileTest, ClosesThePackAfterAFailure) {
  Buy();
  _neighbours->Fail(errors::Error("ERROR_PAYMENT_FAILED", ""));
  EXPECT_TRUE(IsLoadingBalanced());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_PAYMENT_FAILED");
  // The failure alone does not close the pack. It waits for the report's callback, which the test
  // runs in place of the player.
  EXPECT_TRUE(IsPackOpen());
  _stage.Errors().Reports[0].Callback();
  _stage.WaitUntil([&] { return !IsPackOpen(); });
}

TEST_F(ProgressPackPaymentTileTest, EndsThePanelWhenThePurchaseIsDropped) {
  Buy();
  // Clearing the functions destroys them without calling any. The panel has to end even so,
  // through the release of what they hold.
  _neighbours->Succeed = nullptr;
  _neighbours->Fail = nullptr;
  _neighbours->Cancel = nullptr;
  EXPECT_TRUE(IsLoadingBalanced());
}

TEST_F(ProgressPackPaymentTileTest, ClaimsAllRewards) {
  _pack->IsPaid = true;
  _pack->AddObjective(1, Status::Completed, {rewards::samples::Coins(40)});
  _pack->HeldTokens = {1};
  PayCoins(100);
  // Brings the counter to 100 before the claim. Without this, the later checks would have no known
  // starting value.
  Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
  auto& tile = OpenPack().PaymentTile();
  _stage.Tap(tile.ClaimButton);
  EXPECT_TRUE(IsLoading());
  // The wallet holds 140 from here on, as the backend pays before the rewards are shown. The
  // counter must stay at 100 until the coins land, and then gain the 40.
  PayCoins(140);
  _pack->HeldTokens.clear();
  _pack->ProgressPackUpdated();
  _pack->Trades.back().TrySetResult(Granted({rewards::samples::Coins(40)}));
  EXPECT_TRUE(IsLoadingBalanced());
  EXPECT_EQ(Shown(tile), "footer");

  auto& popup = Popup<rewards::UncollectedRewardsView>(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup);
  EXPECT_EQ(CoinCounter(), 100);
  _stage.Tap(popup.ClaimButton);
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup); });
  // Tapping the claim button starts the flight, but the counter only changes once that flight is
  // completed.
  ASSERT_EQ(_flying.size(), 1u);
  EXPECT_EQ(CoinCounter(), 100);
  Flights().CompleteCollectionAnimation(_flying[0]);
  EXPECT_EQ(CoinCounter(), 140);
  EXPECT_TRUE(IsPackOpen());
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "claim all, the last"));

  // A token gained after the claim has to enable the button again, so a finished claim must not
  // leave it blocked.
  _pack->HeldTokens = {2};
  _pack->ProgressPackUpdated();
  EXPECT_TRUE(_stage.CanTap(tile.ClaimButton)) << "the next objective's rewards";
}

TEST_F(ProgressPackPaymentTileTest, ReportsAClaimThatFailsButNotOneThatIsCutOff) {
  _pack->IsPaid = true;
  _pack->HeldTokens = {1};
  // The order matters, because the reports add up: none after the claim that is cut off, one after
  // the claim that fails.
  for (const bool isCutOff : {true, false}) {
    SCOPED_TRACE(isCutOff);
    auto& view = OpenPack();
    _stage.Tap(view.PaymentTile().ClaimButton);
    if (isCutOff) {
      _stage.Views().CloseView(view);
      _stage.WaitUntil([&] { return !IsPackOpen(); });
      _stage.Step(3);
    } else {
      _pack->Trades.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
    }
    EXPECT_TRUE(IsLoadingBalanced());
    ASSERT_EQ(_stage.Errors().Reports.size(), isCutOff ? 0u : 1u);
  }
  _stage.Errors().Reports[0].Callback();
  _stage.Step(30);
  EXPECT_FALSE(IsPackOpen());
}

// The expired popup would replace the popup with the player's rewards, so it comes after it.
TEST_F(ProgressPackPaymentTileTest, OutlivesThePackDuringAnyWait) {
  // Five frames give the expired popup the chance to push in too early. The rewards popup is left
  // by its claim button, the others by their close button.
  const auto leavePopup = [this](const views::CataloguedView& view) {
    auto& popup = Popup<views::RootView>(view);
    _stage.Step(5);
    EXPECT_TRUE(IsOpen(view)) << "the expired popup waits";
    auto* rewards = dynamic_cast<rewards::UncollectedRewardsView*>(&popup);
    _stage.Tap(rewards ? rewards->ClaimButton : dynamic_cast<views::BaseClosableView&>(popup).CloseButton);
  };
  // Removes the pack during a wait and checks that the wait goes on: the panel still shows and the
  // expired popup has not opened.
  const auto vanish = [this] {
    _pack->Pack = nullptr;
    _pack->ProgressPackUpdated();
    _stage.Step(5);
    EXPECT_TRUE(IsLoading());
    EXPECT_FALSE(IsOpen(ViewDefinitions::MissionProgressPackExpiredPopup));
  };
  const std::vector<std::pair<std::string, std::function<void()>>> cases = {
      {"purchase",
       [&] {
         Buy();
         vanish();
         _neighbours->Succeed(nullptr);
         _pack->Refreshes.back().TrySetResult();
         leavePopup(ViewDefinitions::MissionProgressPackPaymentCompletedPopup);
       }},
      {"cancelled purchase",
       [&] {
         Buy();
         vanish();
         // Cancelling brings no popup of its own, so the expired popup may follow directly.
         _neighbours->Cancel();
       }},
      {"refresh",
       [&] {
         Buy();
         _neighbours->Succeed(nullptr);
         // Here the purchase has already succeeded and only the refresh is pending.
         vanish();
         _pack->Refreshes.back().TrySetResult();
         leavePopup(ViewDefinitions::MissionProgressPackPaymentCompletedPopup);
       }},
      {"claim",
       [&] {
         _pack->IsPaid = true;
         _pack->HeldTokens = {1};
         _stage.Tap(OpenPack().PaymentTile().ClaimButton);
         vanish();
         // Even an empty grant opens the rewards popup.
         _pack->Trades.back().TrySetResult(Granted({}));
         leavePopup(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup);
       }},
  };
  // Each round gets a new pack and an empty call list. IsPaid and HeldTokens are not reset, so the
  // claim case has to stay last: after it, the tile would no longer offer to buy.
  for (const auto& [wait, play] : cases) {
    SCOPED_TRACE(wait);
    _pack->Pack = std::make_shared<Mission>();
    _neighbours->Calls.clear();
    play();
    EXPECT_TRUE(IsLoadingBalanced());
    _stage.Tap(Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackExpiredPopup).CloseButton);
    _stage.WaitUntil([&] { return !IsPackOpen(); });
    _stage.Step(3);
    EXPECT_EQ(std::ranges::count(_neighbours->Calls, "expired"), 1);
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
  }
}

}  // namespace
}  // namespace qs::missions
