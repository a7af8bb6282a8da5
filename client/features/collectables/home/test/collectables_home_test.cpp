/*
 * Runs the home of the cards in a staged client against scripted backend answers, and checks what
 * it displays, sends and opens. A test describes a season with Season and Card, hands it to Load
 * and then opens the home, or brings an open one to the front, to make it catch up with the model.
 * Screens that the home's presenter asks for land in a recorder, while the tests themselves open
 * and close views through the stage's own view manager. Many tests loop over cases on one running
 * client, so request counts add up and the home is closed between rounds.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/collectables/records.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_home_view_model.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/home/ui/collectables_home_presenter.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

constexpr const char* kUpgrade = "POST /api/collectables/upgrade_item_level";
constexpr const char* kReplay = "POST /api/collectables/replay_set";

// The screens that the home asks for.
struct RequestedScreens final : views::RecordingViewManager,
                                ICollectablesJackpotCardsCompleteCommand,
                                IOpenCollectablesPrestigeOnBoardingCommand {
  // The name is noted before the call is passed on, so the list keeps the order of the requests.
  void OpenView(std::shared_ptr<const views::ViewDefinition> definition, views::OpenOptions options) override {
    Names.push_back(definition->ViewId);
    RecordingViewManager::OpenView(std::move(definition), std::move(options));
  }
  // A view counts as open from the moment it is asked for until Take empties the list, even if it
  // has closed in the meantime.
  bool IsViewOpen(const views::ViewDefinition& view) const override {
    return std::ranges::count(Names, view.ViewId) > 0;
  }
  // Both commands only leave a mark in the same list as the views, so a test can compare their
  // order with that of the popups. They take effect where a test binds them in the container.
  void Execute(std::shared_ptr<Set>) override { Names.push_back("jackpot"); }
  void Execute(Callback<bool>) override { Names.push_back("prestige"); }
  // The list is left empty, so each check sees just what was asked for since the last one. It also
  // makes IsViewOpen forget the earlier views.
  std::vector<std::string> Take() { return std::exchange(Names, {}); }

  std::vector<std::string> Names;
};

// A season with cards 11 and 12 in the Bronze set, 21 in Silver, 31 in Gold, 41 in Prestige, and the letters 51 and 52.
class CollectablesHomeTest : public testing::Test {
 protected:
  CollectablesHomeTest() {
    // Only the presenter gets the recorder. Views that a test opens through the stage therefore do
    // not show up among the requested screens.
    _stage.Container()
        .Instance(_screens)
        .As<views::IQuellstarViewManager>()
        .OnlyInto<CollectablesHomePresenter>()
        .Override();
    _stage.SwitchOn({"feature_collectables", "feature_wild_card", "collectables_prestige_set"});
    // With these flags set, the introductions stay out of the way. The test of the popup order
    // clears two of them again.
    _stage.Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true,
        "collectables_set_tutorial_seen": true, "collectables_trophy_intro_tutorial_seen": true}})"});
    _stage.Assets->Content["CollectablesSeasonLogo"] = Make<GameObject>("Logo");
  }

  // The three levels need 2, 2 and 4 points, so a card's label ends in "/2" at levels 0 and 1 and
  // in "/4" at level 2. Doubled braces are literal ones for Format.
  static std::string Item(int id, const char* category = "standard") {
    return Format(
        R"({{"id": {0}, "category": "{1}", "levels": [{{"level": 0, "points": 2}}, {{"level": 1, "points": 2}},
                      {{"level": 2, "points": 4}}]}})",
        id, category);
  }
  // The text in more goes straight behind the list of items, so it has to begin with a comma.
  static std::string Set(int id, const std::vector<std::string>& items, const std::string& more = "") {
    return Format(R"({{"id": {0}, "required_for_album_complete": true, "items": [{1}]{2}}})", id, Join(items, ","),
                  more);
  }
  // The player's cards, such as R"({"id": 11, "status": "Collecting", "collected_points": 1})".
  static ScriptedAnswer Season(int currentSet, const std::string& cards, const std::string& special = "{}",
                               int boxes = 0) {
    // The sets are the same in each season that a test builds. What varies is the current set, the
    // player's cards, the rewards of the letters and the number of boxes.
    const std::vector<std::string> sets = {
        Set(1, {Item(11), Item(12)}), Set(2, {Item(21)}), Set(3, {Item(31)}), Set(4, {Item(41)}),
        Set(5, {Item(51, "special"), Item(52, "special")}, R"(, "special_rewards": )" + special)};
    // The balance of 250 is what the home shows as trade points. Set 4 is marked as replayable,
    // which the prestige tests need.
    return {.Body = Format(R"({{"season": {{"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [
                                   {{"id": 1, "sets": [{0}], "box_tiers": [{{"id": 1}}]}}]}},
                               "user_albums_status": [{{"album_id": 1, "current_set_id": {1}, "collectable_items": [{2}],
                                   "trading_status": {{"duplicate_balance": 250}},
                                   "unopened_collectables_boxes": [{{"tier_id": 1, "box_count": {3}}}],
                                   "sets": [{{"set_id": 4, "replayable": {{"enabled": true, "limit": 3, "current": 1}}}}]}}]}})",
                           Join(sets, ","), currentSet, cards, boxes)};
  }
  static std::string Card(int id, const char* state, int points = 0, int level = 0) {
    return Format(R"({{"id": {0}, "status": "{1}", "collected_points": {2}, "level": {3}}})", id, state, points, level);
  }

  // Starts the client, or fetches the season again.
  void Load(ScriptedAnswer season) {
    // The answer is in place before anything is fetched, both at the start and on a refresh.
    _stage.Backend().Answer(CollectablesStage::kCards, std::move(season));
    // The first call starts the client, so a test puts bindings and answers that matter at the
    // start before it. Later calls refresh the model and wait for it, but a home that is already
    // open may still show the old cards.
    if (!std::exchange(_isStarted, true)) return _stage.StartWithCards();
    const auto refresh = _stage.Model().Refresh();
    _stage.WaitUntil([&] { return refresh.IsDone(); });
  }
  // Returns as soon as the view is there, perhaps before its cards are. The test of failed loading
  // needs this, because there the cards do not appear.
  CollectablesHomeView& Open() {
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesHome,
                                                        {.Payload = views::Payload(CollectablesHomeViewModel())});
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
    // The cast is to a reference, so it throws if another view is on the layer, and the test fails
    // here rather than later.
    return dynamic_cast<CollectablesHomeView&>(
        *_stage.Get<views::IViewManager>().GetLayer(ViewDefinitions::CollectablesHome->LayerId).CurrentView());
  }
  CollectablesHomeView& OpenWithCards() {
    auto& home = Open();
    // The panel becomes active once the cards can be shown, so the item views may be read after
    // this.
    _stage.WaitUntil([&] { return home.HomePanel->IsActive(); });
    return home;
  }
  // Another screen takes the home's place for a moment.
  void Close() {
    // This goes through the stage's view manager, so the popup is not among the names that Take
    // returns.
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesJackpotCardsPopupView);
    _stage.WaitForView(*ViewDefinitions::CollectablesJackpotCardsPopupView);
    _stage.Wait(1);
  }
  // Something has covered the home.
  void BringToFront() {
    // Covered first, then free again: the home ends up uncovered, and the steps in between give it
    // time to notice each change.
    for (const bool isCovered : {true, false}) {
      _stage.Get<app::IUIStateModel>().UpdateState(app::UIState::PopupLayerUpper, isCovered);
      _stage.Step(4);
    }
  }
  std::shared_ptr<Album> CurrentAlbum() { return CollectablesExtensions::GetCurrentAlbum(_stage.Model().Data()); }
  // Reads the labels of the current set in the order of its cards. The letters are in another row
  // and are not included.
  static std::vector<std::string> PointsIn(const CollectablesHomeView& home) {
    std::vector<std::string> points;
    for (const auto& card : home.AlbumView->AlbumSetView->ItemViews()) {
      points.push_back(card->Points->Owner().Get<Text>()->GetText());
    }
    return points;
  }

  CollectablesStage _stage{Season(1, "")};
  const std::shared_ptr<RequestedScreens> _screens = Make<RequestedScreens>();
  bool _isStarted = false;
};

TEST_F(CollectablesHomeTest, ShowsThePresentAlbumWheneverNothingCoversIt) {
  Load(Season(1, Card(11, "Collecting", 1)));
  auto& home = OpenWithCards();
  EXPECT_THAT(PointsIn(home), ElementsAre("1/2", "0/2"));
  EXPECT_EQ(home.TradePointsText->GetText(), "250");
  EXPECT_FALSE(home.MainLoadingSpinnerPanel->IsActive());

  // The address is kept to prove that the same view is updated and not replaced by a new one.
  const auto* const card = &*home.AlbumView->AlbumSetView->ItemViews()[0];
  Load(Season(1, Card(11, "Collecting", 0, 1)));
  BringToFront();
  EXPECT_EQ(&*home.AlbumView->AlbumSetView->ItemViews()[0], card) << "otherwise a tap on it could be lost";
  EXPECT_THAT(PointsIn(home), ElementsAre("0/2", "0/2"));
  EXPECT_EQ(card->ItemLevelView->LevelText->GetText(), "1");

  // Set 2 has one card, so the list of labels shrinks from two entries to one.
  Load(Season(2, Card(21, "Collecting", 1)));
  BringToFront();
  // The second time must change nothing. In particular, the season's logo must not be added again.
  BringToFront();
  EXPECT_THAT(PointsIn(home), ElementsAre("1/2"));
  EXPECT_EQ(home.AlbumView->AlbumSetView->SeasonLogoContainer->ChildCount(), 1);
  // Drops earlier requests, so that the click alone accounts for the next name.
  _screens->Take();
  home.AlbumView->AlbumSetView->ItemViews()[0]->DetailButton->Click();
  EXPECT_THAT(_screens->Take(), ElementsAre("CollectablesItemsDetailView"));
}

TEST_F(CollectablesHomeTest, CountsUpWhatTheTurnedCardsHaveBrought) {
  // Card 11 is at level 2, where it needs 4 points. Letter 51 is collected as well, so that a
  // letter has to light up in the same run.
  const auto seasonWith = [](int points) {
    return Season(1, Card(11, "Collecting", points, 2) + "," + Card(51, "Collected"));
  };
  _stage.Backend().Answer("GET /api/collectables/open_box", {.Body = R"({"album_id": 1, "item_state_updates": [
      {"item_id": 11, "state": "Collecting", "shard_amount": 5}]})"});
  Load(seasonWith(1));
  auto& turned = _stage.Get<CollectablesCardRevealModel>();
  auto& letters = _stage.Get<CollectablesJackpotItemUpgradeHelper>();
  // The first round lets the counting run to its end, and the second cuts it short with the
  // button.
  for (const bool isSkipped : {false, true}) {
    SCOPED_TRACE(isSkipped);
    // Puts the card back to 1 point, since the round before has left it at 3.
    Load(seasonWith(1));
    const auto opened = _stage.Await(_stage.Get<ICollectablesAlbumCardsModel>().OpenBox(1));
    // Stands for the player turning the card over. It tells the home which points it still has to
    // count up.
    turned.CollectItem(*opened.ItemStateUpdates.at(0), 1, *CurrentAlbum());
    Load(seasonWith(3));  // the card needed only two of the five points
    auto& home = OpenWithCards();
    // The model already holds 3 points, but 2 of them are still to be played, so the label starts
    // at 3 - 2 = 1.
    EXPECT_THAT(PointsIn(home), ElementsAre("1/4", "0/2"));
    if (isSkipped) {
      home.SkipButton->Click();
      // No step lies between the click and this check, so skipping has to show the final points at
      // once.
      EXPECT_THAT(PointsIn(home), ElementsAre("3/4", "0/2"));
    }
    _stage.WaitUntil([&] { return !home.IsSynchronisingView(); });
    _stage.Wait(1);
    // The same end is expected with and without skipping: points counted, button hidden, no turned
    // cards left over and the letter lit. Leftovers would be played again at the next opening.
    EXPECT_THAT(PointsIn(home), ElementsAre("3/4", "0/2"));
    EXPECT_FALSE(home.SkipButton->Owner().IsActive());
    EXPECT_THAT(turned.CollectedItems(), IsEmpty());
    EXPECT_FALSE(letters.IsJackpotItemUpgradeAvailable());
    EXPECT_TRUE(home.AlbumView->JackpotView->JackpotItemViews[0]->LetterAnimator->GetBool("IsEnabled"));
    Close();
  }
}

// The backend raises a card by two levels. Each way, the player's balance is fetched after that.
TEST_F(CollectablesHomeTest, RaisesLevelsOnceAndShowsWhatTheyBrought) {
  for (const bool isClosedBefore : {false, true}) {
    SCOPED_TRACE(isClosedBefore);
    // Five points pay for level 0 and level 1 at 2 each and leave 5 - 2 - 2 = 1, which is why the
    // answer below has level 2 with 1 point.
    Load(Season(1, Card(11, "Collecting", 5)));
    _stage.Backend().Answer(kUpgrade, {.Body = R"({"album_id": 1, "collectable_item_updates": [)" +
                                               Card(11, "Collecting", 1, 2) + R"(], "rewards": [
        {"source": "collectable_item_level", "collected": true, "item": {"type": "coins", "value": 5}}]})",
                                       .Seconds = 1});
    // The answer takes a second, which leaves time to close the home while the upgrade is under
    // way.
    auto& home = OpenWithCards();
    EXPECT_THAT(PointsIn(home), ElementsAre("5/2", "0/2"));
    if (isClosedBefore) Close();
    // Counted after the home may have closed, so that only later fetches make the number grow.
    const auto fetches = _stage.Backend().Sent(CollectablesStage::kCards).size();
    _stage.Wait(6);
    // Requests from both rounds are counted together. Two after the second round means one for
    // each, so closing the home does not send the upgrade again.
    EXPECT_EQ(_stage.Backend().Sent(kUpgrade).size(), isClosedBefore ? 2u : 1u);
    if (isClosedBefore) {
      // The summary had been asked for before the home closed. The popup with the rewards does not
      // follow, because the home is no longer there to show it.
      EXPECT_THAT(_screens->Take(), ElementsAre("CollectablesItemLevelUpgradeSummaryView"));
      EXPECT_GT(_stage.Backend().Sent(CollectablesStage::kCards).size(), fetches) << "everything is fetched again";
    } else {
      EXPECT_THAT(PointsIn(home), ElementsAre("1/4", "0/2"));
      EXPECT_THAT(_screens->Take(),
                  ElementsAre("CollectablesItemLevelUpgradeSummaryView", "CollectablesItemLevelUpgradeRewardsPopup"));
      // The reward reaches the popup although the backend marks it as collected: it has been
      // credited and is only shown here.
      EXPECT_EQ(_screens->PayloadAs<ICollectablesAlbumUpgradeModel::Rewards>().size(), 1u);
      // The other branch has closed the home already.
      Close();
    }
  }
}

// The backend has raised the card, but the client still waits for the balances.
TEST_F(CollectablesHomeTest, KeepsTheCardsUntilTheyCanCatchUp) {
  Load(Season(1, Card(11, "Collecting", 5)));
  _stage.Backend().Answer(
      kUpgrade, {.Body = R"({"album_id": 1, "collectable_item_updates": [)" + Card(11, "Collecting", 1, 2) + "]}"});
  // The balances take two seconds, longer than the wait of one second below, so the checks fall
  // between the new level and the arrival of the balances.
  _stage.Backend().Answer("* /api/game_updates", {.Body = R"({"user": {"currencies": []}})", .Seconds = 2});
  auto& home = OpenWithCards();
  _stage.Wait(1);
  // Makes sure that the model is ahead of the view. Without this, an upgrade that had not happened
  // yet would pass the checks below.
  ASSERT_EQ(CurrentAlbum()->FindItem(11)->ItemLevelIndex(), 2);
  // Coming to the front normally makes the cards catch up. Here it must not, as the balances are
  // still missing.
  BringToFront();
  EXPECT_THAT(PointsIn(home), ElementsAre("5/2", "0/2"));
  EXPECT_FALSE(home.IsSynchronisingView());
  _stage.WaitUntil([&] { return PointsIn(home)[0] == "1/4"; });
  // The label changes while the animation is running, so it was the synchronisation that changed
  // it and not a plain redraw.
  EXPECT_TRUE(home.IsSynchronisingView());
}

// Levels lists the labels in the order in which they appear. A collected card shows one more than
// the level in its record: 2 becomes "3", and 1 becomes "2". A Silver card goes from "0" straight
// to "2", and its burst repeats twice, once for each level gained.
TEST_F(CollectablesHomeTest, PlaysEachNewLevelOfABronzeCardAndOneBurstForTheOthers) {
  const struct {
    int Set;
    std::string Now;
    std::vector<std::string> Levels;
    int Cycles;
  } cases[] = {
      {1, Card(11, "Collecting", 1, 2), {"0", "1", "2"}, 0},
      {1, Card(11, "Collected", 0, 2), {"0", "1", "2", "3"}, 0},
      {2, Card(21, "Collecting", 1, 2), {"0", "2"}, 2},
      {2, Card(21, "Collected", 0, 1), {"0", "2"}, 2},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Now);
    // The first card of a set has the number of the set times ten plus one: 11 in set 1 and 21 in
    // set 2.
    Load(Season(each.Set, Card(each.Set * 10 + 1, "Uncollected")));
    auto& home = OpenWithCards();
    auto& card = *home.AlbumView->AlbumSetView->ItemViews()[0];
    // Cleared so that a value found at the end comes from this run.
    card.LevelUpParticles->Bursts[0].Cycles = 0;
    std::vector<std::string> levels = {card.ItemLevelView->LevelText->GetText()};
    // The home is open and keeps showing the old level, so there is a difference left to play.
    Load(Season(each.Set, each.Now));
    EXPECT_TRUE(card.CanSynchroniseView());
    home.StartSynchronisingView();
    while (home.IsSynchronisingView()) {
      // Read before each step and noted only when it differs from the last one, so a level that
      // stays for many steps appears once.
      const std::string level = card.ItemLevelView->LevelText->GetText();
      if (level != levels.back()) levels.push_back(level);
      _stage.Step();
    }
    EXPECT_EQ(levels, each.Levels);
    EXPECT_EQ(card.LevelUpParticles->Bursts[0].Cycles, each.Cycles);
    Close();
  }
}

// The home loads the season again when the screen that has replaced it closes.
TEST_F(CollectablesHomeTest, TellsWhyItCannotLoad) {
  // The status is the same as in the plain refusal below. The headers make the difference between
  // the popup for an ended season and the general error.
  const ScriptedAnswer seasonIsOver{.Status = 400,
                                    .Headers = {{"OV_ERROR_CODE", "702"}, {"OV_ERROR_MESSAGE", "no season"}}};
  const ScriptedAnswer refused{.Status = 400};
  const struct {
    const char* What;
    const char* Route;
    ScriptedAnswer Answer;
    std::vector<std::string> Screens;
    bool HasError;
  } cases[] = {{"the season is over", CollectablesStage::kCards, seasonIsOver, {"CollectablesSeasonEndedPopup"}, false},
               {"refused", CollectablesStage::kCards, refused, {}, true},
               {"the replay was refused", kReplay, refused, {}, true}};
  // The card in set 4 is finished, so reopening the home asks for a replay. That gives the last
  // case a request to refuse.
  Load(Season(4, Card(41, "Shown")));
  OpenWithCards();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    Close();
    // Undoes the answers of the case before. The season must load properly here, because the
    // failure is meant for the home's own request.
    _stage.Backend().Answer(kReplay, {.Body = "{}"});
    Load(Season(4, Card(41, "Shown")));
    _screens->Take();
    // Set after Load, so it is the home that runs into it.
    _stage.Backend().Answer(each.Route, each.Answer);
    auto& home = Open();
    _stage.Wait(1);
    // The cards cannot be shown, so the spinner stays.
    EXPECT_TRUE(home.MainLoadingSpinnerPanel->IsActive());
    EXPECT_EQ(_screens->Take(), each.Screens);
    EXPECT_EQ(_stage.Shows("ERROR_GENERIC"), each.HasError);
    if (each.HasError) {
      // The client starts afresh after the error, and the home is opened again because the next
      // case begins by closing it.
      _stage.Restart();
      _stage.WaitForLobby();
      Open();
    }
  }
}

TEST_F(CollectablesHomeTest, LoadsAgainWhenThePlayerReturns) {
  Load(Season(1, ""));
  OpenWithCards();
  auto& viewManager = _stage.Get<views::IQuellstarViewManager>();
  // The list holds pointers to the view definitions, which are pointers themselves, hence the
  // double dereference below.
  for (const auto* screen : {&ViewDefinitions::CollectablesTradeView, &ViewDefinitions::CollectablesTrophiesView}) {
    SCOPED_TRACE((*screen)->ViewId);
    // Counted anew for each screen, as the requests of the one before are still in the list.
    const auto loads = _stage.Backend().Sent(CollectablesStage::kCards).size();
    viewManager.OpenView(*screen, {.Payload = views::Payload(CurrentAlbum())});
    _stage.WaitForView(**screen);
    _stage.Step();
    viewManager.CloseCurrentViewOnLayer((*screen)->LayerId);
    _stage.WaitForView(*ViewDefinitions::CollectablesHome);
    _stage.Wait(1);
    // Exactly one more: the home loads on its return, but not twice.
    EXPECT_EQ(_stage.Backend().Sent(CollectablesStage::kCards).size(), loads + 1);
  }
}

TEST_F(CollectablesHomeTest, BeginsAFinishedPrestigeSetAnew) {
  Load(Season(4, Card(41, "Shown")));
  OpenWithCards();
  // At the first opening the finished card stays as it is. The replay belongs to the next opening.
  EXPECT_THAT(_stage.Backend().Sent(kReplay), IsEmpty()) << "the player sees what he has achieved";
  Close();
  _stage.Backend().Answer(kReplay, {.Body = "{}"});
  // The season after the replay has no cards for the player, so the label starts again at "0/2".
  _stage.Backend().AnswerOnce(CollectablesStage::kCards, Season(4, ""));
  EXPECT_THAT(PointsIn(OpenWithCards()), ElementsAre("0/2"));
  EXPECT_EQ(_stage.Backend().Sent(kReplay).size(), 1u);
}

// Everything waits at once. Each step settles what has opened before.
TEST_F(CollectablesHomeTest, OpensTheMostUrgentPopupFirst) {
  // The commands are replaced for the whole client and before it starts, so they leave a mark in
  // the list and do nothing else.
  _stage.Container()
      .Instance(_screens)
      .As<ICollectablesJackpotCardsCompleteCommand, IOpenCollectablesPrestigeOnBoardingCommand>()
      .Override();
  constexpr const char* kCoins = R"("item": {"type": "coins", "value": 5})";
  // The wildcard brings coins, while the upgrade below lists no rewards at all.
  _stage.Backend().Answer("GET /api/collectables/apply_wildcard",
                          {.Body = Format(R"({{"rewards": [{{{0}}}]}})", kCoins)});
  _stage.Backend().Answer(
      kUpgrade, {.Body = Format(R"({{"album_id": 1, "collectable_item_updates": [{0}]}})", Card(11, "Collecting"))});
  Load(Season(1, ""));
  // The letters count as seen from the outset. Otherwise the home would first wait for them to
  // light up before it completes their set.
  for (const int letter : {51, 52}) {
    _stage.Get<CollectablesJackpotItemUpgradeHelper>().SetItemUpgradeSeen(*CurrentAlbum()->FindItem(letter));
  }
  auto& states = _stage.Get<app::IUIStateModel>();
  auto& flags = _stage.Get<account::IUserFlagsModel>();
  OpenWithCards();
  // While the trade screen counts as open, the home opens nothing. This gives the test time to put
  // everything in place.
  states.UpdateState(app::UIState::CollectablesTrade, true);
  _stage.Await(_stage.Get<IWildcardsModel>().UpgradeItemWithWildcard(11, 1));
  // Both introductions wait again, one at the front of the order and one at its end.
  flags.SetFlag("collectables_set_tutorial_seen", false);
  flags.SetFlag("collectables_trophy_intro_tutorial_seen", false);

  // Ends with a comma, because another card follows it in each season that uses it.
  const std::string letters = Card(51, "Collected") + "," + Card(52, "Collected") + ",";
  const std::string gift = Format(R"({{"uncollected_reward_id": 9, "source": "collectable_gift", {0}}})", kCoins);
  const std::string ofLevel =
      Format(R"({{"uncollected_reward_id": 8, "source": "collectable_item_level", {0}}})", kCoins);
  // A step keeps what still waits and drops what the step before has settled: first the gift goes,
  // then the box, then the letters change to "Shown". The first two steps have the same data,
  // since the tutorial sets its own flag when it opens. The same holds for the trophies, so the
  // last step opens nothing.
  const struct {
    std::string Unclaimed;
    ScriptedAnswer Cards;
    std::vector<std::string> Opened;
  } steps[] = {
      {gift, Season(1, letters + Card(11, "Collecting", 2), "{}", 1), {"CollectablesMainTutorialPopupView"}},
      {gift, Season(1, letters + Card(11, "Collecting", 2), "{}", 1), {"CollectablesGiftPopup"}},
      {"", Season(1, letters + Card(11, "Collecting", 2), "{}", 1), {"CollectablesCardsRevealView"}},
      {"", Season(1, letters + Card(11, "Collecting", 2)), {"jackpot"}},
      {"",
       Season(1, Card(51, "Shown") + "," + Card(52, "Shown") + "," + Card(11, "Collecting", 2)),
       {"CollectablesItemLevelUpgradeSummaryView", "CollectablesItemLevelUpgradeRewardsPopup"}},
      {ofLevel,
       Season(1, Card(11, "Collected") + "," + Card(12, "Collected")),
       {"CollectablesItemLevelUpgradeRewardsPopup"}},
      {"", Season(1, Card(11, "Collected") + "," + Card(12, "Collected")), {"CollectablesSetCompletePopup"}},
      {"", Season(3, Card(31, "Shown")), {"prestige"}},
      {"", Season(2, ""), {"CollectablesTrophiesIntroPopupView"}},
      {"", Season(2, ""), {}},
  };
  for (const auto& each : steps) {
    SCOPED_TRACE(Join(each.Opened, ","));
    states.UpdateState(app::UIState::CollectablesTrade, true);
    _stage.Backend().Answer("POST /api/rewards/uncollected",
                            {.Body = Format(R"({{"uncollected_rewards": [{0}]}})", each.Unclaimed)});
    // The unclaimed rewards have to be in their model before the home is uncovered, or a less
    // urgent popup could come first.
    _stage.Await(ToTask(_stage.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards()));
    Load(each.Cards);
    // Proves that nothing opens while the home is covered. It also empties the list, so popups of
    // the last step no longer count as open.
    EXPECT_THAT(_screens->Take(), IsEmpty());
    // This sets the handlers going, with everything for the step in place.
    states.UpdateState(app::UIState::CollectablesTrade, false);
    _stage.Wait(5);
    EXPECT_EQ(_screens->Take(), each.Opened);
  }
}

// The invitation opens by itself once. Later it has a button.
TEST_F(CollectablesHomeTest, LeadsToThePrestigeSet) {
  // The commands are not replaced in this test, so the invitation really opens and can be tapped.
  const auto& invitation = *ViewDefinitions::CollectablesPrestigeOnBoardingPopup;
  _stage.Backend().Answer("POST /api/collectables/upgrade_set", {.Body = R"({"album_id": 1})"});
  Load(Season(3, Card(31, "Shown")));
  auto& home = OpenWithCards();
  _stage.WaitForView(invitation);
  EXPECT_FALSE(home.RewardGroup->IsActive());
  _stage.Tap("FTUE_CollectablesWelcomePrestigePopUp/_closeButton");
  _stage.WaitUntil([&] { return !_stage.IsOpen(invitation); });
  // The player has declined, and set 3 is still finished. The wait gives the invitation the chance
  // to come back by itself, which it must not do.
  _stage.Wait(3);
  EXPECT_FALSE(_stage.IsOpen(invitation));

  home.AlbumView->PrestigeView->PrestigeButton->Click();
  _stage.WaitForView(invitation);
  // Set before the tap, because accepting makes the client fetch the season, and set 4 has to be
  // the current one by then.
  _stage.Backend().Answer(CollectablesStage::kCards, Season(4, Card(31, "Shown")));
  _stage.Tap("FTUE_CollectablesWelcomePrestigePopUp/_upgradeButton");
  // The group was hidden while the invitation was the thing to offer. It returns with the rewards
  // of the new set.
  _stage.WaitUntil([&] { return home.RewardGroup->IsActive(); });
  const auto& rewards = *home.AlbumView->AlbumSetView->SetRewardsView;
  EXPECT_EQ(rewards.Header->Label->GetText(), "VIEW:COLLECTABLESHOME_HEADER_4");
  EXPECT_TRUE(rewards.RewardsContainer->IsActive());
  EXPECT_FALSE(home.AlbumView->PrestigeView->PrestigeButton->Owner().IsActive());
}

// With 3 of 10 places taken, the large reward is on offer and 10 - 3 = 7 are left. With 10 of 10
// taken, the small one of 20 replaces it and no number is shown. Once the letters are "Shown", the
// row gives the reward that the player received.
TEST_F(CollectablesHomeTest, OffersTheRewardOfTheLetters) {
  const struct {
    const char* Letters;
    const char* Special;
    const char* Amount;
    const char* Label;
    const char* Left;
  } cases[] = {
      {"Collecting", R"("player_limit": 10, "players_collected": 3)", "900",
       "VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_10", "7"},
      {"Collecting", R"("player_limit": 10, "players_collected": 10)", "20",
       "VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_1", ""},
      {"Shown", R"("limited_rewards": {"collected": true, "rewards": [{"type": "coins", "value": 900}]})", "900",
       "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_0", ""},
      {"Shown", R"("consolation_rewards": {"collected": true, "rewards": [{"type": "coins", "value": 20}]})", "20",
       "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_1", ""},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Special);
    // The first two cases need both rewards to choose from. The claimed ones bring their own, and
    // adding these would repeat a key in the same object.
    const std::string rewardsOfAll = R"(, "limited_rewards": {"rewards": [{"type": "coins", "value": 900}]},
                                        "consolation_rewards": {"rewards": [{"type": "coins", "value": 20}]})";
    // One side has to be a string, since comparing two char pointers would compare addresses.
    const bool isClaimed = each.Letters == std::string("Shown");
    Load(Season(1, Card(51, each.Letters) + "," + Card(52, each.Letters),
                "{" + std::string(each.Special) + (isClaimed ? "" : rewardsOfAll) + "}"));
    auto& row = *OpenWithCards().AlbumView->JackpotView;
    EXPECT_EQ(row.JackpotRewardView->Amount->GetText(), each.Amount);
    EXPECT_EQ(row.JackpotRewardText->Label->GetText(), each.Label);
    EXPECT_EQ(row.JackpotRewardTextValue->GetText(), each.Left);
    Close();
  }
}

TEST_F(CollectablesHomeTest, CelebratesTheLastLetterAndThenItsReward) {
  const auto& reward = *ViewDefinitions::CollectablesJackpotCardsCompleteView;
  _stage.Backend().Answer("POST /api/collectables/update_items", {.Body = R"({"album_id": 1})"});
  Load(Season(1, Card(51, "Collected")));
  // Letter 51 has had its moment, so 52 is the only one left to light up.
  _stage.Get<CollectablesJackpotItemUpgradeHelper>().SetItemUpgradeSeen(*CurrentAlbum()->FindItem(51));
  auto& row = *OpenWithCards().AlbumView->JackpotView;
  Load(Season(1, Card(51, "Collected") + "," + Card(52, "Collected")));
  // The new letter is in the model, but the open home has not reacted to it yet.
  EXPECT_FALSE(row.FireworksContainer->IsActive());
  BringToFront();
  EXPECT_TRUE(row.FireworksContainer->IsActive());
  // No letter is left to light up, so the home is free to go on to the reward.
  EXPECT_EQ(row.CanBeSynchronisedItemViewsCount(), 0);
  // The reward must not cover the fireworks. It opens some time later, which the last line waits
  // for.
  EXPECT_FALSE(_stage.IsOpen(reward));
  _stage.WaitForView(reward);
}

// The view is opened by itself, without the home around it. The cases lie at the edges: nothing at
// 0, the number at 99 and a mark in its place at 100.
TEST_F(CollectablesHomeTest, CountsTheWildcards) {
  const struct {
    int Amount;
    bool HasIndicator;
    const char* Indicator;
    bool Opens;
  } cases[] = {{0, false, "0", false}, {99, true, "99", true}, {100, true, "!", true}};
  auto& view = _stage.Open<CollectablesHomeWildcardsView>();
  int opened = 0;
  view.OpenWildcardsViewClicked += [&] { ++opened; };
  for (const auto& each : cases) {
    // The text is set even when the indicator is hidden, which is why the first case expects "0".
    view.SetupWildcard(true, each.Amount);
    EXPECT_EQ(view.WildcardsIndicator->IsActive(), each.HasIndicator);
    EXPECT_EQ(view.WildcardsIndicatorText->GetText(), each.Indicator);
    view.WildcardsButton->Click();
    // Reads the clicks and resets them for the next case. Without wildcards, the button must not
    // report any.
    EXPECT_EQ(std::exchange(opened, 0), each.Opens);
  }
}
}  // namespace
}  // namespace qs::collectables
