/*
 * Tests the list of players and the badges on the trail as the crash game's screen drives them.
 * The panel tests play a round step by step and read the rows and the summary back from the scene,
 * so they check what is shown and not the internal lists. The badge test follows one view over two
 * rounds to see which badges appear, fade and are used again.
 */
#include <gmock/gmock.h>

#include "client/features/crash/game/crash_game_round.h"
#include "client/features/crash/players/ui/crash_game_cashed_out_players_view.h"
#include "client/features/crash/players/ui/crash_game_players_panel.h"
#include "engine/testing/stage.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A multiplier of 0 makes him the current player, since the last field is set from it. The others
// know from the start when they will cash out.
std::shared_ptr<CrashGameRoundPlayer> Player(const char* name, std::int64_t wager, float multiplier = 0) {
  return std::make_shared<CrashGameRoundPlayer>(CrashGameRoundPlayer{name, wager, multiplier, multiplier == 0});
}

std::shared_ptr<CrashGameRound> RoundOf(std::vector<std::shared_ptr<CrashGameRoundPlayer>> players) {
  return std::make_shared<CrashGameRound>(CrashGameRound{1, std::move(players)});
}

class PlayersPanelTest : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;

  // The shown rows from top to bottom: the name, and the multiplier of those who have cashed out.
  Strings Rows() {
    Strings rows;
    // The order of the children is the order on the screen, which cash-outs change.
    for (const auto& each : _panel.List->Rows->Owner().Children()) {
      const auto* const row = each->Get<CrashGamePlayerView>();
      if (!each->IsActive()) continue;
      rows.push_back(row->IsCashedOut() ? row->Player().Name + " " + row->CashedOut->Value->GetText()
                                        : row->Player().Name);
    }
    return rows;
  }
  // Players, bets, players who cashed out, their win.
  Strings Summary() {
    auto& summary = *_panel.List->Summary;
    Strings texts;
    for (const auto* each : {&summary.TotalPlayers, &summary.TotalBet, &summary.CashedOutPlayers, &summary.TotalWin}) {
      texts.push_back((*each)->GetText());
    }
    return texts;
  }
  // The player joins a round that runs.
  void StartRoundWithPlayer() {
    const auto round = RoundOf({Player("Ada", 500, 1.5f), Player("Bo", 100, 3), Player("Cleo", 500, 1.53f)});
    _panel.SetPlayersForRound(round);
    // He joins the round's list first and the panel second, the same order that the screen keeps.
    round->Players.push_back(Player("YOU", 100));
    _panel.AddPlayerToRound(round->Players.back());
    _panel.StartRound();
  }

  Stage _stage;
  CrashGamePlayersPanel& _panel = _stage.Open<CrashGamePlayersPanel>();
};

TEST_F(PlayersPanelTest, SortsByBetsAndThenByMultipliers) {
  StartRoundWithPlayer();
  // Ada and Cleo bet the same and keep the order of the round. YOU ties with Bo and goes below
  // him, because a newcomer is placed after equal bets.
  EXPECT_THAT(Rows(), ElementsAre("Ada", "Cleo", "Bo", "YOU"));
  EXPECT_THAT(Summary(), ElementsAre("4", "1,200", "0", "0"));

  _panel.PlayersCashedOut(1.53f);
  // The repeated call must neither move a row nor count a win twice.
  _panel.PlayersCashedOut(1.53f);
  EXPECT_THAT(Rows(), ElementsAre("Cleo x1.53", "Ada x1.50", "Bo", "YOU"));
  _panel.CurrentPlayerCashedOut(1.52f);
  EXPECT_THAT(Rows(), ElementsAre("Cleo x1.53", "YOU x1.52", "Ada x1.50", "Bo"));
  // Ada wins 750 (500 at 1.5), Cleo 765 (500 at 1.53) and YOU 152 (100 at 1.52), together 1,667.
  EXPECT_THAT(Summary(), ElementsAre("4", "1,200", "3", "1,667"));

  _panel.SetPlayersForRound(RoundOf({Player("Dot", 9000, 2)}));
  EXPECT_THAT(Rows(), ElementsAre("Dot"));
  EXPECT_THAT(Summary(), ElementsAre("1", "9,000", "0", "0"));
}

TEST_F(PlayersPanelTest, ShowsThePlayerAgainWhenHisCashOutIsConfirmedLate) {
  StartRoundWithPlayer();
  _panel.PlayersCashedOut(1.5f);
  _panel.ShowOnlyPlayersWhoCashedOut();
  EXPECT_THAT(Rows(), ElementsAre("Ada x1.50"));
  // His row was hidden with the others who had not cashed out, so this has to bring it back.
  _panel.CurrentPlayerCashedOut(2);
  EXPECT_THAT(Rows(), ElementsAre("YOU x2.00", "Ada x1.50"));
}

TEST_F(PlayersPanelTest, HidesWhatItCannotKnowWithoutANetwork) {
  StartRoundWithPlayer();
  _panel.SetOnNetworkLoss(false);
  EXPECT_THAT(Summary(), testing::Each("..."));
  EXPECT_TRUE(_panel.Loader->IsActive());
  // Cash-outs still count while the numbers are hidden: after the recovery the summary holds Ada's
  // 750.
  _panel.PlayersCashedOut(1.5f);
  EXPECT_THAT(Summary(), testing::Each("..."));
  _panel.RefreshAfterNetworkRecovery(false);
  EXPECT_THAT(Summary(), ElementsAre("4", "1,200", "1", "750"));
  EXPECT_FALSE(_panel.Loader->IsActive());
}

TEST_F(PlayersPanelTest, SendsABadgeDownTheTrailForEachCashOut) {
  auto& view = _stage.Open<CrashGameCashedOutPlayersView>();
  // The badges that can be seen.
  const auto badges = [&] {
    Strings texts;
    for (const auto* each : view.Owner().GetAllInChildren<CrashGameCashedOutPlayerItemView>()) {
      // A finished badge stays in the scene with an alpha of 0, so only the alpha tells whether it
      // can be seen.
      if (each->Group->Alpha() > 0) texts.push_back(each->Multiplier->GetText());
    }
    return texts;
  };
  const auto round = RoundOf({Player("Ada", 500, 1.53f), Player("Bo", 100, 1.535f), Player("Cleo", 500, 1.6f)});
  view.Character->SetRelativePosition(0.5f);
  view.SetRound(round);
  // 1.53 and 1.535 lie within the tolerance of 0.01 and get a badge each, the second rounded to
  // x1.54. 1.6 is too far away.
  view.PlayersCashedOut(1.53f);
  view.CurrentPlayerCashedOut(2);
  EXPECT_THAT(badges(), testing::UnorderedElementsAre("x1.53", "x1.54", "x2.00"));
  _stage.Wait(CrashGameCashedOutPlayerItemView::ItemMovementAnimationDuration + 0.1f);
  EXPECT_THAT(badges(), IsEmpty());

  // Three badges exist by now. The next round must take one of them instead of creating a fourth.
  const auto count = view.Owner().Children().size();
  view.ResetRound();
  view.PlayersCashedOut(1.6f);
  EXPECT_THAT(badges(), IsEmpty()) << "nobody plays";
  view.SetRound(round);
  view.PlayersCashedOut(1.6f);
  EXPECT_THAT(badges(), ElementsAre("x1.60"));
  EXPECT_EQ(view.Owner().Children().size(), count) << "the old badges are used again";
}

}  // namespace
}  // namespace qs::crash
