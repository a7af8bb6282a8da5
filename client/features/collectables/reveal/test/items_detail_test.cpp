/*
 * Drives the item detail pages and the level upgrade summary through a CollectablesStage, with the
 * backend's answers written out as JSON. The fixture builds a season, starts the client on it,
 * opens a view through the view manager and hands back the live view, whose texts, progress and
 * buttons the tests then read. An answer has to be in place before the start, refresh or tap that
 * fetches it, so a changed card reaches the page by way of the model and not by a direct call on
 * the view.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "base/text.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_view.h"
#include "client/features/collectables/reveal/ui/collectables_items_detail_view.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;
using Strings = std::vector<std::string>;

// Four sets of three cards with three levels of 10 points. The first cards of the sets are 11, 21, 31 and 41.
std::string SeasonInSet(int currentSet, const std::string& states) {
  Strings sets;
  for (int set = 1; set <= 4; ++set) {
    Strings items;
    for (int card = 1; card <= 3; ++card) {
      // The id is the set's digit followed by the card's, so set 2 and card 3 give 23. Doubled
      // braces come out as single ones, because Format takes single braces for placeholders.
      items.push_back(Format(R"({{"id": {0}{1}, "levels": [{{"level": 0, "points": 10}}, {{"level": 1, "points": 10}},
                     {{"level": 2, "points": 10}}]}})",
                             set, card));
    }
    sets.push_back(Format(R"({{"id": {0}, "items": [{1}]}})", set, Join(items, ",")));
  }
  // The states go in as bare elements of the JSON list, separated by commas if there are several.
  // An empty string leaves an empty list.
  return Format(R"({{"season": {{"id": 5, "name": "a", "end_ts": "2100-01-01T00:00:00Z", "albums": [{{"id": 1,
      "sets": [{0}]}}]}}, "user_albums_status": [{{"album_id": 1, "current_set_id": {1}, "collectable_items": [{2}]}}]}})",
                Join(sets, ","), currentSet, states);
}

class ItemsDetailTest : public testing::Test {
 protected:
  // Reads _flags while it builds the answer, so a test that needs more flags has to set them
  // before this call.
  void StartInSet(int currentSet, const std::string& states) {
    _stage.SwitchOn({"feature_collectables", "collectables_prestige_set"});
    _stage.Backend().Answer("GET /api/user_flags",
                            {.Body = R"({"flags": {)" + _flags + R"("collectables_album_tutorial_seen": true}})"});
    _stage.Backend().Answer(CollectablesStage::kCards, {.Body = SeasonInSet(currentSet, states)});
    _stage.StartWithCards();
  }
  // Swaps the answer first and refreshes after it, then waits for the refresh, so the model holds
  // the new state when this returns. The current set can change along with the cards.
  void CollectIn(int currentSet, const std::string& states) {
    _stage.Backend().Answer(CollectablesStage::kCards, {.Body = SeasonInSet(currentSet, states)});
    const auto refresh = _stage.Model().Refresh();
    _stage.WaitUntil([&] { return refresh.IsDone(); });
  }
  // Looks through all sets, since tests also ask for cards outside the current one. The album is
  // dereferenced, so the season must have been loaded.
  std::shared_ptr<Item> GetItem(int id) {
    return CollectablesExtensions::GetItem(*CollectablesExtensions::GetCurrentAlbum(_stage.Model().Data()), id, 0,
                                           /*onlyCurrentSet=*/false);
  }
  // Waits until the view is open before it looks it up. The reference cast throws if another type
  // of view is found, which fails the test at once.
  CollectablesItemsDetailView& Open(int itemId) {
    const auto& definition = ViewDefinitions::CollectablesItemsDetailView;
    ViewManagerCollectablesHomeExtensions::ShowCollectablesItemsView(_stage.Get<views::IQuellstarViewManager>(),
                                                                     GetItem(itemId));
    _stage.WaitForView(*definition);
    return dynamic_cast<CollectablesItemsDetailView&>(*_stage.Get<views::IViewManager>().GetView(*definition));
  }
  // Waits for the view to be gone, so that the next Open cannot find the old one.
  void Close() {
    _stage.PressBack();
    _stage.WaitUntil([&] { return !IsOpen(*ViewDefinitions::CollectablesItemsDetailView); });
  }
  // The page that is shown.
  static CollectablesItemDetailView& PageOf(CollectablesItemsDetailView& view) {
    // A wrong count fails the test but does not stop it. With no page at all, at(0) throws instead
    // of reading past the end.
    const auto pages = view.ItemsContainer->GetAllInChildren<CollectablesItemDetailView>();
    EXPECT_EQ(pages.size(), 1u);
    return *pages.at(0);
  }
  bool IsOpen(const views::ViewDefinition& view) { return _stage.Get<views::IViewManager>().IsViewOpened(view); }

  CollectablesStage _stage{{.Body = "{}"}};
  // Further flags as JSON text. Each ends with a comma, because the tutorial flag follows them in
  // the same object.
  std::string _flags;
};

// Card 13 is the last of its set, with index 2. Next wraps round to 0, the first Prev wraps back
// to 2 and the second goes on to 1, which gives the order of the headers below.
TEST_F(ItemsDetailTest, TurnPagesInACircle) {
  StartInSet(1, R"({"id": 13, "status": "Collecting", "collected_points": 4})");
  auto& view = Open(13);
  Strings read{PageOf(view).ProgressItemText->GetText()};
  for (const auto& arrow : {view.NextButton, view.PrevButton, view.PrevButton}) {
    _stage.Tap(arrow);
    EXPECT_FALSE(_stage.CanTap(view.NextButton)) << "the page is turning";
    // The button comes back when the turn is over. Reading before that could meet a page that is
    // still on its way.
    _stage.WaitUntil([&] { return _stage.CanTap(view.NextButton); });
    read.push_back(PageOf(view).HeaderText->GetText());
  }
  EXPECT_THAT(read, ElementsAre("4/10", "[VIEW:COLLECTABLESITEMDETAILS_HEADER_0]",
                                "[VIEW:COLLECTABLESITEMDETAILS_HEADER_2]", "[VIEW:COLLECTABLESITEMDETAILS_HEADER_1]"));
  Close();
}

// Each case moves the player to another set and opens that set's first card. In set 1 the bar
// covers one level, so 4 of 10 points give 0.4. In set 2 it covers three levels: one is done and 4
// of 10 points count towards the next, which gives 1.4 / 3. With 14 points the share stops at a
// whole level, so the bar stands at 2 / 3 and not at 2.4 / 3.
TEST_F(ItemsDetailTest, ShowTheWayToTheNextLevel) {
  const struct {
    const char* What;
    int Set;
    const char* Card;
    float Progress;
    std::size_t Markers;
    const char* Title;
  } cases[] = {
      {"Bronze", 1, R"("status": "Collecting", "level": 1, "collected_points": 4)", 0.4f, 0, "DESCRIPTION_TITLE_0"},
      {"Silver", 2, R"("status": "Collecting", "level": 1, "collected_points": 4)", 1.4f / 3, 3, "DESCRIPTION_TITLE_1"},
      {"Silver, with more than enough", 2, R"("status": "Collecting", "level": 1, "collected_points": 14)", 2.0f / 3, 3,
       "DESCRIPTION_TITLE_1"},
      {"Gold, complete", 3, R"("status": "Collected", "level": 2)", 1, 3, "GOLD_ACHIEVED_TITLE"},
      {"Prestige", 4, R"("status": "Uncollected")", 0, 3, "PRESTIGE_ACHIEVED_TITLE"},
  };
  StartInSet(1, R"({"id": 11})");
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // Matches the ids of SeasonInSet: set 3 gives card 31.
    const int card = each.Set * 10 + 1;
    CollectIn(each.Set, Format(R"({{"id": {0}, {1}}})", card, each.Card));
    auto& page = PageOf(Open(card));
    EXPECT_FLOAT_EQ(page.Progress->Progress(), each.Progress);
    EXPECT_EQ(page.ProgressContainer->GetAllInChildren<CollectablesItemProgressLevelView>().size(), each.Markers);
    EXPECT_EQ(page.DescriptionTitleText->GetText(), Format("[VIEW:COLLECTABLESITEMDETAILS_{0}]", each.Title));
    // The plain level-up reward is expected in the first set alone.
    EXPECT_EQ(page.LevelUpRewardNonPrestigeContainer->IsActive(), each.Set == 1);
    Close();
  }
}

// The store key is made of the card's id, its set's type, its level and its status. A card without
// a level in the answer counts as level 0, hence the 0 in the key for card 22.
TEST_F(ItemsDetailTest, CelebrateEachLevelOnce) {
  StartInSet(2, R"({"id": 21, "status": "Collecting", "level": 1}, {"id": 22, "status": "Collecting"})");
  auto& store = _stage.Get<app::IPersistentStoreModel>();
  Open(22);
  EXPECT_FALSE(store.ContainsKey("22_Silver_0_Collecting")) << "the lowest level is no upgrade";
  EXPECT_FALSE(store.ContainsKey("21_Silver_1_Collecting")) << "its page was not shown yet";
  Close();
  Open(21);
  EXPECT_TRUE(store.ContainsKey("21_Silver_1_Collecting"));
  Close();
  std::string mark = "celebrated";  // another celebration would overwrite it
  // Puts a value of the test's own under the key. If it is still there after the card is opened
  // again, the page has not written the key a second time.
  store.AddOrUpdateKeyAndValue("21_Silver_1_Collecting", mark);
  Open(21);
  store.GetValueWithKey("21_Silver_1_Collecting", mark);
  EXPECT_EQ(mark, "celebrated");
}

// The page stays open during the refresh, and the same reference is read afterwards, so the new
// points must reach a page that is already shown.
TEST_F(ItemsDetailTest, FollowTheCard) {
  StartInSet(1, R"({"id": 11, "status": "Collecting", "collected_points": 4})");
  auto& page = PageOf(Open(11));
  CollectIn(1, R"({"id": 11, "status": "Collecting", "collected_points": 7})");
  EXPECT_EQ(page.ProgressItemText->GetText(), "7/10");
}

TEST_F(ItemsDetailTest, LeadToThePrestigeSet) {
  // Has to come before StartInSet, which builds the flags answer from it.
  _flags = R"("collectables_prestige_onboarding_seen": true, "collectables_trophy_intro_tutorial_seen": true,)";
  StartInSet(3, R"({"id": 31, "status": "Shown"}, {"id": 32, "status": "Shown"}, {"id": 33, "status": "Shown"})");
  _stage.Container().Resolve<IOpenCollectablesCommand>()->Execute(/*shouldShowLoadingScreen=*/false,
                                                                  /*sourceLocation=*/"");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  auto& page = PageOf(Open(31));
  EXPECT_FALSE(page.DescriptionSubtitleText->Owner().IsActive());

  // Both answers are set before the button is clicked: the upgrade itself, and the season with set
  // 4 as the current one for when the cards are fetched again.
  _stage.Backend().Answer("POST /api/collectables/upgrade_set", {.Body = R"({"album_id": 1, "set_id": 3})"});
  _stage.Backend().Answer(CollectablesStage::kCards, {.Body = SeasonInSet(4, "")});
  // Raises the click twice in a row without going through Tap. The last check makes sure that no
  // second popup is left over the home.
  for (int taps = 0; taps < 2; ++taps) page.PrestigeButton->Clicked();
  _stage.Tap("CollectablesPrestigeOnBoardingView/_upgradeButton");
  _stage.WaitForView(*ViewDefinitions::CollectablesHome);
  _stage.Wait(2);
  EXPECT_EQ(_stage.Model().CurrentSetId(), 4);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::CollectablesPrestigeOnBoardingPopup));
}

// Both cards have at least the 10 points of their level. The amounts are shown uncapped, so 12
// points read "12/10", although the progress bar of a detail page stops at a full level.
TEST_F(ItemsDetailTest, ListTheCardsThatRise) {
  StartInSet(1, R"({"id": 11, "status": "Collecting", "collected_points": 12},
                   {"id": 12, "status": "Collecting", "collected_points": 10})");
  const auto& definition = ViewDefinitions::CollectablesItemLevelUpgradeSummaryView;
  ViewManagerCollectablesHomeExtensions::ShowCardsCollectablesItemLevelUpgradeSummaryView(
      _stage.Get<views::IQuellstarViewManager>(), {GetItem(11), GetItem(12)});
  _stage.WaitForView(*definition);
  auto& view =
      dynamic_cast<CollectablesItemLevelUpgradeSummaryView&>(*_stage.Get<views::IViewManager>().GetView(*definition));
  EXPECT_FALSE(_stage.CanTap(view.CloseButton));
  // Back does not close the view at this point. The test goes on to wait for the close button and
  // reads the cards from the same view.
  _stage.PressBack();
  _stage.WaitUntil([&] { return _stage.CanTap(view.CloseButton); });
  Strings amounts;
  for (const auto* each : view.Summary->CardsContainer->GetAllInChildren<CollectablesCardSummaryView>()) {
    amounts.push_back(each->UpgradeText->GetText());
  }
  EXPECT_THAT(amounts, ElementsAre("12/10", "10/10"));
  EXPECT_TRUE(view.Summary->UpgradesTextContainer->IsActive());
  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([&] { return !IsOpen(*definition); });
}

}  // namespace
}  // namespace qs::collectables
