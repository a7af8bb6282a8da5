/*
 * Checks the frenzy's widgets on a screen that holds both the top bar widget and the slot button,
 * and at the end the view that tells of a frenzy's end. The tests change the frenzy, the mission,
 * the bet or the place and then read the texts, the animator state and the recorded calls.
 * Scripted animator events stand in for the art: each trigger is echoed as an event that a
 * listener stores in _shown. OpenScreen has to run before Widget or Shown is of use.
 */
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension.h"
#include "client/features/zarnel/frenzy/frenzy_end_view.h"
#include "client/features/zarnel/frenzy/frenzy_slot_button_widget.h"
#include "client/features/zarnel/frenzy/test/frenzy_fixture.h"
#include "client/features/zarnel/frenzy_topbar_widget.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using missions::MakeObjective;
using testing::ElementsAre;
using testing::IsEmpty;
using views::RootViewState;

// The animator triggers for the states of the top bar widget. OpenScreen listens for each of them.
constexpr const char* kStates[] = {"FrenzyShowLogo", "FrenzyShowObjective", "FrenzyMissionComplete"};

// Stands for the top bar and for a game's side panel.
class ScreenWithWidgets final : public views::RootView {
 public:
  Ref<FrenzyTopbarWidget> Widget{"_widget"};
  Ref<FrenzySlotButtonWidget> SlotButton{"_slotButton"};
};

class FrenzyWidgetsTest : public FrenzyFixture {
 protected:
  FrenzyWidgetsTest() { _around->State = RootViewState::Game; }

  ScreenWithWidgets& OpenScreen() {
    _stage.Presenters().Bind<ScreenWithWidgets, views::BasePresenter<ScreenWithWidgets>>();
    // ProfileView only lends its catalogue entry and asset path. The template grown for that path
    // is a ScreenWithWidgets.
    const auto& as = views::ViewDefinitions::ProfileView;
    _stage.Bundles().Add(as->LandscapeAssetPath, GrowTemplate<ScreenWithWidgets>());
    _screen = &_stage.OpenView<ScreenWithWidgets>(as);
    // Each trigger is answered by an event of the same name with "Heard" added, so
    // "FrenzyShowLogo" comes back as "FrenzyShowLogoHeard". The listener stores the plain name,
    // and _shown thus holds the state that was triggered last.
    for (const char* each : kStates) {
      AnimatorScript::Add(AnimatorStimulus::Trigger(each), std::string(each) + "Heard");
      _screen->Widget->WidgetAnimator->AddListener(std::string(each) + "Heard", [this, each] { _shown = each; });
    }
    return *_screen;
  }
  FrenzyTopbarWidget& Widget() { return *_screen->Widget; }
  // Steps two frames first, so that a trigger and the event that answers it can get through. The
  // result stays until another state is triggered or the test clears it.
  std::string Shown() {
    _stage.Step(2);
    return _shown;
  }
  // The first call also creates the bet configuration. Later calls only report another total bet
  // to it.
  void SetBet(std::int64_t bet) {
    if (!_game->Bets) {
      _game->Bets = std::make_shared<slots::BetConfiguration>(slots::BetConfiguration::BetLevels{
          api::Read<api::games_play::LoadBetLevelsData>(R"({"bet_value": 100, "bet_enabled": true})")});
    }
    _game->Bets->ReportCurrentTotalBet(bet);
  }
  // Each pair holds an objective before and after the change. The "spin" pair comes first and does
  // not belong to the frenzy's mission, so the widget has to find its own objective in the list.
  void Progress(const std::shared_ptr<missions::Objective>& before, const std::shared_ptr<missions::Objective>& after) {
    _missions->ObjectivesUpdated({{MakeObjective("spin", 1), MakeObjective("spin", 2)}, {before, after}});
  }

  Handle<ScreenWithWidgets> _screen;
  std::string _shown;
};

TEST_F(FrenzyWidgetsTest, ShowTheCurrentObjectiveInAGame) {
  const auto objective = MakeObjective("Bet high", 2);
  // The condition asks for a bet of at least 500: a bet of 100 leaves the objective locked, and
  // 500 itself already unlocks it.
  objective->Conditions = {api::Read<api::shared::ThresholdRequirement>(
      R"({"type": "wager", "relational_operator": ">=", "threshold": 500})")};
  SetBet(100);
  OpenScreen();
  StartFrenzy();
  EXPECT_EQ(Shown(), "") << "the mission has not arrived yet";
  // The completed objective comes first and must be passed over. The one on show has progress 2 of
  // 10, hence 20%.
  SetMission({MakeObjective("done", 10), objective});
  EXPECT_EQ(Shown(), "FrenzyShowObjective");
  EXPECT_EQ(_stage.TextOf(Widget().FrenzyTimer), "00:10:00");
  EXPECT_EQ(_stage.TextOf(Widget().ObjectiveNameLocked), "Bet high");
  EXPECT_EQ(_stage.TextOf(Widget().ProgressObjectiveLocked), "20%");
  EXPECT_FALSE(Widget().ObjectiveNameUnlocked->Owner().IsActive());
  SetBet(500);
  EXPECT_TRUE(Widget().ObjectiveNameUnlocked->Owner().IsActive());
  EXPECT_FALSE(Widget().ObjectiveNameLocked->Owner().IsActive());
}

TEST_F(FrenzyWidgetsTest, ShowTheLogoIfThereIsNothingToPlay) {
  // In the lobby the objective is still open but there is no game to play it in. In the game it is
  // complete at 10. Both cases end with the logo.
  for (const auto& [place, progress] : {std::pair(RootViewState::Lobby, 2), std::pair(RootViewState::Game, 10)}) {
    _around->State = place;
    SetMission({MakeObjective("spin more", progress)});
    if (!_screen) OpenScreen();
    GiveItems({});
    StartFrenzy();
    EXPECT_EQ(Shown(), "FrenzyShowLogo");
    // Without this the second pass could succeed on the state left by the first.
    _shown.clear();
  }
}

TEST_F(FrenzyWidgetsTest, FollowTheMissionToItsEnd) {
  // The points make the difference below: an objective that grants them stays on show until they
  // have landed.
  const std::vector points{rewards::samples::Value(rewards::RewardType::Zarnel, 5)};
  SetMission({MakeObjective("first", 2, points), MakeObjective("second")});
  StartFrenzy();
  OpenScreen();
  SetMission({MakeObjective("first", 5, points), MakeObjective("second")});
  // The change of the objective on show stands second in the list, behind that of an objective not
  // yet reached.
  _missions->ObjectivesUpdated({{MakeObjective("second"), MakeObjective("second", 1)},
                                {MakeObjective("first", 2, points), MakeObjective("first", 5, points)}});
  // The mission already holds progress 5, but the text starts from the old 2 and reaches 50% only
  // in the course of the animation.
  EXPECT_EQ(_stage.TextOf(Widget().ProgressObjectiveUnlocked), "20%");
  _stage.Wait(0.3f);
  EXPECT_EQ(_stage.TextOf(Widget().ProgressObjectiveUnlocked), "50%");

  effects::ICollectionAnimationModel::Payload flight;
  auto& flights = Get<effects::ICollectionAnimationModel>();
  flights.RegisterTarget(effects::CollectionItemType::Zarnel, _stage.Canvas().Rect());
  // Keeps the payload so that the test itself decides when the flight ends.
  flights.FlyThroughPayload().OnChange += [&](auto payload) { flight = std::move(payload); };
  SetMission({MakeObjective("first", 10, points), MakeObjective("second")});
  Progress(MakeObjective("first", 5, points), MakeObjective("first", 10, points));
  _stage.Wait(1);
  ASSERT_TRUE(flight);
  EXPECT_EQ(_stage.TextOf(Widget().ObjectiveNameUnlocked), "first") << "the points have not landed yet";
  // The end of the flight, not the progress of 10, lets the widget move on to the next objective.
  flights.CompleteCollectionAnimation(flight);
  _stage.Step(2);
  EXPECT_EQ(_stage.TextOf(Widget().ObjectiveNameUnlocked), "second");

  SetMission({MakeObjective("first", 10), MakeObjective("second", 10)});
  // "second" grants no points, so there is no flight to wait for before the mission shows as
  // complete.
  Progress(MakeObjective("second"), MakeObjective("second", 10));
  _stage.Wait(0.3f);
  EXPECT_EQ(Shown(), "FrenzyMissionComplete");
}

TEST_F(FrenzyWidgetsTest, AnimateTheTimeThatASparkAdds) {
  // The widget offers its timer to the sparks only while the top bar is visible. Resetting the
  // properties at the end of the test must withdraw it.
  _stage.States().Properties.Set(std::make_shared<app::StateProperties>(app::StateProperties{.IsTopbarVisible = true}));
  OpenScreen();
  // With a length of 2 seconds, the check after 1.5 falls within the animation.
  Widget().WholeTimeExtentAnimationDuration = 2;
  Widget().TimerChangeAnimation->Timer = Widget().FrenzyTimer.Get();
  StartFrenzy(600);
  ASSERT_TRUE(_around->TimerOf.contains(kItemId));

  // The clock stands still, so the added time is exact: the expiry moves from 00:10 to 00:15,
  // which shows as 00:05:00.
  utils::Time clock{[] { return DateTime(2030, 1, 1); }};
  const auto extension =
      std::make_shared<rewards::AllocatedItemTimeExtension>(kItemId, DateTime(2030, 1, 1, 0, 10), clock);
  extension->ExtendedExpireTime = DateTime(2030, 1, 1, 0, 15);
  // Drops the calls made by the start, so that Calls stays empty until the animation reports its
  // end.
  _around->TakeCalls();
  _around->TimerOf.at(kItemId).second(extension);
  EXPECT_EQ(_stage.TextOf(Widget().TimeExtentAnimationTimer), "00:05:00");
  _stage.Wait(1.5f);
  EXPECT_NE(_stage.TextOf(Widget().FrenzyTimer), "00:10:00") << "the countdown must not disturb the animation";
  EXPECT_THAT(_around->Calls, IsEmpty());
  _stage.WaitUntil([&] { return !_around->Calls.empty(); });
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("extended"));

  _stage.States().Properties.Set(std::make_shared<app::StateProperties>());
  EXPECT_THAT(_around->TimerOf, IsEmpty());
}

TEST_F(FrenzyWidgetsTest, OpenTheWebPageFromAGame) {
  const auto& button = *OpenScreen().SlotButton;
  std::vector<bool> changes;
  // Subscribed after the screen has opened, so the list starts with the first StartFrenzy.
  _screen->SlotButton->SlotButtonStatusChanged += [&](bool isShown) { changes.push_back(isShown); };
  StartFrenzy();
  EXPECT_FALSE(button.IsSlotButtonActive()) << "the flag is off";
  for (const char* url : {"", "https://frenzy.example"}) {
    SetSlotButton(url[0] ? R"({"name": "redirect_url", "type": "string", "value": "https://frenzy.example"})" : "");
    // The presenter binds its button to IsFrenzyActive alone. Ending and restarting the frenzy
    // makes it read the flag and the address again.
    GiveItems({});
    StartFrenzy();
    EXPECT_EQ(button.IsSlotButtonActive(), url[0] != 0) << url;
  }
  EXPECT_EQ(_stage.TextOf(button.CountDownTimer), "00:10:00");
  // The first start gives one false and the pass without an address two more. The second pass
  // gives false at the end of the frenzy and true at the new start.
  EXPECT_THAT(changes, ElementsAre(false, false, false, false, true));

  _game->OpenGame = 12;
  _game->SpinStarted({});
  // A spin blocks the button until SpinEnded.
  EXPECT_FALSE(_stage.CanTap(button.RedirectButton));
  _game->SpinEnded({});
  _around->TakeCalls();
  _stage.Tap(button.RedirectButton);
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("https://frenzy.example"));
  EXPECT_EQ(_analytics->Events.back().ActionType, "tier_frenzy_dtc_clicked");
  EXPECT_EQ(_analytics->Events.back().Location, "12");

  StartFrenzy(-1);  // the backend has not ended it yet
  // The countdown ticks once a second, so 1.5 seconds are enough for one tick to notice the
  // changed time.
  _stage.Wait(1.5f);
  EXPECT_FALSE(button.IsSlotButtonActive());
  // The countdown has gone on while the button was hidden, so its next tick can bring the button
  // back.
  StartFrenzy(300);
  _stage.Wait(1.5f);
  EXPECT_TRUE(button.IsSlotButtonActive()) << "a spark won in the last second has prolonged it";
  EXPECT_EQ(_stage.TextOf(Widget().FrenzyTimer), "00:05:00");
}

TEST(FrenzyEnd, TellsHowMuchMoreTheMilestonesGranted) {
  views::ViewStage stage;
  // The text with its placeholder has to be in place before Show fills in the "50%".
  utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({{"INCREASE", "It was +{0}"}});
  auto& view = stage.Open<FrenzyEndView>();
  view.Footer->RewardsIncreaseText->TranslationKey = "INCREASE";
  // Hidden first, because Show must also make the view appear.
  view.Owner().SetActive(false);
  view.Show("50%");
  EXPECT_EQ(stage.TextOf(view.Footer->RewardsIncreaseText), "It was +50%");
  EXPECT_EQ(stage.TextOf(view.Footer->Timer), "00:00:00");
  view.CloseButton->Click();
  EXPECT_FALSE(view.Owner().IsActive());
}

}  // namespace
}  // namespace qs::zarnel
