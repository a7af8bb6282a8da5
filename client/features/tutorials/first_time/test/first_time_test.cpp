/*
 * Plays the first-time experience in a whole client against a scripted backend. The map Completed
 * is the backend's memory: the list of journeys is built from it, and an advance request changes
 * it, so the tests read progress there and not in the client. A test sets this map, starts the
 * client in the lobby, moves it through UI states and then checks the views and the steps. The
 * last test needs no client and checks the order of tiles directly.
 */
#include <gmock/gmock.h>

#include "api/games/records.h"
#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/inbox/testing/fake_inbox.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/notifications/notifications.h"
#include "client/features/seasons/season_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bonus_ready_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_standalone_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/great_to_start_group.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/journey_view/testing/configured_journey_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::tutorials {
namespace {

using app::UIState;
using testing::IsEmpty;
using testing::SizeIs;
using views::ViewDefinitions;

struct ReadyBonuses final : Object, bonuses::FakeZarnelBonusModel {};
struct Missions final : Object, missions::FakeMissionsModel {};

// Follows no links and records the one decision that the setup command makes.
struct Links final : Object, marketing::IDeepLinkRedirectModel {
  bool CanRedirect() const override { return false; }
  bool CanRedirectToGame() const override { return false; }
  void TriggerRedirect() override {}
  void CancelRedirect(const std::string&, bool) override {}
  void CancelMissionsRedirect() override {}
  void SetIsGameRedirectionAllowed(bool isAllowed) override { IsGameAllowed = isAllowed; }
  void TryReportDeepLinkUnavailableError() override {}

  // Empty until the client decides, so that a test can tell a refusal from no decision at all.
  std::optional<bool> IsGameAllowed;
};

// The whole client of a player who has only the journeys that the test gives him.
class FirstTimeTest : public testing::Test, protected app::ClientStage {
 protected:
  static constexpr const char* kAdvance = "POST /api/journeys/advance";
  static constexpr const char* kFirstApp = "ftue_nextgen_journey";
  static constexpr const char* kView = "FTUENextGenJourneyView";
  // Each value is the number of steps done before that step, so the order must match StepsOf.
  // Welcome is 0, FirstMission is 3, and StepCount is 6, which means a finished journey.
  enum FirstAppStep { Welcome, BottomBar, FirstSpin, FirstMission, FirstMilestone, MissionComplete, StepCount };

  FirstTimeTest() {
    SwitchFeature(true);
    Backend().Answer("GET /api/journeys", [this](const SentRequest&) {
      JsonArray journeys;
      // A journey that is missing from the map isn't sent. The client then finds none and counts
      // its tutorial as completed.
      for (const auto& [name, completed] : Completed) journeys.push_back(JourneyOf(name, completed));
      return ScriptedAnswer{.Body = Json(JsonObject{{"journeys", std::move(journeys)}}).ToString()};
    });
    Backend().Answer(kAdvance, [this](const SentRequest& request) {
      const std::string name = request.Parameter("internal_name");
      const int all = static_cast<int>(StepsOf(name).size());
      // A skipped journey arrives with "complete" and jumps to its end, for the first journey from
      // 1 to 6. Without it, the count grows by one, from 1 to 2.
      Completed[name] = request.Parameter("complete") == "true" ? all : Completed[name] + 1;
      return ScriptedAnswer{.Body = "{}"};
    });
    // The mere entry lets the bundle load. A test that wants the load to fail clears the map.
    Bundles->Bundles["ftue_next_gen"];
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(Bonuses).As<bonuses::IZarnelBonusModel>().Override();
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
    Container().Instance(Inbox).As<inbox::ICrmInboxModel>().Override();
    Container().Instance(Followed).As<marketing::IDeepLinkRedirectModel>().Override();
    Container().Instance(Played).As<missions::IMissionsModel>().Override();
    // Only the inbox test makes it available.
    Inbox->IsAvailable = false;
    ConfigureView();
  }

  // Replaces the whole list of flags. The tests call it before the client starts or restarts.
  void SwitchFeature(bool isOn) {
    Settings["feature_flags"] =
        JsonArray{JsonObject{{"name", "ftue_nextgen"}, {"value", isOn ? "enabled" : "disabled"}}};
  }
  // The step is given as the number of completed ones: with FirstSpin, two are done and
  // "first_spin" is the current one.
  void StartAt(int step) {
    Completed[kFirstApp] = step;
    StartToLobby();
    Wait(1);
  }
  void RestartInLobby() {
    Restart();
    // The lobby from before the restart may still be open. Without this wait, WaitForLobby could
    // take it for the new one.
    WaitUntil([&] { return !IsOpen(*ViewDefinitions::Lobby); });
    WaitForLobby();
    Wait(1);
  }

  app::IUIStateModel& States() { return Get<app::IUIStateModel>(); }
  void EnterGame() {
    // Leaving the lobby for the preloader is the change on which the first journey completes
    // "bottom_bar_text". The wait lets the backend answer before the game begins.
    States().ChangeState(UIState::Lobby, UIState::Preloader);
    Wait(1);
    States().ChangeState(UIState::Preloader, UIState::Game);
    Wait(1);
  }
  void ReturnToLobby() {
    // On the way back no wait is needed in between, because the first journey's handler ignores
    // changes that don't start in the lobby.
    States().ChangeState(UIState::Game, UIState::Preloader);
    States().ChangeState(UIState::Preloader, UIState::Lobby);
    Wait(1);
  }
  bool IsLeading() { return IsOpen(*ViewDefinitions::FtueNextGenTutorialJourneyView); }
  bool IsBarShown() { return Get<lobby::ILobbyBottomBarModel>().DisplayBottomBar().Value(); }
  // Counts the requests of all journeys together.
  std::size_t Advances() { return Backend().Sent(kAdvance).size(); }
  void PresentMilestone() {
    Get<notifications::IMilestoneNotificationModel>().InvokeNotificationPresented(
        Make<notifications::MilestoneNotification>());
    Wait(1);
  }
  void UpdateMissions() {
    Played->MissionsUpdatedPostprocess();
    Wait(1);
  }

  // Outlives a restart of the client, as a real backend would.
  std::map<std::string, int> Completed;  // steps, by journey
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<ReadyBonuses> Bonuses = Make<ReadyBonuses>();
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<inbox::FakeInboxModel> Inbox = Make<inbox::FakeInboxModel>();
  const std::shared_ptr<Links> Followed = Make<Links>();
  const std::shared_ptr<Missions> Played = Make<Missions>();

 private:
  static std::vector<std::string> StepsOf(const std::string& journey) {
    // The other journeys have a single step, so one advance completes them. Its name is the one
    // that the out-of-coins manager asks for.
    if (journey != kFirstApp) return {"low_on_coins_tooltip"};
    return {"welcome",         "bottom_bar_text",          "first_spin",
            "mission_tooltip", "first_milestone_complete", "mission_complete_tooltip"};
  }
  static Json JourneyOf(const std::string& name, int completed) {
    JsonArray steps;
    for (const std::string& each : StepsOf(name)) {
      // The size is read before the new step is added, so positions begin at 0.
      steps.push_back(JsonObject{{"position", steps.size()}, {"internal_name", each}});
    }
    // A finished journey still needs a current step. With 6 of 6 completed, the index is held at
    // 5, "mission_complete_tooltip", and "completed" is true because 6 is greater than 5.
    const int last = static_cast<int>(steps.size()) - 1;
    return JsonObject{{"internal_name", name},
                      {"current_step", steps[std::min(completed, last)]["internal_name"]},
                      {"completed", completed > last},
                      {"steps", steps}};
  }
  static void ConfigureView() {
    const auto original = GrowTemplate<TutorialJourneyView>();
    auto& lists = original->Get<TutorialJourneyView>()->TutorialConfigurations;
    std::vector<std::shared_ptr<TutorialConfigurationList>> all;
    for (const auto event :
         {TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::BottomBar, TutorialEvent::FirstSlotTutorial,
          TutorialEvent::OutOfCoins, TutorialEvent::BonusReady, TutorialEvent::Rewards, TutorialEvent::Missions}) {
      // With this setting, the view's next button advances the journey, on which the tests rely
      // when they tap it.
      ConfigureJourneyView(*original, event, {{.ShouldAdvanceJourney = true}});
      // The next round configures another event, so the first list is kept aside each time. The
      // shared pointers keep these lists alive when the view's own are cleared below.
      all.push_back(Self(&*lists[0]));
    }
    lists.Clear();
    for (const auto& each : all) lists.Add() = each;
    Assets::Current().BuiltIn().Add(kView, original);
  }
};

TEST_F(FirstTimeTest, LeadsFromTheLobbyIntoAGame) {
  StartAt(Welcome);
  EXPECT_TRUE(IsLeading());
  // The bar is hidden for the lobby's steps, and only the step in the game leaves it alone.
  EXPECT_FALSE(IsBarShown());
  EXPECT_EQ(Followed->IsGameAllowed, false);
  Tap("_nextButton");
  Wait(1);
  EXPECT_TRUE(IsLeading()) << "to the games";
  EXPECT_EQ(Completed[kFirstApp], BottomBar);
  // Two restarts would reveal handlers that are still attached from an earlier client: leaving the
  // lobby would then send more than one advance.
  RestartInLobby();
  RestartInLobby();
  EXPECT_TRUE(IsLeading());

  // No tap is needed here. Leaving the lobby completes the step itself and takes the count from 1
  // to 2.
  EnterGame();
  EXPECT_EQ(Completed[kFirstApp], FirstSpin) << "also after restarts, an event counts once";
  EXPECT_TRUE(IsBarShown());
  ReturnToLobby();
  // The step is already completed, so leaving the lobby a second time must not advance the journey
  // to 3.
  EnterGame();
  EXPECT_EQ(Completed[kFirstApp], FirstSpin);
}

TEST_F(FirstTimeTest, ShowsTheBottomBarToWhoSkipsTheJourney) {
  StartAt(BottomBar);
  EXPECT_FALSE(IsBarShown());
  // Skipping ends the whole journey, and ExecuteAfterJourneyFinished has to bring the bar back.
  Tap("_skipButton");
  Wait(1);
  EXPECT_FALSE(IsLeading());
  EXPECT_TRUE(IsBarShown());
  EXPECT_EQ(Completed[kFirstApp], StepCount);
}

TEST_F(FirstTimeTest, LeadsThroughTheFirstMission) {
  StartAt(FirstSpin);
  EXPECT_FALSE(IsLeading()) << "in the lobby";
  EnterGame();
  EXPECT_TRUE(IsLeading());
  // One tap causes two advances: the button completes "first_spin", 2 to 3, and the manager then
  // shows the banner and completes "mission_tooltip", 3 to 4.
  Tap("_nextButton");
  Wait(1);
  EXPECT_EQ(Completed[kFirstApp], FirstMilestone) << "the first mission needs only its banner";

  const auto& firstApp = Get<IFtueNextGenFirstAppJourneyTutorialManager>();
  // This mission is already completed, but the milestone step isn't, so the update must not show
  // the last banner yet.
  Played->All = {missions::MakeMission("m", {missions::MakeObjective("o", 10)})};
  UpdateMissions();
  EXPECT_TRUE(firstApp.CanShowMilestoneTutorialStep());
  PresentMilestone();
  // The second milestone finds the step completed and changes nothing: the count goes from 4 to 5,
  // not to 6.
  PresentMilestone();
  EXPECT_FALSE(firstApp.CanShowMilestoneTutorialStep());
  EXPECT_EQ(Completed[kFirstApp], MissionComplete);

  ReturnToLobby();
  // The mission is still completed and the milestone is done, so the lobby is the only thing that
  // holds the banner back.
  UpdateMissions();
  EXPECT_EQ(Completed[kFirstApp], MissionComplete) << "the banner waits for a game";
  EnterGame();
  // At 9 the objective is still open, at 10 it is completed.
  Played->All[0] = missions::MakeMission("m", {missions::MakeObjective("o", 9)});
  UpdateMissions();
  EXPECT_EQ(Completed[kFirstApp], MissionComplete);
  Played->All[0] = missions::MakeMission("m", {missions::MakeObjective("o", 10)});
  // Two updates follow each other without a wait. The first one marks the journey as completed on
  // the client, so the second must not send another advance.
  Played->MissionsUpdatedPostprocess();
  UpdateMissions();
  EXPECT_EQ(Completed[kFirstApp], StepCount);
  // From 2 to 6 there are four steps, and each was requested once.
  EXPECT_EQ(Advances(), 4u);
}

// A response that was lost can leave the journey at the step that usually passes by itself.
TEST_F(FirstTimeTest, GoesOnAtTheFirstMissionInTheNextGame) {
  StartAt(FirstMission);
  EXPECT_EQ(Completed[kFirstApp], FirstMission);
  // Leaving the lobby sends nothing at this step, so the refused request is the one that goes with
  // the banner in the game.
  Backend().AnswerOnce(kAdvance, {.Status = 400});
  EnterGame();
  EXPECT_EQ(Completed[kFirstApp], FirstMission);
  // In the same game the banner isn't tried again. Leaving the lobby resets that memory, and the
  // next game repeats the request, 3 to 4.
  ReturnToLobby();
  EnterGame();
  EXPECT_EQ(Completed[kFirstApp], FirstMilestone);
}

TEST_F(FirstTimeTest, PointsToABonusFromTheSecondVisitOn) {
  constexpr const char* kBonusReady = "ftue_nextgen_bonus_ready";
  Completed[kBonusReady] = 0;
  StartAt(StepCount);
  auto& tutorial = Get<FtueNextGenBonusReadyTutorialManager>();
  // A bonus that is ready on the first visit to the lobby isn't pointed to.
  Bonuses->Stack.Set(1);
  Wait(1);
  EXPECT_FALSE(tutorial.CanShowBonusReadyTutorial());
  EnterGame();
  // The second visit begins without a bonus, which shows that the visit alone isn't enough either.
  Bonuses->Stack.Set(0);
  ReturnToLobby();
  EXPECT_FALSE(tutorial.CanShowBonusReadyTutorial());
  Bonuses->Stack.Set(1);
  Wait(1);
  EXPECT_TRUE(IsLeading());

  // Collecting must both open the bonus and complete the journey's single step.
  tutorial.CollectBonusAndAdvanceJourney();
  Wait(1);
  EXPECT_TRUE(IsOpen(*ViewDefinitions::HoldAndSpinBonusView));
  EXPECT_FALSE(tutorial.CanShowBonusReadyTutorial());
  EXPECT_EQ(Completed[kBonusReady], 1);
}

TEST_F(FirstTimeTest, TellsOnceWhereToFindCoins) {
  constexpr const char* kOutOfCoins = "low_on_coins_ftue_nextgen";
  Completed[kOutOfCoins] = 0;
  StartAt(StepCount);
  auto& tutorial = Get<IFtueNextGenOutOfCoinsTutorialManager>();
  ASSERT_TRUE(tutorial.CanShowOutOfCoinsTutorialStep());
  tutorial.ShowOutOfCoinsTutorialStep();
  // There is no wait before this check, so it rests on the client's own mark and not on the
  // backend's answer.
  EXPECT_FALSE(tutorial.CanShowOutOfCoinsTutorialStep()) << "even before the backend knows it";
  Wait(1);
  EXPECT_TRUE(IsLeading());
  EXPECT_EQ(Completed[kOutOfCoins], 1);
}

TEST_F(FirstTimeTest, IntroducesTheInboxAfterTheFirstGame) {
  Completed["crm_inbox_ftue"] = 0;
  // Four of six steps are done. The inbox stays closed although it is available, because the first
  // journey has to be completed before.
  StartAt(FirstMilestone);
  Inbox->IsAvailable = true;
  Wait(1);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::FtueNextGenCrmInboxView));
  // This changes only the backend's side, and the client learns of it when it loads the journeys
  // after the restart.
  Completed[kFirstApp] = StepCount;
  RestartInLobby();
  EXPECT_TRUE(IsOpen(*ViewDefinitions::FtueNextGenCrmInboxView));
  Tap("FTUE_NG_CRM_Popup/_openInboxButton");
  WaitForView(*ViewDefinitions::CrmInboxMenuView);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::FtueNextGenCrmInboxView));
  // The advance was sent when the popup opened. The tap leads to the inbox and must not count
  // again.
  EXPECT_EQ(Completed["crm_inbox_ftue"], 1);
}

TEST_F(FirstTimeTest, IntroducesTheTabsOfTheSeasonOnce) {
  using seasons::SeasonsViewState;
  Completed["seasonal_tiers_ftue"] = Completed["missions_hub"] = 0;
  StartAt(StepCount);
  const struct {
    SeasonsViewState Tab;
    const char* Journey;
  } cases[] = {{SeasonsViewState::Rewards, "seasonal_tiers_ftue"}, {SeasonsViewState::Leaderboard, "missions_hub"}};
  const auto& tutorial = Get<FtueNextGenStandaloneTutorialManager>();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Journey);
    // In the second round the rewards are done, and the missions alone must keep the tutorial
    // active.
    EXPECT_TRUE(tutorial.IsTutorialActive()) << "the screen must look for what the introduction points to";
    // The second pass chooses the same tab again. No view may open, and the count must stay at 1.
    for (const bool isFirst : {true, false}) {
      Get<seasons::ISeasonModel>().SetCurrentState(each.Tab);
      Wait(1);
      EXPECT_EQ(IsOpen(*ViewDefinitions::FtueNextGenStandaloneTutorialJourneyView), isFirst);
      if (isFirst) Tap("_nextButton");
      Wait(1);
      EXPECT_EQ(Completed[each.Journey], 1);
      // Choosing the same tab again is a change only if another state lies in between, and None
      // introduces nothing.
      Get<seasons::ISeasonModel>().SetCurrentState(SeasonsViewState::None);
    }
  }
  EXPECT_FALSE(tutorial.IsTutorialActive());
}

// The player gets the usual popup when he is out of coins.
TEST_F(FirstTimeTest, ShowsNothingWithoutItsTemplates) {
  Bundles->Bundles.clear();
  // Both journeys are open, so it is the lack of templates that stops them, not their progress.
  for (const char* each : {"low_on_coins_ftue_nextgen", "missions_hub"}) Completed[each] = 0;
  StartAt(Welcome);
  // The load fails without stopping the start, and its only trace is this silent report.
  EXPECT_THAT(Errors->Reports, testing::Contains(testing::Truly([](const auto& each) {
                return each.Reported.Description == "FTUE_NEXT_GEN_ASSET_LOAD_ERROR" &&
                       each.Severity == errors::ErrorSeverity::Silent;
              })));
  Get<seasons::ISeasonModel>().SetCurrentState(seasons::SeasonsViewState::Missions);
  Wait(1);
  EXPECT_FALSE(IsLeading());
  // The bar is hidden only when a step opens, so a player without the templates must keep it.
  EXPECT_TRUE(IsBarShown());
  EXPECT_FALSE(Get<IFtueNextGenOutOfCoinsTutorialManager>().CanShowOutOfCoinsTutorialStep());
  // The decision depends on the first journey and not on the bundle.
  EXPECT_EQ(Followed->IsGameAllowed, false) << "the player has still to see the lobby";
}

TEST_F(FirstTimeTest, LeavesOtherPlayersAlone) {
  const struct {
    const char* Player;
    bool HasFeature;
    int Step;
    // Without the feature the setup command returns before it decides about links, so the value
    // stays empty. For a finished journey it must be true.
    std::optional<bool> IsGameAllowed;
  } cases[] = {{"without the feature", false, Welcome, std::nullopt}, {"who knows the game", true, StepCount, true}};
  // The first client hides the bar, so the restarted one has to show it again.
  StartAt(BottomBar);
  ASSERT_FALSE(IsBarShown());
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Player);
    SwitchFeature(each.HasFeature);
    Completed[kFirstApp] = each.Step;
    // The fakes belong to the test and survive the restart, so what they recorded before must be
    // cleared.
    Followed->IsGameAllowed.reset();
    Bundles->Requested.clear();
    RestartInLobby();
    EXPECT_FALSE(IsLeading());
    EXPECT_TRUE(IsBarShown());
    EXPECT_EQ(Followed->IsGameAllowed, each.IsGameAllowed);
    EXPECT_THAT(Bundles->Requested, testing::Not(testing::Contains("ftue/ftue_next_gen")));
    // In the first case the backend still has the journey at Welcome, and yet neither the lobby
    // nor the game may advance it.
    EnterGame();
    EXPECT_EQ(Advances(), 0u);
  }
}

// The tile's id and the game's id are separate, so a test can tell which tile a game has landed
// on.
std::shared_ptr<lobby::GameTile> MakeTile(int id, int gameId) {
  const auto settings = std::make_shared<api::init::GameTileConfiguration>();
  settings->GameId = gameId;
  return Make<lobby::GameTile>(id, std::make_shared<api::games::GameData>(), settings);
}

TEST(GreatToStartGroup, BeginsWithThePromotedGame) {
  const struct {
    std::vector<int> Games;
    std::vector<int> Promoted;
  } cases[] = {{{1, 2, 3}, {9, 1, 2}}, {{1, 9, 3}, {9, 1, 3}}, {{9, 2}, {9, 2}}, {{}, {}}};
  for (const auto& each : cases) {
    lobby::GameTileList group;
    // These ids lie between 101 and 109, while the promoted tile has 500. In the first case, game
    // 9 must come out with id 103, that of the tile it replaced.
    for (const int game : each.Games) group.push_back(MakeTile(100 + game, game));
    const auto subcategory = std::make_shared<api::init::Subcategory>();
    for (const auto& tile : group) tile->SetGameTileGroupSubcategory(subcategory);
    std::vector<int> promoted;
    for (const auto& tile : PromoteGame(group, MakeTile(500, 9))) {
      promoted.push_back(tile->GameTileSettings()->GameId);
      EXPECT_EQ(tile->GameTileGroupSubcategory(), subcategory);
      EXPECT_LT(tile->Id(), 500) << "the tile takes the place of another one";
    }
    EXPECT_EQ(promoted, each.Promoted);
  }
}

}  // namespace
}  // namespace qs::tutorials
