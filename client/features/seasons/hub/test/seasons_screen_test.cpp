/*
 * Runs the whole seasons screen on a stage that has reached the lobby, and checks its tabs, its
 * behaviour without features, and the screen that follows when it closes. A test calls Start with
 * the feature flags it needs, then Open, which goes through the real command, and then taps
 * buttons or raises events. The open tab is read from the season model, so the checks cover the
 * presenter that writes it as well as the view.
 */
#include <gmock/gmock.h>

#include "client/core/app/time_manager.h"
#include "client/features/seasons/hub/ui/seasons_view.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/season_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"

namespace qs::seasons {
namespace {

using app::UIState;
using views::ViewDefinitions;
using enum SeasonsViewState;

class SeasonsScreen : public testing::Test {
 protected:
  void Start(const std::vector<std::string>& flags = {}) {
    JsonArray all;
    for (const std::string& each : flags) all.push_back(JsonObject{{"name", each}, {"value", "enabled"}});
    // Stored before the start, so that the flags are in place when the features first ask for
    // them.
    _stage.Settings["feature_flags"] = std::move(all);
    _stage.StartToLobby();
  }
  // `from` reaches the presenter as the payload's FromState and decides where closing leads; with
  // None the screen just closes.
  SeasonsView& Open(const views::ViewDefinition& screen, UIState tab, UIState from = UIState::None) {
    _stage.Container().Resolve<IOpenSeasonsViewCommand>()->Execute(tab, false, from);
    _stage.WaitForView(screen);
    _stage.Step();
    return *_stage.Engine().GetScene().FindAll<SeasonsView>().at(0);
  }
  SeasonsViewState OpenTab() { return _stage.Get<ISeasonModel>().CurrentStateActive().Value(); }
  // The view's disappearance alone is not enough: the presenter's Dispose must also have reset the
  // tab in the model to None.
  void ExpectClosed() {
    _stage.WaitUntil([this] { return _stage.Engine().GetScene().FindAll<SeasonsView>().empty(); });
    EXPECT_EQ(OpenTab(), None);
  }

  starscapes::StarscapesStage _stage;
};

TEST_F(SeasonsScreen, SwitchesItsTabs) {
  Start({"missions_hub"});
  auto& view = Open(*ViewDefinitions::SeasonViewMissionHub, UIState::Missions);
  EXPECT_EQ(OpenTab(), Missions);
  EXPECT_TRUE(view.MissionsButton->SelectedButton->IsActive());

  std::vector<SeasonsViewState> opened;
  view.SubViewChanged += [&](SeasonsViewState tab) { opened.push_back(tab); };
  // Missions is open already, so no change may be reported.
  view.OpenState(Missions);
  EXPECT_TRUE(opened.empty());

  _stage.Tap(view.SpecialMissionsButton->TabButton);
  _stage.Tap(view.BoltOnMissionsButton->TabButton);
  EXPECT_TRUE(view.BoltOnHeader->IsActive() && !view.GeneralHeader->IsActive());
  // Three tabs that show missions have been visited, and their views are kept when hidden.
  // Search::All is needed to count those, as the plain search below finds just the visible tab.
  EXPECT_EQ(view.Owner().GetAllInChildren<missions::MissionsView>(Search::All).size(), 3u);
  _stage.Tap(view.LeaderboardButton->TabButton);
  EXPECT_TRUE(!view.BoltOnHeader->IsActive() && view.GeneralHeader->IsActive());
  EXPECT_FALSE(_stage.Logged("leaderboard_clicked").empty());
  // The leaderboard is the visible tab here, and its back button leads to Missions, the fourth
  // entry of the list below.
  for (auto* each : view.TabContainer->GetAllInChildren<SeasonsSubView>()) each->BackButtonClicked();
  view.TopBar->OpenRewardsView();
  _stage.Get<zarnel::IFrenzyMissionTutorialManager>().TutorialStarted();
  EXPECT_THAT(opened,
              testing::ElementsAre(SpecialMissions, BoltOnMissions, Leaderboard, Missions, Rewards, SpecialMissions));
  EXPECT_EQ(view.TabContainer->GetAllInChildren<SeasonsSubView>().size(), 1u) << "the other tabs are hidden";

  view.TabContainer->GetInChildren<SeasonsSubView>()->Close();
  ExpectClosed();
}

TEST_F(SeasonsScreen, ShowsNoContentForATabThatItLacks) {
  Start();
  // This layout has no seasonal challenges tab. The model still takes the requested state, but no
  // button is selected and no content is made.
  auto& view = Open(*ViewDefinitions::SeasonView, UIState::SeasonalChallenges);
  EXPECT_EQ(OpenTab(), SeasonalChallenges);
  EXPECT_FALSE(view.MissionsButton->SelectedButton->IsActive());
  EXPECT_FALSE(view.SeasonalChallengesButton->SelectedButton->IsActive());
  EXPECT_EQ(view.TabContainer->GetInChildren<SeasonsSubView>(), nullptr);

  EXPECT_FALSE(view.ConstellationButton->Owner().IsActive()) << "there is no star map";
  EXPECT_TRUE(view.LockedConstellationButton->Owner().IsActive());
  EXPECT_FALSE(view.LockedConstellationButton->IsInteractable());
  view.ShowBoostInfo(50, TimeSpan::FromSeconds(60));
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_FALSE(view.BoostInfo->Owner().IsActive());
  EXPECT_EQ(OpenTab(), SeasonalChallenges) << "the key closes only what explains the boost";
  _stage.Tap(view.CloseButton);
  ExpectClosed();
}

TEST_F(SeasonsScreen, LeadsBackToTheScreenBefore) {
  Start({"starscapes_feature_flag"});
  _stage.WaitUntil([this] { return _stage.Home().IsInitialised().Value(); });
  // The presenter opens a sector or a planet shop only if the models have a current one, so both
  // are loaded before the cases run.
  _stage.Await(_stage.Get<starscapes::StarscapesSectorModel>().LoadSector(2));
  _stage.Await(_stage.Get<starscapes::StarscapesSectorModel>().LoadConstellation(20));
  _stage.Get<starscapes::StarscapesShopModel>().LoadShop(21, starscapes::TemporalConstellationType::Regular);

  // Next is null where nothing opens: with no strikes available the presenter falls back to a
  // plain close.
  const struct {
    UIState From;
    const views::ViewDefinition* Next;
  } cases[] = {{UIState::StarscapesHome, &*ViewDefinitions::StarscapesHome},
               {UIState::StarscapesSector, &*ViewDefinitions::StarscapesSectorView},
               {UIState::StarscapesPlanetShop, &*ViewDefinitions::StarscapeNonLinearPlanetShop},
               {UIState::StarscapesSeasonalConstellation, &*ViewDefinitions::StarscapesHome},
               {UIState::SeasonalConstellation, &*ViewDefinitions::StarscapesHome},
               {UIState::UncollectedRewards, &*ViewDefinitions::UncollectedOrbsView},
               {UIState::ZarnelStrikes, nullptr}};  // there are none
  auto& views = _stage.Get<views::IQuellstarViewManager>();
  for (const auto& each : cases) {
    SCOPED_TRACE(EnumName(each.From));
    const auto logged = _stage.Logged("zarnel_rewards_closed").size();
    _stage.Tap(Open(*ViewDefinitions::SeasonView, UIState::Missions, each.From).CloseButton);
    if (each.Next) _stage.WaitForView(*each.Next);
    ExpectClosed();
    if (each.Next) EXPECT_TRUE(_stage.IsOpen(*each.Next));
    EXPECT_EQ(_stage.Shows("50"), each.From == UIState::StarscapesPlanetShop) << "the price of the star's next planet";
    // The close event is expected once per case, except from SeasonalConstellation, whose branch
    // closes the screen itself and returns before the event is logged.
    EXPECT_EQ(_stage.Logged("zarnel_rewards_closed").size() - logged, each.From != UIState::SeasonalConstellation);
    // The view opened by this case would otherwise still be there when a later case expects to see
    // it open anew.
    if (each.Next) views.CloseCurrentViewOnLayer(each.Next->LayerId);
    _stage.WaitUntil([&] { return !views.HasViewOnLayer("Popups"); });
  }
}

}  // namespace
}  // namespace qs::seasons
