/*
 * Tests the daily mission items, both the plain one and the one that expands into a list of games,
 * and the frenzy item. A test opens an item from a short list of games, clicks its buttons or lets
 * stage time pass, and compares the widgets and the recorded events with what it expects. Taking
 * the events empties the record, so a later check sees only what happened since.
 */
#include "client/features/missions/screen/items/frenzy_mission_list_item_view.h"
#include "client/features/missions/screen/items/global_mission_list_item_view.h"
#include "client/features/missions/screen/items/test/items_fixture.h"
#include "client/features/missions/screen/mission_view_models.h"
#include "engine/ui/line_layout_group.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DailyItemsTest : public MissionItemsTest {
 protected:
  template <class Item>
  Item& Open(const std::vector<Game>& games) {
    Item& item = _stage.Open<Item>();
    Listen(item);
    static_cast<IDailyMissionListItemView&>(item).Initialize(MakeObjective("daily_mission", games), nullptr, _icon,
                                                             false);
    return item;
  }
  std::vector<std::string> ShownGames(const GlobalMissionListItemView& item) {
    std::vector<std::string> names;
    for (const auto* each : item.GameItemsContainer->GetAllInChildren<GameItemView>()) {
      names.push_back(_stage.TextOf(each->GameName));
    }
    return names;
  }

  const TemplateRef<GameObject> _icon{"icon"};
};

// The current game wins even if it is locked: game 3 needs 200 and is still the one played,
// although game 1 is open.
TEST_F(DailyItemsTest, PlayTheCurrentGameOrAnUnlockedOne) {
  Open<MissionListItemView>({{1}, {2, 300}, {3, 200, true}}).CallToActionButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 3 mission_play_clicked"));
  // No game is current here and 2 is the only open one, so it has to be picked. Five fresh items
  // make it unlikely that a pick which ignores the locks passes by chance.
  for (int i = 0; i < 5; ++i) Open<MissionListItemView>({{1, 100}, {2}, {3, 200}}).CallToActionButton->Click();
  EXPECT_EQ(TakeEvents(), std::vector<std::string>(5, "play 2 mission_play_clicked"));
}

TEST_F(DailyItemsTest, ShowWhatUnlocksThem) {
  // With both games locked, the item shows the smaller need, 2000 rather than 3000. The label is
  // formatted as "2,000", while the event carries the plain number.
  auto& item = Open<MissionListItemView>({{1, 3000}, {2, 2000}});
  EXPECT_FALSE(item.CallToActionButton->IsLive());
  EXPECT_TRUE(item.ObjectiveLockedPanel->IsActive());
  EXPECT_EQ(item.ContentCanvasGroup->Alpha(), 0.5f);
  EXPECT_EQ(_stage.TextOf(item.TargetValue), "2,000");
  item.LockedButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("needs 2000 at LockedButton"));

  // One open game is enough to unlock the whole item.
  auto& unlocked = Open<MissionListItemView>({{1, 3000}, {2}});
  EXPECT_TRUE(unlocked.CallToActionButton->IsLive());
  EXPECT_FALSE(unlocked.ObjectiveLockedPanel->IsActive());
  EXPECT_EQ(unlocked.ContentCanvasGroup->Alpha(), 1);
}

TEST_F(DailyItemsTest, ShowTheIconOfTheirGame) {
  auto& item = Open<MissionListItemView>({{1}});
  // The three flags are artwork, spinner and failure sign, of which one is on at a time.
  const auto state = [&](const MissionListItemView& of) {
    return std::vector{of.MissionArtwork->Owner().IsActive(), of.MissionArtworkSpinner->IsActive(),
                       of.MissionArtworkLoadFailed->IsActive()};
  };
  EXPECT_THAT(state(item), ElementsAre(false, true, false));
  IconOf(1).TrySetResult(Make<Sprite>());
  EXPECT_THAT(state(item), ElementsAre(true, false, false));

  auto& broken = Open<MissionListItemView>({{2}});
  IconOf(2).TrySetException(std::make_exception_ptr(IoException("no bundle")));
  EXPECT_THAT(state(broken), ElementsAre(false, false, true));
  // Without a game there is no icon to wait for, so the failure sign shows at once and not the
  // spinner.
  EXPECT_THAT(state(Open<MissionListItemView>({})), ElementsAre(false, false, true));

  // The icon arrives after its item has been destroyed. Nothing is compared: the late result just
  // must not break on the missing item.
  Destroy(Open<MissionListItemView>({{3}}).Owner());
  _stage.Step();
  IconOf(3).TrySetResult(Make<Sprite>());
}

TEST_F(DailyItemsTest, ListUpToFourGames) {
  auto& item = Open<GlobalMissionListItemView>({{1}, {2, 700}, {3}, {4, 0, true}});
  EXPECT_EQ(_stage.TextOf(item.GamesCountText), "4 slots");
  int expansions = 0;
  static_cast<IDailyMissionListItemView&>(item).ExpansionHappened += [&](RectTransform& opened) {
    EXPECT_EQ(&opened, &item.Rect());
    ++expansions;
  };
  EXPECT_THAT(ShownGames(item), IsEmpty());

  item.ChooseGamesButton->Click();
  _stage.Wait(3);
  // The current game, 4, moves to the front and the others keep their order. So games[1] below is
  // Game 1, which is open, and games[2] is Game 2, which needs 700.
  EXPECT_THAT(ShownGames(item), ElementsAre("Game 4", "Game 1", "Game 2", "Game 3"));
  const auto games = item.GameItemsContainer->GetAllInChildren<GameItemView>();
  games[1]->PlayButton->Click();
  games[2]->LockedButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 1 mission_play_clicked", "needs 700 at _lockedButton"));

  item.ChooseGamesButton->Click();
  _stage.Wait(3);
  EXPECT_THAT(ShownGames(item), IsEmpty());
  // Opening the list raised the event once; closing it added nothing.
  EXPECT_EQ(expansions, 1);

  // Five games exceed the limit of four: a single game view is made and none is listed in the
  // container.
  auto& large = Open<GlobalMissionListItemView>({{1}, {2}, {3}, {4}, {5}});
  EXPECT_EQ(large.GameInstances->GameItemViews().size(), 1u);
  EXPECT_THAT(ShownGames(large), IsEmpty());
}

TEST_F(DailyItemsTest, RevealTheirGamesOneAfterAnother) {
  auto& item = Open<GlobalMissionListItemView>({{1}, {2}});
  item.GameItemsContainer->Rect().SetPivot({0.5f, 1});
  auto& column = item.GameItemsContainer->Add<VerticalLayoutGroup>();
  column.ControlsChildHeight = column.ExpandsChildHeight = false;
  item.GameInstances->BaseSize = 20;
  const auto count = [&] { return ShownGames(item).size(); };
  const auto height = [&] { return item.GameInstances->ParentTransform->Size().Y; };

  item.ChooseGamesButton->Click();
  _stage.Wait(0.25f);
  EXPECT_EQ(count(), 1u);
  // The height goes from 20 to 220 in one second. After a quarter of it, OutCubic gives 1 - 0.75^3
  // = 0.578, so about 135.6 is expected though only one game is there yet.
  EXPECT_NEAR(height(), 20 + 200 * Ease(Easing::OutCubic, 0.25), 0.01) << "it grows towards both games from the start";
  _stage.Wait(0.5f);
  EXPECT_EQ(count(), 2u);
  _stage.Wait(2);
  EXPECT_EQ(height(), 220);

  // Switching the item off drops the open list, so it comes back collapsed at its base height.
  item.Owner().SetActive(false);
  item.Owner().SetActive(true);
  EXPECT_EQ(count(), 0u);
  EXPECT_EQ(height(), 20);
}

TEST_F(DailyItemsTest, FrenzyItemReportsThroughTheSameEvents) {
  auto& item = _stage.Open<FrenzyMissionListItemView>();
  Listen(item);
  const auto objective = MakeObjective("tiers_frenzy_missions", {{1, 50}});
  objective->Objective->Status = MissionObjectiveStatusType::Completed;
  static_cast<IFrenzyMissionListItemView&>(item).Initialize({.ActiveObjective = objective, .Rewards = {}});
  EXPECT_FALSE(item.ObjectiveDetailPanel->IsActive());
  item.LockedButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("needs 50 at LockedButton"));
}

}  // namespace
}  // namespace qs::missions
