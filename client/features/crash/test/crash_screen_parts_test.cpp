/*
 * Checks single parts of the crash screen: rounding and speed of the multiplier, announcements,
 * earlier results, the choice of a bet, the end panel and the trail. Most cases open the whole
 * screen through the fixture, while the rounding is called directly and the trail is opened by
 * itself. Tables of inputs and expected values carry the rules, and their rows are chosen around
 * the limits.
 */
#include "client/features/crash/test/crash_screen_fixture.h"
#include "client/features/crash/ui/crash_game_character_new_trail.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;

class CrashScreenParts : public CrashScreenFixture {
 protected:
  Strings Results() {
    Strings results;
    // Reads the children of the container and not a list in the model, so results that are still
    // fading out are included.
    for (const auto& each : _view->PreviousResults->Container->Owner().GetAllInChildren<CrashGameResultView>()) {
      results.push_back(each->ResultText->GetText());
    }
    return results;
  }
};

TEST_F(CrashScreenParts, RoundAMultiplierToTheEvenHundredth) {
  const struct {
    float Value, Shown;
  } cases[] = {{1.125f, 1.12f}, {1.135f, 1.14f}, {2.34f, 2.34f}, {2.3449f, 2.34f}};
  // Halves go to the even neighbour: 112.5 hundredths become 112, but 113.5 become 114. The floats
  // are compared exactly, so the result must be the very float nearest to the two decimals.
  for (const auto& each : cases) EXPECT_EQ(CrashGameRunningView::TruncateMultiplier(each.Value), each.Shown);
}

TEST_F(CrashScreenParts, StallBelowATargetOfThreeDecimals) {
  auto& view = Open({2.345f});
  StartRoundWithBet(view.BetPanel->PlaceBet);
  EXPECT_THAT(ToldAfter(55), ElementsAre());
  // The target 2.345 is itself shown as 2.34, so the display stands just below it for a while. The
  // round must still end within the next ten seconds and not hang there.
  EXPECT_EQ(view.RunningView->MultiplierView->MultiplierText->GetText(), "2.34");
  EXPECT_THAT(ToldAfter(10), ElementsAre("lost 100", "ended with 0"));
}

TEST_F(CrashScreenParts, RunFasterForThoseWhoOnlyWatch) {
  auto& view = Open({4});
  WaitForRound();
  _stage.Wait(4 + 2.64f);
  // Two digits suffice: anything from 3.00 to 3.09 passes, so a frame more or less does not
  // matter.
  EXPECT_EQ(view.RunningView->MultiplierView->MultiplierText->GetText().substr(0, 3), "3.0");
}

TEST_F(CrashScreenParts, AnnounceEachPlayerWhoCashesOut) {
  // A reference into the model's current round, changed before Open so that the screen starts with
  // these players.
  auto& players = Model->CurrentRound()->Players;
  players.clear();
  for (const float each : {1.3f, 1.1f, 1.3f, 1.9f}) {
    players.push_back(std::make_shared<CrashGameRoundPlayer>(CrashGameRoundPlayer{.Multiplier = each}));
  }
  std::vector<float> announced;
  Open({1.5f}).RunningView->MultiplierReached += [&](float multiplier) { announced.push_back(multiplier); };
  WaitForRound();
  _stage.Wait(3);
  // The players were entered out of order and two share 1.3, yet the values come in rising order
  // and once each. The crash at 1.5 comes before 1.9, which is never announced.
  EXPECT_THAT(announced, ElementsAre(1.1f, 1.3f));
}

TEST_F(CrashScreenParts, ListTheLastResults) {
  // Twelve results, of which the oldest two, 1 and 2, no longer appear. The last entry is the
  // placeholder for the round to come, and 100 is written without decimals.
  Model->PreviousMultipliers = {1, 2, 3, 4, 5, 6, 7, 8.5f, 9, 10, 11, 100};
  Open({1.25f});
  // The first one still fades out.
  EXPECT_THAT(Results(), ElementsAre("3.00", "4.00", "5.00", "6.00", "7.00", "8.50", "9.00", "10.00", "11.00", "100",
                                     CrashGamePreviousResultListView::DefaultResultValue));
  WaitForRound();
  _stage.Wait(2);
  // The crash has put its multiplier where the placeholder stood.
  EXPECT_EQ(Results().back(), "1.25");
}

TEST_F(CrashScreenParts, ChooseABetThatThePlayerCanAfford) {
  auto& panel = *Open({2}).BetPanel;
  // The start bet of 100 is also the smallest one.
  EXPECT_FALSE(_stage.CanTap(panel.Minus));
  _stage.Tap(panel.Plus);
  EXPECT_EQ(panel.Bet(), 200);
  const struct {
    std::int64_t Balance, MaxBet;
  } cases[] = {{1000, 500}, {499, 200}, {50, 100}};
  // The last row leaves a balance of 50 and a bet of 100, on which the checks after the loop rely.
  for (const auto& each : cases) {
    panel.SetBalance(each.Balance);
    panel.SetBet(100);
    _stage.Tap(panel.Max);
    EXPECT_EQ(panel.Bet(), each.MaxBet) << each.Balance;
  }
  EXPECT_TRUE(panel.UnaffordableBetText->Owner().IsActive());
  _stage.Tap(panel.PlaceBet);
  EXPECT_FALSE(_stage.CanTap(panel.Plus));
}

TEST_F(CrashScreenParts, ShowHowARoundHasEnded) {
  auto& ended = *Open({2}).EndedView;
  const struct {
    CrashGameResult Result;
    bool ShowsLoss, ShowsWin, ShowsGrand, ShowsAmount;
  } cases[] = {
      {{.Multiplier = 2.5f}, true, false, false, false},
      {{.IsGrandMultiplierReached = true, .Multiplier = 100}, false, true, true, false},
      {{true, true, 100, 100, 500}, false, true, true, true},
      {{true, true, 100, 1.5f, 500}, false, true, false, true},
  };
  for (const auto& each : cases) {
    // Each case starts from the same state, whatever the one before it has shown.
    ended.ShowState(CrashGameState::CountdownForRestart);
    ended.SetResults(each.Result);
    EXPECT_EQ(ended.LoseContainer->IsActive(), each.ShowsLoss);
    EXPECT_EQ(ended.WinContainer->IsActive(), each.ShowsWin);
    // A loss says nothing about the grand and amount containers, so they are checked only for a
    // win. Reaching the grand multiplier without a stake shows a win but no amount.
    if (!each.ShowsWin) continue;
    EXPECT_EQ(ended.GrandMultiplierContainer->IsActive(), each.ShowsGrand);
    EXPECT_EQ(ended.WinAmountContainer->IsActive(), each.ShowsAmount);
  }
}

TEST_F(CrashScreenParts, DrawALongerTrailWider) {
  auto& trail = _stage.Open<CrashGameCharacterNewTrail>();
  trail.MinRenderWidth = 1;
  trail.CurveDeadDistance = 10;
  trail.CurveFadeDistance = 20;
  trail.IsEmitting = true;
  const struct {
    float Length;
    std::size_t Points;
    float Width;
  } cases[] = {{0.5f, 0, 1}, {3, 6, 1}, {15, 16, 2}, {40, 41, 3}, {500, 100, 3}};
  for (const auto& each : cases) {
    trail.Start->Rect().SetPosition({0, 0, 0});
    trail.End->Rect().SetPosition({each.Length, 0, 0});
    _stage.Step();
    EXPECT_EQ(trail.Line->Points->size(), each.Points) << each.Length;
    // A trail without points draws nothing, so its width does not matter.
    if (each.Points > 0) EXPECT_EQ(trail.Line->WidthMultiplier, each.Width) << each.Length;
  }
  trail.IsEmitting = false;
  _stage.Step();
  EXPECT_TRUE(trail.Line->Points->empty());
}

}  // namespace
}  // namespace qs::crash
