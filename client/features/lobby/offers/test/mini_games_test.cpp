/*
 * Checks the lobby's mini games panel, which counts down to a hold-and-spin bonus and lets the
 * player skip the wait for diamonds. The fixture fills the fake bonus and the wallet before it
 * opens the view. A skip runs in stages: a click asks for confirmation, the answer starts the skip
 * and raises the loading panel, and the result takes it down and updates the balance. Later tests
 * interrupt that path by failing, by closing the lobby or by abandoning the skip.
 */
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/features/lobby/offers/test/offers_stage.h"
#include "client/features/lobby/offers/ui/lobby_mini_games_view.h"

namespace qs::lobby {
namespace {

using wallet::DiamondTradeStatus;

class MiniGamesTest : public testing::Test {
 protected:
  MiniGamesTest() {
    _bonus.Wait = TimeSpan::FromMinutes(90);
    _bonus.IsTradeOn = true;
    _bonus.Price = 50;
    // The balance equals the price, the smallest amount that still counts as enough.
    SetDiamonds(50);
    _view = &_stage.Show<LobbyMiniGamesView>();
  }

  void SetDiamonds(std::int64_t count) {
    // The server's balance does not reach the display by itself. Tests that set only the first
    // check that a finished skip synchronises the second.
    _stage.Wallets->SetServerBalance(kDiamonds, count);
    _stage.Wallets->SynchroniseDisplayBalance(kDiamonds);
  }
  bool Is(const char* parameter) const { return _view->MiniGameAnimator->GetBool(parameter); }
  wallet::DiamondTradeButtonsItemView& Buttons() const { return *_view->DiamondTradeButtons; }
  void Spend(DiamondTradeStatus answer) {
    // The click has to come first, since it raises the question that the dispatched answer belongs
    // to.
    Buttons().UnlockButton->Click();
    _bonus.Answer->Dispatch(answer);
  }
  bool IsLoading() { return _stage.UiState().GetActiveStatus(app::UIState::ShowingLoadingPanel); }

  static constexpr auto kDiamonds = wallet::CurrencyType::Diamonds;
  OffersStage _stage;
  FakeHoldAndSpin& _bonus = *_stage.Features.Bonus;
  LobbyMiniGamesView* _view = nullptr;
};

TEST_F(MiniGamesTest, FollowsTheTimeAndTheStackAndHidesWithoutABonus) {
  EXPECT_EQ(_stage.TextOf(_view->HoldAndSpinTimerDisplay), "01:30:00");
  EXPECT_TRUE(_view->Content->IsActive());
  _bonus.Wait = {};
  // The timer follows on the next frame, whereas the stack below takes effect as soon as it is
  // set.
  _stage.Step();
  EXPECT_EQ(_stage.TextOf(_view->HoldAndSpinTimerDisplay), "00:00:00");

  // One play shows no notification icon and three do. The last round leaves neither waiting time
  // nor plays, so the content hides, and the hidden counter keeps its 3.
  for (const int stack : {1, 3, 0}) {
    _bonus.Stack.Set(stack);
    EXPECT_EQ(Is("isBonusReady"), stack > 0);
    EXPECT_EQ(_view->Content->IsActive(), stack > 0);
    EXPECT_EQ(_view->AvailableNotification->NotificationIcon->IsActive(), stack == 3);
  }
  EXPECT_EQ(_stage.TextOf(_view->AvailableNotification->QuantityOfPlaysDisplay), "3") << "the last number shown";
}

TEST_F(MiniGamesTest, OffersTheSkipByPriceAndBalance) {
  EXPECT_TRUE(Is("isHardCurrencyEnabled") && Is("hasEnoughDiamonds"));
  EXPECT_EQ(_stage.TextOf(Buttons().UnlockCost), "50");

  SetDiamonds(49);
  EXPECT_FALSE(Is("hasEnoughDiamonds"));
  // With 49 diamonds against a price of 50 this click must not ask for confirmation. The two
  // recorded calls come from the other two buttons.
  Buttons().UnlockButton->Click();
  Buttons().NotEnoughButton->Click();
  Buttons().Tooltip->TooltipButton->Click();
  EXPECT_THAT(_bonus.Calls, ElementsAre("get more hold_and_spin", "diamond shop"));

  // A price of zero means that no skip is on offer, whatever the balance.
  _bonus.Price = 0;
  _bonus.DiamondSkipCostUpdate();
  EXPECT_FALSE(Is("isHardCurrencyEnabled"));

  _view->Owner().SetActive(false);
  // The price changes without an event while the view is inactive, so activating the view must
  // read it again.
  _bonus.Price = 40;
  _view->Owner().SetActive(true);
  _stage.Step();
  EXPECT_TRUE(Is("isHardCurrencyEnabled") && Is("hasEnoughDiamonds"));

  _bonus.IsTradeOn = false;
  _bonus.DiamondSkipCostUpdate();
  EXPECT_FALSE(Is("isHardCurrencyEnabled"));
}

TEST_F(MiniGamesTest, SkipsOnlyAfterTheConfirmation) {
  Spend(DiamondTradeStatus::Cancelled);
  EXPECT_FALSE(IsLoading());
  Spend(DiamondTradeStatus::Accepted);
  // The cancelled attempt leaves only its question behind, and the accepted one a question and a
  // skip.
  EXPECT_THAT(_bonus.Calls, ElementsAre("ask 50", "ask 50", "skip"));
  EXPECT_TRUE(IsLoading());

  _stage.Wallets->SetServerBalance(kDiamonds, 0);
  _bonus.Skip.TrySetResult();
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(_stage.Wallets->DisplayBalance(kDiamonds), 0);
  EXPECT_FALSE(Is("hasEnoughDiamonds"));
}

TEST_F(MiniGamesTest, ReportsAFailedSkipUnlessTheLobbyHasClosed) {
  const auto refusal = std::make_exception_ptr(Exception("refused"));
  Spend(DiamondTradeStatus::Accepted);
  // Puts a fresh Skip in place before the first one fails, so that the second attempt has a
  // pending one to wait for.
  std::exchange(_bonus.Skip, {}).TrySetException(refusal);
  EXPECT_FALSE(IsLoading());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_BONUS_CLAIM");
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Exception(), refusal);

  Spend(DiamondTradeStatus::Accepted);
  _stage.CloseScreen();
  _bonus.Skip.TrySetException(refusal);
  // A failure after closing still removes the loading panel but adds no second report.
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(_stage.Errors().Reports.size(), 1u);
}

TEST_F(MiniGamesTest, ASkipThatOutlivesTheLobbyStillUpdatesTheBalance) {
  Spend(DiamondTradeStatus::Accepted);
  _stage.CloseScreen();
  _stage.Wallets->SetServerBalance(kDiamonds, 0);
  _bonus.Skip.TrySetResult();
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(_stage.Wallets->DisplayBalance(kDiamonds), 0);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_F(MiniGamesTest, AnAnswerAfterTheLobbyHasClosedSpendsNothing) {
  Buttons().UnlockButton->Click();
  _stage.CloseScreen();
  _bonus.Answer->Dispatch(DiamondTradeStatus::Accepted);
  EXPECT_THAT(_bonus.Calls, ElementsAre("ask 50"));
}

TEST_F(MiniGamesTest, AnAbandonedSkipRemovesTheLoadingPanel) {
  Spend(DiamondTradeStatus::Accepted);
  // Drops the skip with neither a result nor an exception. The loading panel must not wait forever
  // for one.
  _bonus.Skip = {};
  EXPECT_FALSE(IsLoading());
}

}  // namespace

}  // namespace qs::lobby
