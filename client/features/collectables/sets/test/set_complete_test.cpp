/*
 * Plays the popup for a completed set in a running client: its texts, the requests behind it, the
 * rewards and the failures. Opening it starts the requests, and the button becomes usable when
 * they have succeeded; a click then closes it and lets the coins count. Sets 1 and 2 are upgraded,
 * set 3 has its cards updated, and set 4, the prestige set, is replayed until its last level.
 * Tests script the backend after building the stage and before opening the popup, so the answers
 * apply to the popup's own requests.
 */
#include "client/features/collectables/collectables_home_view_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/sets/test/sets_fixture.h"
#include "client/features/collectables/sets/ui/collectables_set_complete_popup_view.h"
#include "client/features/collectables/trophy_data.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Holds a box for album 1 and 500 coins, so one answer can test both the reveal of the pack and
// the balance.
constexpr const char* kOrb = R"({"type": "reward_pack", "value": {"asset_id": "reward_pack_gold", "rewards": [
        {"type": "collectables_box", "value": {"album_id": 1, "tier_id": 2}}, {"type": "coins", "value": 500}]}})";

class SetCompleteStage final : public SetsStage {
 public:
  // Keeps the number of the current set, because Open looks the set up in the model each time.
  explicit SetCompleteStage(const SampleSeason& season) : SetsStage(season), _current(season.CurrentSet) {}

  Handle<CollectablesSetCompletePopupView> Open() {
    ViewManagerCollectablesHomeExtensions::ShowCollectablesSetCompletePopup(Client.Get<views::IQuellstarViewManager>(),
                                                                            FindSet(_current));
    return Shown<CollectablesSetCompletePopupView>(ViewDefinitions::CollectablesSetCompletePopup);
  }
  // Waits until the home is up before it opens the popup, so that there is a screen beneath to
  // return to.
  Handle<CollectablesSetCompletePopupView> OpenFromHome() {
    Client.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesHome,
                                                        {.Payload = views::Payload(CollectablesHomeViewModel())});
    Client.WaitForView(*ViewDefinitions::CollectablesHome);
    return Open();
  }
  // The usable button is the visible sign that the requests have succeeded; after a failure it
  // stays unusable and this wait would not end that way.
  void WaitForAnswer(const CollectablesSetCompletePopupView& view) {
    Client.WaitUntil([&] { return *view.UpgradeButton->Interactable; });
  }

 private:
  const int _current;
};

TEST(SetComplete, MovesThePlayerOn) {
  const struct {
    SampleSeason Season;
    std::string Title;
    std::string Next;
    // The order matches the loop that fills sent below, with the season last. It is fetched once
    // in the plain cases and once more for a prestige set.
    std::vector<std::size_t> Requests;  // to upgrade the set, to update its cards, to replay it, and for the season
  } cases[] = {
      {{.CurrentSet = 1}, "Bronze set complete!", "Next, collect the Silver set", {1, 0, 0, 1}},
      {{.CurrentSet = 2}, "Silver set complete!", "Next, collect the Gold set", {1, 0, 0, 1}},
      {{.CurrentSet = 3}, "Gold set complete!", "You can move up to the Prestige set", {0, 1, 0, 1}},
      {{.CurrentSet = 3, .HasPrestige = false}, "Gold set complete!", "You have completed the album", {0, 1, 0, 1}},
      {{.CurrentSet = 4, .Replays = 2}, "Prestige level 3 complete!", "Next, collect Prestige level 4", {0, 1, 1, 2}},
      {{.CurrentSet = 4, .Replays = 9}, "Prestige level 10 complete!", "You have completed the album", {0, 1, 0, 2}},
  };
  for (const auto& [season, title, next, requests] : cases) {
    SCOPED_TRACE(title + " " + next);
    SetCompleteStage stage(season);
    const auto view = stage.Open();
    EXPECT_EQ(stage.Client.TextOf(view->SetCompleteText), title);
    EXPECT_EQ(stage.Client.TextOf(view->SetUnlockedText), next);
    stage.WaitForAnswer(*view);
    // The backend has granted the reward already, but the displayed balance waits for the click.
    EXPECT_EQ(stage.Coins(), 1000) << "the coins have not flown yet";
    view->UpgradeButton->Click();
    // The second click must neither repeat a request nor pay twice, which the counts and the 1500
    // coins below would reveal.
    view->UpgradeButton->Click();
    stage.Client.WaitUntil([&] { return !view; });
    stage.Client.WaitUntil([&] { return stage.Coins() == 1500; });
    std::vector<std::size_t> sent;
    for (const char* each : {SetsStage::kUpgradeSet, SetsStage::kUpdateItems, SetsStage::kReplay}) {
      sent.push_back(stage.Sent(each));
    }
    sent.push_back(stage.Sent(CollectablesStage::kCards));
    EXPECT_EQ(sent, requests);
    EXPECT_THAT(stage.Errors->Reports, IsEmpty());
  }
}

// But not again when the set is replayed.
TEST(SetComplete, RecordsTheTrophy) {
  // With no replays the trophy is new and counts as unseen; with one replay the player has earned
  // it before.
  for (const int replays : {0, 1}) {
    SetCompleteStage stage({.CurrentSet = 4, .Replays = replays});
    auto& trophies = stage.Client.Get<ICollectablesTrophiesModel>();
    trophies.Refresh();
    // The trophies have to be loaded before the popup opens, so that the model has something to
    // compare the new trophy with.
    stage.Client.WaitUntil([&] { return trophies.IsTrophiesAvailable(); });
    const std::string trophy = R"({"type": "currency", "value": {"type": "collectables_1_a_prestige", "value": 1}})";
    stage.Client.Backend().Answer(SetsStage::kUpdateItems, {.Body = SetsStage::Won(trophy)});
    const auto view = stage.Open();
    stage.WaitForAnswer(*view);
    view->UpgradeButton->Click();
    EXPECT_EQ(trophies.HasUnseenTrophies(), replays == 0);
  }
}

// Above the home, to which he returns.
TEST(SetComplete, LetsThePlayerOpenHisOrbs) {
  const struct {
    int Set;
    const char* Request;
    int Boxes;
  } cases[] = {{1, SetsStage::kUpgradeSet, 1}, {4, SetsStage::kUpdateItems, 0}};
  for (const auto& [set, request, boxes] : cases) {
    SetCompleteStage stage({.CurrentSet = set});
    stage.Client.Backend().Answer(request, {.Body = SetsStage::Won(kOrb)});
    const auto view = stage.OpenFromHome();
    stage.WaitForAnswer(*view);
    // Read before the click, so the count shows what the answer alone has done to the album: one
    // box is added for set 1, none for set 4.
    const auto counted = CollectablesExtensions::GetCurrentAlbum(stage.Client.Model().Data())->UnopenedBoxes();
    ASSERT_EQ(counted.size(), 1u);
    EXPECT_EQ(counted[0]->Count(), boxes) << "a prestige set fetches the cards again, which may have the box already";
    view->UpgradeButton->Click();
    stage.Client.WaitForView(*ViewDefinitions::RewardPacksReveal);
    stage.Client.WaitForView(*ViewDefinitions::CollectablesHome);
    // Checked again after the home has appeared, since the reveal must stay open above it and not
    // be replaced by it.
    EXPECT_TRUE(stage.Client.IsOpen(*ViewDefinitions::RewardPacksReveal));
  }
}

TEST(SetComplete, IsCelebratedOnceIfAnotherScreenTakesItsPlace) {
  SetCompleteStage stage({.CurrentSet = 3});
  const auto view = stage.OpenFromHome();
  // The claim is finished before the other screen opens, so a return to the home has no reason to
  // send it again.
  stage.WaitForAnswer(*view);
  auto& viewManager = stage.Client.Get<views::IQuellstarViewManager>();
  viewManager.OpenView(ViewDefinitions::CollectablesJackpotCardsPopupView);
  stage.Client.WaitForView(*ViewDefinitions::CollectablesJackpotCardsPopupView);
  viewManager.CloseCurrentViewOnLayer(ViewDefinitions::CollectablesJackpotCardsPopupView->LayerId);
  stage.Client.WaitForView(*ViewDefinitions::CollectablesHome);
  // One request and 500 coins in total, although the button was never clicked: leaving the popup
  // counts the reward too.
  EXPECT_EQ(stage.Sent(SetsStage::kUpdateItems), 1u);
  EXPECT_EQ(stage.Coins(), 1500);
}

TEST(SetComplete, ShowsTheCardsOfBothSets) {
  // Nine cards in the current set are more than the popup can show at once.
  SetCompleteStage stage({.CurrentSet = 1, .CardsOfCurrentSet = 9});
  const auto shown = [&](const CollectablesSetCompletePopupView& view) {
    std::vector<std::string> pictures;
    for (auto* const each : view.ItemsContainer->GetAllInChildren<CollectablesSetCompleteItemLevelView>()) {
      // The picture's name tells which card is shown, and a place without a picture yields an
      // empty string, so the lists below also prove that no place is blank.
      const auto& held = each->AssetContainer->Children();
      pictures.push_back(held.empty() ? "" : held.front()->Name());
    }
    return pictures;
  };
  for (const std::string id : {"101", "102", "103", "104", "105", "106", "107", "201", "202"}) {
    stage.Client.Assets->Content[id] = GrowTemplate(ComponentType::Of<Image>(), id);
  }
  const auto view = stage.Open();
  // The popup starts empty, has the old set's cards after two seconds and those of the next set
  // after four, so these checks depend on the order and length of the waits.
  EXPECT_THAT(shown(*view), IsEmpty());
  stage.Client.Wait(2);
  EXPECT_THAT(shown(*view), ElementsAre("101", "102", "103", "104", "105", "106", "107")) << "there is room for seven";
  stage.Client.Wait(2);
  EXPECT_THAT(shown(*view), ElementsAre("201", "202"));
}

TEST(SetComplete, ReportsWhatFails) {
  const ScriptedAnswer refusal{.Status = 400, .Headers = {{"OV_ERROR_CODE", "727"}, {"OV_ERROR_MESSAGE", "no"}}};
  // The prestige set occurs three times because it depends on three requests, and the failure of
  // any one has to be reported. The others succeed in that round.
  const struct {
    int Set;
    const char* Request;
  } cases[] = {{1, SetsStage::kUpgradeSet},
               {3, SetsStage::kUpdateItems},
               {4, SetsStage::kUpdateItems},
               {4, SetsStage::kReplay},
               {4, CollectablesStage::kCards}};
  for (const auto& [set, request] : cases) {
    SCOPED_TRACE(std::to_string(set) + request);
    SetCompleteStage stage({.CurrentSet = set});
    // Set after the stage is built, as the season must load once without error before there is a
    // set to open.
    stage.Client.Backend().Answer(request, refusal);
    const auto view = stage.Open();
    stage.Client.WaitUntil([&] { return !stage.Errors->Reports.empty(); });
    EXPECT_FALSE(view->UpgradeButton->Interactable);
    // A single report, even where several requests belong to the popup.
    ASSERT_EQ(stage.Errors->Reports.size(), 1u);
    EXPECT_TRUE(stage.Errors->Reports[0].Reported.IsEqual(errors::Error::GenericError()));
    stage.Errors->Reports[0].Callback();
    EXPECT_EQ(stage.Client.Restarts(), 1) << "the popup has no other exit";
  }
}

// Without a tap, and also if the backend answers later.
TEST(SetComplete, CountsTheRewardsIfItClosesEarly) {
  // With no delay the answer is there before the popup closes after one second; with three seconds
  // it comes afterwards. Either way the 500 coins from kOrb bring 1000 to 1500.
  for (const double seconds : {0.0, 3.0}) {
    SetCompleteStage stage({.CurrentSet = 1});
    stage.Client.Backend().Answer(SetsStage::kUpgradeSet, {.Body = SetsStage::Won(kOrb), .Seconds = seconds});
    const auto view = stage.Open();
    stage.Client.Wait(1);
    // Still the old balance, so it is the closing that releases the coins and not the answer
    // alone.
    EXPECT_EQ(stage.Coins(), 1000);
    stage.Close(*view);
    stage.Client.WaitUntil([&] { return stage.Coins() == 1500; });
    EXPECT_THAT(stage.Errors->Reports, IsEmpty());
  }
}

}  // namespace
}  // namespace qs::collectables
