/*
 * Checks the rank widget and the level-up popup, from the numbers they show to the views they lead
 * to. A table test covers the choice of ranks and the progress texts without a stage. The other
 * tests add a widget to the root view of a RanksStage, or open the popup by its command, and then
 * tap through them.
 */
#include <gmock/gmock.h>

#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/ranks/testing/ranks_stage.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_level_up_popup.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

TEST(RankWidget, ShowsTheWayToTheNextRank) {
  // With 220 points now and 180 before, level 3 shows Rank 3 at 220/400. A rise to level 4 starts
  // from the rank before it: Rank 3 at the old 180/400, then full at 400/400. Level 5 has no rank
  // after it, so without a rise it shows Rank 4 as full. Level 0, and a rise to level 1, have no
  // rank to start from.
  const struct {
    int Level;
    bool IsLevelUp;
    const char *Name, *Shown, *Unlocked;
  } cases[] = {{3, false, "Rank 3", "220/400", ""},
               {4, true, "Rank 3", "180/400", "400/400"},
               {5, false, "Rank 4", "400/400", "400/400"},
               {5, true, "Rank 4", "180/500", "500/500"},
               {0, false, "", "", ""},
               {1, true, "", "", ""}};
  seasons::BattlePass pass{.CurrentAmount = 220, .PreviousAmount = 180};
  for (int i = 1; i <= 5; ++i) {
    pass.Levels.push_back(std::make_shared<seasons::BattlePassLevel>(
        seasons::BattlePassLevel{.Level = i, .CompleteAmount = i * 100, .Name = "Rank " + std::to_string(i)}));
  }
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Level);
    pass.CurrentLevel = each.Level;
    const ShownRanks ranks = ChooseShownRanks(pass, each.IsLevelUp);
    EXPECT_EQ(ranks.Current ? ranks.Current->Name : "", each.Name);
    // Progress is worked out from the current rank, so there is nothing to ask for without one.
    if (!ranks.Current) continue;
    const auto progress = RankProgressOf(pass, ranks, each.IsLevelUp);
    EXPECT_EQ(progress.Shown, each.Shown);
    EXPECT_EQ(progress.Unlocked, each.Unlocked);
  }
}

class RankWidgetTest : public testing::Test {
 protected:
  // The flag and the handler are set before the widget joins the root view, so a load that starts
  // on joining sees the flag and is counted.
  StarscapesRankWidgetView& Show(bool fetches = false) {
    auto& widget = _stage.Open<StarscapesRankWidgetView>();
    widget.IsServiceUpdateNeeded = fetches;
    widget.RankWidgetLoaded += Action([this] { ++_loaded; });
    _stage.All<views::RootView>().front()->AddSubView(widget);
    return widget;
  }

  RanksStage _stage;
  int _loaded = 0;
};

TEST_F(RankWidgetTest, LeadsToTheRanks) {
  _stage.StartWithMap();
  auto& unknown = Show();
  EXPECT_FALSE(_stage.CanTap({unknown, "_ranksButton"}));
  // Removed so that the second widget is the only one on the root view.
  DestroyNow(unknown.Owner());

  auto& widget = Show(/*fetches=*/true);
  EXPECT_FALSE(_stage.CanTap({widget, "_ranksButton"})) << "the ranks are not known yet";
  _stage.WaitUntil([&] { return _loaded > 0; });
  EXPECT_EQ(_stage.TextOf({widget, "_nameText"}), "Rank 3");
  // Rank 4 begins at 300 points on this stage, hence 220/300. The table test above uses other
  // limits.
  EXPECT_EQ(_stage.TextOf({widget, "_progressText"}), "220/300");
  _stage.Tap({widget, "_ranksButton"});
  _stage.WaitForView(*ViewDefinitions::StarscapesRanksView);
}

TEST_F(RankWidgetTest, TellsOfAnErrorWhileTheRankIsUnknown) {
  _stage.StartWithMap();
  _stage.Backend().Answer(RanksStage::kStatus, {.Status = 400});
  Show(/*fetches=*/true);
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
  _stage.Tap("ErrorView/_button");
  _stage.WaitUntil([&] { return !_stage.Shows("ERROR_GENERIC"); });
  // The error is closed in place and doesn't restart the game.
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(RankWidgetTest, CelebratesARiseOnceTheBadgeIsThere) {
  // Has to come before StartWithRanks, which fetches the status. 320 points lie between the starts
  // of Rank 4 at 300 and Rank 5 at 400.
  _stage.AnswerRank(4, 320, "unlocked");
  _stage.StartWithRanks();
  _stage.Container().Resolve<ShowStarscapesRankLevelUpPopupCommand>()->Execute();
  _stage.WaitForView(*ViewDefinitions::StarscapesGeneralRankLevelUpPopup);
  EXPECT_TRUE(_stage.Find({"StarscapesRankLevelUpPopupView", "_popupAnimator"}).Get<Animator>()->GetBool("IsOn"));
  _stage.Tap("StarscapesRankLevelUpPopupView/_closeButton");
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapesGeneralRankLevelUpPopup); });
}

}  // namespace
}  // namespace qs::starscapes
