/*
 * Drives the pack's widget, joined to its real presenter, on a stage whose time the tests move by
 * hand. A test usually publishes a pack through the fixture, calls Show, then changes objectives,
 * tokens or the UI state and reads the button's bar, badge and animator. The waits are fitted to
 * the phases of the button's animations, so changing a duration there can break expectations here.
 */
#include "client/core/app/topbar_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_journey_model.h"
#include "client/features/missions/progress_pack/test/progress_pack_fixture.h"
#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_view.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum MissionObjectiveStatusType;

// The widget on a screen, with its presenter.
class MissionProgressPackWidget : public ProgressPackFixture {
 protected:
  // Steps one last frame while the fixture's fakes still exist, since base class members are
  // destroyed after this body.
  ~MissionProgressPackWidget() override { _stage.Step(); }

  MissionProgressPackWidgetView& Show() {
    auto& view = _stage.Open<MissionProgressPackWidgetView>();
    view.Initialize();
    _stage.Presenters().CreatePresenter(view);
    return view;
  }
  void SetState(app::UIState location) {
    _stage.States().Properties.Set(std::make_shared<app::StateProperties>(
        app::StateProperties{.IsTopbarEnabled = true, .CanPopupsBeShown = true, .Location = location}));
  }
  static bool CanPress(MissionProgressPackWidgetView& view) { return view.PackButton->PressButton->IsInteractable(); }
  static float Progress(MissionProgressPackWidgetView& view) { return view.PackButton->Bar->Progress(); }
  static int MainState(MissionProgressPackWidgetView& view) {
    return view.PackButton->ButtonAnimator->GetInteger("MainState");
  }
};

TEST_F(MissionProgressPackWidget, ShowsTheFirstOpenObjectiveAndLeadsToThePack) {
  SetState(app::UIState::Lobby);
  Run({Completed, InProgress, InProgress});
  HoldTokens({1});
  auto& view = Show();
  // The first objective is completed, so the bar shows the second, which MakePack starts at 2 of
  // 10.
  EXPECT_FLOAT_EQ(Progress(view), 0.2f);
  EXPECT_EQ(_stage.TextOf(view.BadgeText), "1");
  EXPECT_TRUE(view.Badge->IsActive());
  EXPECT_FALSE(view.PackButton->DisabledPanel->IsActive());
  _stage.Step(2);
  _stage.Tap(view.PackButton->PressButton);
  // The tap has started the open command, which is still waiting for the player's tokens.
  EXPECT_TRUE(IsLoading());

  HoldTokens({});
  EXPECT_FALSE(view.Badge->IsActive());
  EXPECT_EQ(view.BadgeText->GetText(), "0");
}

TEST_F(MissionProgressPackWidget, CelebratesTheObjectiveThatItShows) {
  const auto pack = Run({InProgress, InProgress});
  auto& view = Show();
  // The widget shows objective 0, so news about objective 1 must leave the bar at 0.2.
  _missions->ObjectivesCompleted({pack->Objectives[1]});
  _stage.Wait(1);
  EXPECT_FLOAT_EQ(Progress(view), 0.2f);

  const auto complete = [&](int index) {
    pack->Objectives[index]->Status = Completed;
    _missions->ObjectivesCompleted({pack->Objectives[index]});
    Run(pack);  // its new value must not cut the sequence short
  };
  complete(0);
  // After 1 second the bar is full, after 2.1 it has been emptied, and after 4.1 it stands at the
  // next objective's 0.2.
  _stage.Wait(1);
  EXPECT_FLOAT_EQ(Progress(view), 1);
  _stage.Wait(1.1f);
  EXPECT_FLOAT_EQ(Progress(view), 0);
  _stage.Wait(2);
  EXPECT_FLOAT_EQ(Progress(view), 0.2f);
  // No open objective follows this one, so the bar stays full instead of starting again from 0.
  complete(1);
  HoldTokens({1, 2});
  _stage.Wait(4);
  EXPECT_FLOAT_EQ(Progress(view), 1);
}

TEST_F(MissionProgressPackWidget, AnimatesGainsOnlyAndKeepsThemWhileItsScreenIsHidden) {
  const auto pack = Run({InProgress});
  auto& view = Show();
  const auto advance = [&](int value) {
    pack->Objectives[0]->Targets[0]->Value = value;
    Run(pack);
  };
  advance(6);
  EXPECT_FLOAT_EQ(Progress(view), 0.2f);
  _stage.Wait(0.45f);
  // Halfway from 0.2 to 0.6. The tolerance allows for time passing in whole frames.
  EXPECT_NEAR(Progress(view), 0.4f, 0.03f);
  advance(8);
  _stage.Wait(1.2f);
  const auto isProgressing = [&] { return view.PackButton->ButtonAnimator->GetBool("IsProgressing"); };
  EXPECT_TRUE(isProgressing());
  // Repeating the target must let the running animation finish.
  advance(8);
  _stage.Wait(1.8f);
  EXPECT_FALSE(isProgressing());
  EXPECT_FLOAT_EQ(Progress(view), 0.8f);
  // A loss is shown at once, without a wait.
  advance(1);
  EXPECT_FLOAT_EQ(Progress(view), 0.1f);

  advance(7);
  // Hiding the canvas cuts the fill from 0.1 short, so the bar must jump to its target.
  _stage.Canvas().SetActive(false);
  EXPECT_FLOAT_EQ(Progress(view), 0.7f);
  EXPECT_FALSE(isProgressing());
  advance(9);
  _stage.Canvas().SetActive(true);
  _stage.Step();
  EXPECT_FLOAT_EQ(Progress(view), 0.9f);
}

TEST_F(MissionProgressPackWidget, HidesWhenThePackEnds) {
  SetState(app::UIState::Lobby);
  const auto pack = Run({InProgress});
  auto& view = Show();
  _stage.Step();
  EXPECT_TRUE(CanPress(view));
  _stage.Clock().Advance(TimeSpan::FromHours(1));
  _stage.Step();
  EXPECT_FALSE(CanPress(view));

  Run({InProgress});
  EXPECT_TRUE(CanPress(view));
  view.UpdateTime(TimeSpan());
  EXPECT_EQ(MainState(view), 3);
}

TEST_F(MissionProgressPackWidget, StaysHiddenIfTheFeatureWasOffAtFirst) {
  _flags->Enabled.clear();
  auto& view = Show();
  // Enabling the flag after Show must not bring this widget to life, even with a running pack.
  _flags->Enabled.insert("mission_pack");
  Run({InProgress});
  EXPECT_TRUE(!CanPress(view) && Progress(view) == 0);
}

TEST_F(MissionProgressPackWidget, RemindsOnceInTheLobby) {
  _journeys->Add("mission_pack_reminder", {{}});
  Get<IMissionProgressPackJourneyModel>().Startup();
  const auto pack = MakePack({InProgress});
  // The reminder is due from now on, so only the UI state holds it back.
  pack->ReminderTimestampBeforeMissionEnd = Now();
  SetState(app::UIState::Game);
  Run(pack);
  Show();
  EXPECT_THAT(_journeys->Advanced, IsEmpty());

  SetState(app::UIState::Lobby);
  Run(pack);
  HoldTokens({});  // changes the pack before the backend answers
  EXPECT_TRUE(IsLoading());
  EXPECT_THAT(_views->Names, IsEmpty());
  _journeys->Advance();
  EXPECT_THAT(_views->Names, ElementsAre("MissionProgressPackExpiresSoonView"));
  EXPECT_FALSE(IsLoading());
  Run(pack);
  // A further update of the same pack must not advance the journey again.
  EXPECT_THAT(_journeys->Advanced, testing::SizeIs(1));
}

}  // namespace
}  // namespace qs::missions
