/*
 * Plays whole rounds on a staged screen and checks what the screen tells the game in each: bets,
 * cash-outs, losses, network loss, pauses and leaving. The crash points are fixed by Open, and the
 * test gives the backend's answers by calling the view. Events are collected by the fixture as
 * short strings, and reading them also empties the collection, so each expectation covers what
 * came since the last reading. StartRoundWithBet and WaitForRound throw away what was told until
 * the round runs.
 */
#include "client/features/crash/test/crash_screen_fixture.h"
#include "engine/testing/test_clock.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CrashRounds : public CrashScreenFixture {};

TEST_F(CrashRounds, PayABetThatIsCashedOutInTime) {
  auto& view = Open({1.75f, 2});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  _stage.Wait(4);
  _stage.Tap(view.BetPanel->CashOut);
  EXPECT_FALSE(_stage.CanTap(view.BetPanel->CashOut));
  // The bet of 100 times 1.51 gives 151. The win itself is not told yet, because the cash-out has
  // no answer.
  EXPECT_THAT(ToldAfter(0.1f), ElementsAre("cash out 151 at 1.51"));
  view.CashOutSuccessful();
  EXPECT_THAT(ToldAfter(2.5f), ElementsAre("won 151", "ended with 151"));
  EXPECT_TRUE(_stage.Shows("151"));
  WaitForCountdown();
  EXPECT_THAT(Told(), IsEmpty());
  EXPECT_TRUE(_stage.CanTap(view.BetPanel->PlaceBet));
}

TEST_F(CrashRounds, BeginEvenIfTheDevicesClockIsSetBack) {
  Open({2});
  WaitForCountdown();
  // The model's server time reads this clock too. A countdown that waited for a moment on it would
  // now take an hour longer, far beyond the limit of 20 in WaitForRound.
  _stage.Clock().Set(DateTime::UtcNow() - TimeSpan::FromHours(1));
  WaitForRound();
}

TEST_F(CrashRounds, WaitUntilALostBetIsSettled) {
  auto& view = Open({1.25f, 2});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  EXPECT_THAT(ToldAfter(20), ElementsAre("lost 100", "ended with 0"));
  // The round has ended, and the delay of 3 seconds is long over, yet no countdown may begin
  // before the lost bet's report is answered. A failure counts as an answer too.
  EXPECT_FALSE(view.CountdownView->Countdown->IsActive());
  view.CrashReportFailure();
  WaitForCountdown();
}

TEST_F(CrashRounds, PlaceTheBetOfTheNextRoundWhenItBegins) {
  auto& view = Open({1.25f, 1.25f});
  WaitForRound();
  _stage.Tap(view.BetPanel->PlaceNextBet);
  EXPECT_THAT(Told(), ElementsAre("next bet 100"));
  EXPECT_FALSE(_stage.CanTap(view.BetPanel->PlaceNextBet));
  WaitForCountdown();
  // The first round was only watched, so it loses 0. The bet for the next round was merely noted
  // at the tap, and is placed after that round has ended.
  EXPECT_THAT(Told(), ElementsAre("lost 0", "ended with 0, the next bet waits", "bet 100"));
  view.PlaceBetForNextRoundSuccessful(false);
  WaitForRound();
  // Cashing out is possible only with a stake in the round, so this shows that the early bet has
  // been taken over.
  EXPECT_TRUE(_stage.CanTap(view.BetPanel->CashOut));
}

TEST_F(CrashRounds, PlaceAFreeGameForTheNextRound) {
  FreeGameBet = 200;
  auto& view = Open({1.25f});
  WaitForRound();
  _stage.Tap(view.BetPanel->NextFreeGame);
  WaitForCountdown();
  // Nothing was read since the tap, so the list starts with the press and shows the whole order up
  // to the placing of the free bet.
  EXPECT_THAT(Told(), ElementsAre("next free bet 200", "lost 0", "ended with 0, the next bet waits", "free bet 200"));
}

TEST_F(CrashRounds, PayAFreeGameAtTheGrandMultiplier) {
  FreeGameBet = 200;
  auto& view = Open({100});
  StartRoundWithBet(view.BetPanel->FreeGame);
  // The free game is used up once it is placed. The win must come from the 200 kept with the bet,
  // 200 times 100, and not from a new look at this value.
  FreeGameBet = 0;
  EXPECT_THAT(ToldAfter(70), ElementsAre("grand 20000"));
  view.CashOutSuccessful();
  EXPECT_THAT(Told(), ElementsAre("won 20000", "ended with 20000"));
  EXPECT_TRUE(_stage.Shows("x100.00"));
  // The free game's 200 must not replace the bet that the player has chosen.
  EXPECT_EQ(view.BetPanel->Bet(), 100);
  WaitForCountdown();
}

// The frame after the tap is the one that ends the round.
TEST_F(CrashRounds, PayACashOutPressedInTheLastMoment) {
  auto& view = Open({1.5f, 1.5f});
  const struct {
    float GrandMultiplier;
    Strings Sent, Paid;
  } cases[] = {{100, {"cash out 149 at 1.49"}, {"won 149", "ended with 149"}},
               {1.5f, {"grand 150"}, {"won 150", "ended with 150"}}};
  // Both rounds crash at 1.5. With the grand multiplier at 100 the press counts at 1.49 and pays
  // 149, while with it at 1.5 the round's end pays 150 in place of the cash-out.
  for (const auto& each : cases) {
    Model->GrandMultiplier = each.GrandMultiplier;
    StartRoundWithBet(view.BetPanel->PlaceBet);
    _stage.WaitUntil([&] { return view.RunningView->MultiplierView->MultiplierText->GetText() == "1.49"; });
    _stage.Step();
    view.BetPanel->CashOut->Click();
    // This one frame handles both the press and the end of the round, so only one of the two may
    // be told.
    _stage.Step();
    EXPECT_EQ(Told(), each.Sent);
    EXPECT_FALSE(view.RunningView->Multiplier->IsActive());
    view.CashOutSuccessful();
    EXPECT_EQ(Told(), each.Paid);
    WaitForCountdown();
  }
}

TEST_F(CrashRounds, SettleABetAsItWasPlaced) {
  Model->ServerTime = [] { return DateTime::FromUnixSeconds(40); };
  Model->LoadGameTimestamp = 50;  // the client's clock is slow
  auto& view = Open({1.25f});
  std::vector<std::int64_t> timestamps;
  view.BetPlaced += [&](BetPlacedPayload bet) { timestamps.push_back(bet.Timestamp); };
  _stage.Tap(view.BetPanel->PlaceBet);
  view.PlaceBetFailure(false);
  _stage.Tap(view.BetPanel->PlaceBet);
  // The server's time of 40 lies before the load at 50, so the first bet gets 51. The second gets
  // 52 although the time stands still: timestamps must rise even after a refusal.
  EXPECT_THAT(timestamps, ElementsAre(51, 52));
  view.SetBet(500);  // as an offer does
  view.PlaceBetSuccessful(false);
  WaitForRound();
  // The loss is the 100 that was placed, not the 500 chosen while the answer was pending.
  EXPECT_THAT(ToldAfter(20), ElementsAre("lost 100", "ended with 0"));
}

TEST_F(CrashRounds, AreNotFrozenByARefusedBet) {
  auto& view = Open({1.25f, 1.25f});
  _stage.Tap(view.BetPanel->PlaceBet);
  _stage.Wait(10);
  // Ten seconds are well past the delay of 3, so it is the unanswered bet that holds the round
  // back.
  EXPECT_FALSE(view.RunningView->Multiplier->IsActive());
  view.PlaceBetFailure(false);
  EXPECT_TRUE(view.RunningView->Multiplier->IsActive());
  // The refused bet still appears as "bet 100", since nothing has been read since the tap, but the
  // round then costs 0.
  EXPECT_THAT(ToldAfter(4), ElementsAre("bet 100", "lost 0", "ended with 0"));
}

TEST_F(CrashRounds, SettleTheBetAsLostAfterAFailedCashOut) {
  auto& view = Open({1.5f, 1.25f});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  _stage.Tap(view.BetPanel->CashOut);
  _stage.Step();
  view.CashOutFailure();
  // A failed cash-out leaves the bet in play, so the player may try again until the crash at 1.5.
  EXPECT_TRUE(_stage.CanTap(view.BetPanel->CashOut));
  Told();
  EXPECT_THAT(ToldAfter(6), ElementsAre("lost 100", "ended with 0"));
}

TEST_F(CrashRounds, CountAWinOnceTheNetworkIsBack) {
  auto& view = Open({1.5f, 1.25f});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  _stage.Wait(2);
  _stage.Tap(view.BetPanel->CashOut);
  _stage.Step();
  Told();
  LoseNetwork();
  EXPECT_THAT(ToldAfter(10), IsEmpty());
  FindNetwork();
  EXPECT_THAT(ToldAfter(10), IsEmpty()) << "the cash-out has no answer yet";
  view.CashOutSuccessful();
  // Told without any further waiting: the round had already run out, and the answer was the last
  // thing missing. The win is still the 126 of the moment of the press.
  EXPECT_THAT(Told(), ElementsAre("won 126", "ended with 126"));
  WaitForCountdown();
}

TEST_F(CrashRounds, WaitWithABetWhileThePlayerCannotCashOut) {
  auto& view = Open({1.25f, 1.5f});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  _stage.Wait(1);
  Told();
  LoseNetwork();
  // One frame lets the screen take in the loss, so that the amount read next is the one it has to
  // hold.
  _stage.Step();
  const std::string win = _stage.TextOf(view.RunningView->WinAmountText);
  EXPECT_THAT(ToldAfter(30), IsEmpty());
  EXPECT_EQ(_stage.TextOf(view.RunningView->WinAmountText), win);
  FindNetwork();
  EXPECT_TRUE(_stage.CanTap(view.BetPanel->CashOut));
  // The round goes on from where it stood and crashes at 1.25 within these seconds, instead of
  // having been lost during the break.
  EXPECT_THAT(ToldAfter(6), ElementsAre("lost 100", "ended with 0"));
}

TEST_F(CrashRounds, KeepABetThatTheNetworksLossDelays) {
  auto& view = Open({1.25f, 1.5f});
  WaitForRound();
  _stage.Tap(view.BetPanel->PlaceNextBet);
  _stage.WaitUntil([&] { return view.EndedView->LoseContainer->IsActive(); });
  LoseNetwork();
  // Twice the delay between rounds, so that the next round would have begun by now if the network
  // were there. The answer to its bet arrives during the loss.
  _stage.Wait(6);
  view.PlaceBetForNextRoundSuccessful(false);
  FindNetwork();
  WaitForRound();
  EXPECT_TRUE(_stage.CanTap(view.BetPanel->CashOut));
}

TEST_F(CrashRounds, WaitForTheOtherPlayers) {
  // Drops the 20 rounds that the fixture has queued.
  Model->SetRoundsData({});
  auto& view = Open({1.25f});
  EXPECT_THAT(ToldAfter(11), ElementsAre("rounds wanted"));
  EXPECT_THAT(ToldAfter(10), ElementsAre("no rounds"));
  AddRounds(1);
  view.RoundsDataFetchSuccessful();
  WaitForRound();
  // Only one round was added, so the screen runs dry again after it and repeats both messages.
  EXPECT_THAT(ToldAfter(20), ElementsAre("lost 0", "ended with 0", "rounds wanted", "no rounds"));
}

TEST_F(CrashRounds, StopWhileATutorialIsShownAndWhenThePlayerLeaves) {
  auto& view = Open({1.25f});
  _stage.Tap(view.BetPanel->PlaceBet);
  view.Pause();
  // The answer arrives during the pause and must be kept without starting the round.
  view.PlaceBetSuccessful(false);
  _stage.Wait(10);
  EXPECT_FALSE(view.RunningView->Multiplier->IsActive());
  view.UnPause();
  // Accepting the bet and resuming must not list the player twice.
  EXPECT_EQ(std::ranges::count(_stage.Texts(), CrashGameViewModel::PlayerName), 1);
  WaitForRound();
  EXPECT_FALSE(_stage.CanTap(view.BetPanel->Home)) << "the bet is still open";
  _stage.Wait(3);
  view.CrashReportSuccessful();
  WaitForCountdown();
  Told();
  _stage.Tap(view.BetPanel->Home);
  // Twenty seconds would be enough for another round, so "home" alone shows that leaving has
  // stopped them.
  EXPECT_THAT(ToldAfter(20), ElementsAre("home"));
  view.Dispose();
  _stage.Step();
}

}  // namespace
}  // namespace qs::crash
