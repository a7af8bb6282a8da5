/*
 * Tests the trophy room, the showcase and trophy rewards on a staged client with canned server
 * answers. TrophyPictures replaces the real assets and names its templates after what was asked
 * for, so the tests can read from object names which picture was chosen. HaveTrophies feeds
 * trophies in as currencies through the model's refresh, and comes before OpenRoom where a test
 * depends on them.
 */
#include <gmock/gmock.h>

#include "api/user_flags/records.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/trophies/collectables_trophy_reward_view.h"
#include "client/features/collectables/trophies/ui/collectables_trophies_popup_view.h"
#include "client/features/collectables/trophies/ui/collectables_trophy_showcase_view.h"
#include "client/features/collectables/trophies/ui/seasonal_trophies_panel_view.h"
#include "client/features/collectables/trophies/ui/trophy_item_view.h"
#include "client/features/collectables/trophy_data.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/assets/template_reader.h"
#include "engine/scene/scene.h"
#include "engine/ui/image.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// The pictures of these seasons. Those of trophies are named after the variant that was asked for.
class TrophyPictures final : public Object, public ICollectablesViewAssetsManager {
 public:
  // Already finished, so the tests wait for no download.
  Task<> LoadCollectablesGeneralBundle(CancellationToken) override { return Task<>::FromResult(); }
  Task<> LoadCollectablesTrophiesBundle(CancellationToken) override { return Task<>::FromResult(); }
  void UnloadCollectablesTrophiesSeasonBundles() override {}

  Template GetNewSeasonTrophiesPanelAsset() override { return Named("new season"); }
  Template GetLoadingSeasonTrophiesPanel() override { return Named("loading"); }
  Template GetSeasonTrophiesPanelAsset(const std::string& season) override {
    // Null stands for a season without pictures. The tests use "lost" for this.
    if (!Seasons.contains(season)) return nullptr;
    JsonArray containers;
    JsonArray paths;
    // Each letter becomes a container with a Trophy and its Button inside, and the fields refer to
    // them by path, such as /C/Trophy/Button. The order counts: ShowOneAfterTheOther expects the
    // gold trophy in the third container.
    for (const std::string path : {"A", "B", "C", "D"}) {
      const JsonObject fields{{"_animator", "/" + path + "/Trophy"}, {"_trophyButton", "/" + path + "/Trophy/Button"}};
      const JsonObject button{{"name", "Button"}, {"components", JsonArray{JsonObject{{"type", "Button"}}}}};
      const JsonObject trophy{{"name", "Trophy"},
                              {"components", JsonArray{JsonObject{{"type", "Animator"}},
                                                       JsonObject{{"type", "TrophyItemView"}, {"fields", fields}}}},
                              {"children", JsonArray{button}}};
      containers.push_back(JsonObject{{"name", path}, {"children", JsonArray{trophy}}});
      paths.push_back("/" + path);
    }
    // The target of the path in _activeSeasonIndicator, placed beside the four trophy containers.
    containers.push_back(JsonObject{{"name", "Active"}});
    const JsonObject fields{{"_trophyContainers", paths}, {"_activeSeasonIndicator", "/Active"}};
    return ReadTemplate(
        JsonObject{{"name", season},
                   {"components", JsonArray{JsonObject{{"type", "SeasonalTrophiesPanelView"}, {"fields", fields}}}},
                   {"children", containers}},
        Assets::Current());
  }
  Template GetTrophyAsset(const std::string& season, const std::string& rarity,
                          PrestigeTrophyVariant variant) override {
    if (!Seasons.contains(season)) return nullptr;
    const auto& type =
        rarity == "prestige" ? ComponentType::Of<PrestigeTrophyItemView>() : ComponentType::Of<TrophyItemView>();
    // The number of the variant ends the name, so a prestige trophy asked for as SetComplete is
    // "prestige2". The tests compare these names.
    return GrowTemplate(type, rarity + std::to_string(static_cast<int>(variant)));
  }
  Template GetSeasonLogoAsset(const std::string& season) override { return Named(season + " logo"); }

  std::set<std::string> Seasons{"summer-a", "winter"};

 private:
  static Template Named(const std::string& name) { return GrowTemplate(ComponentType::Of<Image>(), name); }
};

// Sets up the stage for each test: pictures, English texts, server answers and a started game with
// a running season.
class TrophiesTest : public testing::Test {
 protected:
  TrophiesTest() {
    // Stands for the explanation.
    const auto& tutorial = ViewDefinitions::CollectablesTrophyTutorialPopupView;
    Assets::Current().BuiltIn().Add(tutorial->LandscapeAssetPath, GrowTemplate<views::ManagedView>());
    _stage.Backend().Answer("POST /api/user_flags/update", {.Body = "{}"});
    // Both tutorials count as seen, so that their popups do not get in the way of the other tests.
    // ExplainThemselvesOnce takes one of the flags back.
    _stage.Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true,
        "collectables_trophy_room_tutorial_seen": true}})"});
    _stage.Container().Instance(_pictures).As<ICollectablesViewAssetsManager>().Override();
    _stage.UseEnglishTexts();
    _stage.StartWithCards();
  }

  // Each season with the number of its achieved trophies, the lowest first.
  void HaveTrophies(const std::vector<std::pair<std::string, int>>& seasons) {
    JsonArray currencies;
    int position = 0;
    for (const auto& [season, achieved] : seasons) {
      // Raised before use, so positions start at 1 and the first season gives types such as
      // collectables_1_winter_bronze.
      ++position;
      // Counts down across the rarities: with 2 achieved, bronze and silver get the value 1, gold
      // and prestige get 0.
      int left = achieved;
      for (const std::string rarity : {"bronze", "silver", "gold", "prestige"}) {
        currencies.push_back(
            JsonObject{{"type", "collectables_" + std::to_string(position) + "_" + season + "_" + rarity},
                       {"value", left-- > 0 ? 1 : 0}});
      }
    }
    const JsonObject user{{"id", 1}, {"currencies", currencies}};
    _stage.Backend().Answer("* /api/game_updates", {.Body = Json(JsonObject{{"user", user}}).ToString()});
    const auto refresh = Model().Refresh();
    // Ends on success and on failure alike. The ASSERT below leaves only this helper when it
    // fails, and the test that called it goes on.
    _stage.WaitUntil([&] { return refresh->State() != PromiseState::Pending; });
    ASSERT_TRUE(Model().IsTrophiesAvailable());
  }
  ICollectablesTrophiesModel& Model() { return _stage.Get<ICollectablesTrophiesModel>(); }
  template <class View>
  Handle<View> Shown(const views::CataloguedView& definition) {
    // The view has to be there before the search, since front() needs at least one match.
    _stage.WaitForView(*definition);
    return _stage.Engine().GetScene().FindAll<View>().front();
  }
  Handle<CollectablesTrophiesPopupView> OpenRoom() {
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesTrophiesView);
    return Shown<CollectablesTrophiesPopupView>(ViewDefinitions::CollectablesTrophiesView);
  }
  // Keeps the order of the children, which the shelf test compares as well as the names.
  static std::vector<std::string> ChildrenOf(const GameObject& parent) {
    std::vector<std::string> names;
    for (const auto& each : parent.Children()) names.push_back(each->Name());
    return names;
  }

  // The end lies far ahead, so the season is still running during the tests. Its name has an
  // underscore here and a hyphen in the trophies, and the tests expect both to mean the same
  // season.
  CollectablesStage _stage{{.Body = R"({"season": {"id": 5, "name": "summer_a", "end_ts": "2100-01-01T00:00:00Z",
      "albums": [{"id": 1}]}})"}};
  const std::shared_ptr<TrophyPictures> _pictures = Make<TrophyPictures>();
};

TEST_F(TrophiesTest, HaveAShelfForEachSeason) {
  // Without trophies there is only the panel for a new season, and with one season that panel
  // follows the season's own. In the third case the running season must come first although it is
  // listed last, and "lost", which has no panel of its own, is shown as "loading".
  const struct {
    std::vector<std::pair<std::string, int>> Seasons;
    std::vector<std::string> Shelves;
  } cases[] = {
      {{}, {"new season"}},
      {{{"summer-a", 0}}, {"summer-a", "new season"}},
      {{{"lost", 2}, {"winter", 1}, {"summer-a", 0}}, {"summer-a", "loading", "winter"}},
  };
  for (const auto& [seasons, shelves] : cases) {
    HaveTrophies(seasons);
    const auto room = OpenRoom();
    EXPECT_EQ(ChildrenOf(*room->PanelsContainer), shelves);
    for (auto* const each : room->PanelsContainer->GetAllInChildren<SeasonalTrophiesPanelView>()) {
      // Only the running season may carry the mark; a shelf of a past season must have it switched
      // off.
      EXPECT_EQ(each->ActiveSeasonIndicator->IsActive(), each->Name() == "summer-a");
    }
    _stage.PressBack();
    // The handle turns false once the room is gone. Without this wait the next case could find the
    // old room and compare the wrong shelves.
    _stage.WaitUntil([&] { return !room; });
  }
}

TEST_F(TrophiesTest, UnlockWhatThePlayerHasJustWon) {
  HaveTrophies({{"summer-a", 1}});
  // Bronze came with the refresh, and silver is won afterwards on the client. That must leave
  // something unseen until the room is visited.
  Model().UpdateTrophyAsAchieved(*Make<TrophyData>("summer-a", "silver", true));
  EXPECT_TRUE(Model().HasUnseenTrophies());
  OpenRoom();
  _stage.Wait(1);
  EXPECT_FALSE(Model().HasUnseenTrophies());
  // Gold has not been won, so the visit must not mark it as seen.
  EXPECT_FALSE(Model().TrophiesData()[0]->GetTrophy("gold")->IsSeen);
}

TEST_F(TrophiesTest, ShowOneAfterTheOther) {
  HaveTrophies({{"winter", 2}, {"summer-a", 3}});
  const auto room = OpenRoom();
  // The gold trophy of the active season.
  const auto shelves = room->PanelsContainer->GetAllInChildren<SeasonalTrophiesPanelView>();
  // The running season has the first shelf, and index 2 is gold in the order bronze, silver, gold,
  // prestige.
  shelves[0]->TrophyContainers[2]->GetInChildren<TrophyItemView>()->TrophyButton->Click();
  const auto view = Shown<CollectablesTrophyShowcaseView>(ViewDefinitions::CollectablesTrophyShowcaseView);
  EXPECT_EQ(_stage.TextOf(view->SeasonTitle), "Harbour Days");
  EXPECT_THAT(ChildrenOf(*view->SeasonLogoContainer), ElementsAre("summer-a logo"));

  // Joins the picture's name and the status text of each page in the container. A page left behind
  // by a turn would add an entry and fail the ElementsAre checks, which expect one.
  const auto shown = [&] {
    std::vector<std::string> pages;
    for (auto* const each : view->ItemsContainer->GetAllInChildren<CollectablesTrophiesShowcaseItemView>()) {
      pages.push_back(ChildrenOf(*each->TrophyContainer).front() + ": " + _stage.TextOf(each->StatusText));
    }
    return pages;
  };
  const auto turn = [&](const Ref<Button>& arrow) {
    arrow->Click();
    // Both arrows must be off during a turn, so one that is still on fails the check. The wait
    // below then lasts until the clicked arrow works again.
    EXPECT_FALSE(view->NextButton->Interactable || view->PreviousButton->Interactable);
    _stage.WaitUntil([&] { return *arrow->Interactable; });
  };
  EXPECT_THAT(shown(), ElementsAre("gold0: You have won the Gold trophy"));
  // Three of the four trophies are won, so prestige follows gold as the one still missing: it has
  // another variant of the picture, a text that says how to win it, and no highlight.
  turn(view->NextButton);
  EXPECT_THAT(shown(), ElementsAre("prestige3: Complete the Prestige set to win this trophy"));
  EXPECT_EQ(view->HighlightGroup->Alpha(), 0);
  // The pages form a ring: after prestige, the last one, comes bronze, and the step back from
  // bronze leads to prestige again.
  turn(view->NextButton);
  EXPECT_THAT(shown(), ElementsAre("bronze0: You have won the Bronze trophy"));
  turn(view->PreviousButton);
  EXPECT_THAT(shown(), ElementsAre("prestige3: Complete the Prestige set to win this trophy"));
}

TEST_F(TrophiesTest, ExplainThemselvesOnce) {
  // Takes back the flag that the fixture's answer sets, so the first visit counts as new.
  _stage.Get<account::IUserFlagsModel>().SetFlag("collectables_trophy_room_tutorial_seen", false);
  auto& viewManager = _stage.Get<views::IQuellstarViewManager>();
  for (const bool isFirstVisit : {true, false}) {
    const auto room = OpenRoom();
    _stage.Wait(1);
    // The popup must come up on the first visit and stay away on the second, which shows that the
    // first visit has set the flag again.
    EXPECT_EQ(viewManager.IsViewOpen(*ViewDefinitions::CollectablesTrophyTutorialPopupView), isFirstVisit);
    if (isFirstVisit)
      viewManager.CloseCurrentViewOnLayer(ViewDefinitions::CollectablesTrophyTutorialPopupView->LayerId);
    // The room is closed and gone before the next round, so that the second visit opens a new one.
    viewManager.CloseView(*room);
    _stage.WaitUntil([&] { return !room; });
  }
}

TEST_F(TrophiesTest, AreWonWhereTheyAreRewards) {
  auto& reward = _stage.Open<CollectablesTrophyRewardView>();
  reward.SetReward(Make<TrophyData>("summer-a", "prestige", false), *_pictures);
  // The picture must be the SetComplete variant, which has the number 2.
  EXPECT_THAT(ChildrenOf(*reward.TrophyContainer), ElementsAre("prestige2"));
  const auto& trophy = *reward.TrophyContainer->GetInChildren<TrophyItemView>();
  // Switching the object off clears the flag in the animator, and switching it on must set it
  // again. The third round checks this return, which a flag set just once in SetReward would not
  // survive.
  for (const bool isActive : {true, false, true}) {
    reward.Owner().SetActive(isActive);
    _stage.Step();
    EXPECT_EQ(trophy.Animator->GetBool(TrophyItemView::Achieved), isActive);
  }

  auto& unknown = _stage.Open<CollectablesTrophyRewardView>();
  // A season without pictures must leave the container empty and let the call return normally.
  unknown.SetReward(Make<TrophyData>("lost", "gold", true), *_pictures);
  EXPECT_THAT(ChildrenOf(*unknown.TrophyContainer), IsEmpty());
}

}  // namespace
}  // namespace qs::collectables
