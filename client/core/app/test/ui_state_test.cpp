/*
 * Checks the state model of the user interface, the blocking of the top bar, the alarms of the
 * time manager and the scheduler, and the binding of these models. Listeners and callbacks append
 * what they hear to a record, which is compared as a whole, so a wrong order or a repeated call
 * fails like a missing one. The alarm tests share a fixture whose stage advances the engine by
 * frames. Their alarms add words to one string, which each step returns and empties.
 */
#include <gtest/gtest.h>

#include <set>

#include "client/core/app/impl/alarm_scheduler.h"
#include "client/core/app/impl/time_manager.h"
#include "client/core/app/impl/topbar_model.h"
#include "client/core/app/impl/ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/wiring/composition.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::app {
namespace {

// Names only the flags that are set, so comparing the whole text also catches a flag that should
// be off.
std::string Describe(const StateProperties& state) {
  std::string text = EnumName(state.Location) + " " + EnumName(state.Layer);
  if (state.CanPopupsBeShown) text += " popups";
  if (state.AreNotificationsEnabled) text += " notifications";
  if (state.IsTopbarEnabled) text += " enabled";
  if (state.IsTopbarVisible) text += " visible";
  if (state.IsFullscreen) text += " fullscreen";
  return text;
}

TEST(UIStateTest, AllowsWhatTheActiveStatesAllowTogether) {
  struct Case {
    std::vector<UIState> Active;
    const char* Expected;
  };
  const Case cases[] = {
      {{}, "None Root popups enabled visible"},
      {{UIState::Preloader}, "Preloader Root"},
      {{UIState::Lobby}, "Lobby Root popups notifications enabled visible"},
      {{UIState::Lobby, UIState::PopupLayer}, "PopupLayer Popup enabled visible"},
      {{UIState::Lobby, UIState::Missions}, "Missions Screen enabled"},
      {{UIState::Game, UIState::IsPlaying}, "Game Root notifications visible"},
      {{UIState::Game, UIState::Spinning}, "Game Root popups notifications enabled visible"},
      {{UIState::Lobby, UIState::CharmsHub}, "CharmsHub Popup enabled visible fullscreen"},
      // The table decides, not the layer.
      {{UIState::Error, UIState::JackpotTower}, "JackpotTower Popup enabled visible fullscreen"},
      {{UIState::PiggyBankPopup, UIState::ServerInvokedPopup}, "PiggyBankPopup Popup enabled visible fullscreen"},
  };
  for (const Case& each : cases) {
    const auto model = Make<UIStateModel>();
    // A new model starts in Preloader, so this entry switches it off. Entries apply in order: the
    // Preloader case sends false, then true, and ends in Preloader.
    std::vector<UIStateActiveStatus> changes{{UIState::Preloader, false}};
    for (const UIState state : each.Active) changes.push_back({state, true});
    model->UpdateStates(changes);
    EXPECT_EQ(Describe(*model->State().Value()), each.Expected);
  }
}

TEST(UIStateTest, TellsListenersOfEveryUpdate) {
  const auto model = Make<UIStateModel>();
  std::vector<std::string> heard;
  model->State().AddListenerAndCallIt([&](const auto& state) { heard.push_back(EnumName(state->Location)); });
  model->StateChanged += [&](UIState from, UIState to) { heard.push_back(EnumName(from) + ">" + EnumName(to)); };
  model->ChangeState(UIState::Preloader, UIState::Lobby);
  model->ChangeState(UIState::Lobby, UIState::Lobby);
  model->UpdateStates({});
  model->UpdateState(UIState::Popup, true);
  model->UpdateState(UIState::Upsale, true);
  // Popup remains the location of its layer, although the overall location has moved on to Upsale.
  EXPECT_EQ(model->GetLocationOfLayer(UILayer::Popup), UIState::Popup);
  EXPECT_EQ(model->GetLocationOfLayer(UILayer::Topbar), UIState::None);
  model->Reset();
  // Listeners of State hear of a change before StateChanged is raised, hence "Lobby" and then
  // "Preloader>Lobby". The empty update still notifies, which gives the "Lobby" after
  // "Lobby>Lobby".
  EXPECT_EQ(heard, (std::vector<std::string>{"Preloader", "Lobby", "Preloader>Lobby", "Lobby", "Lobby>Lobby", "Lobby",
                                             "Popup", "Upsale", "Preloader"}));
  EXPECT_FALSE(model->GetActiveStatus(UIState::Upsale));

  // The model does not accept this state: a query gives false, but an update throws before it
  // tells any listener, so the count stays at nine.
  EXPECT_FALSE(model->GetActiveStatus(UIState::SeasonalConstellation));
  EXPECT_THROW(model->UpdateState(UIState::SeasonalConstellation, true), InvalidOperationException);
  EXPECT_EQ(heard.size(), 9u);
}

TEST(UIStateTest, BlocksTheTopBarUntilAllOperationsHaveEnded) {
  const auto container = Make<Container>();
  container->Bind<UIStateModel>().As<IUIStateModel>();
  const auto topbar = container->Create<TopbarModel>();
  auto& states = container->Get<IUIStateModel>();
  std::string heard;
  topbar->IsEnabled().OnChange += [&](bool isEnabled) { heard += isEnabled ? "on " : "off "; };

  states.ChangeState(UIState::Preloader, UIState::Lobby);
  topbar->StartBlockingOperation();
  topbar->StartBlockingOperation();
  // Two starts and one end leave one operation open, so the bar stays off.
  topbar->EndBlockingOperation();
  EXPECT_EQ(heard, "on off ");
  states.UpdateState(UIState::IsPlaying, true);
  // No operation is left, but IsPlaying now disables the bar. Both reasons must be gone before it
  // turns on.
  topbar->EndBlockingOperation();
  EXPECT_EQ(heard, "on off ");
  states.UpdateState(UIState::IsPlaying, false);
  EXPECT_EQ(heard, "on off on ");

  topbar->StartBlockingOperation();
  // Drops the open operation without turning the bar on. The value stays false until the next
  // state update, for which an empty one is enough.
  topbar->Reset();
  EXPECT_EQ(heard, "on off on off ");
  EXPECT_FALSE(topbar->IsEnabled().Value());
  states.UpdateStates({});
  EXPECT_TRUE(topbar->IsEnabled().Value());
}

class AlarmTest : public testing::Test {
 protected:
  Action Say(const char* word) {
    return [this, word] { Said += word; };
  }
  // Returns everything said since the last call, including words from before the step.
  std::string Step(int frames = 1) {
    Stage_.Step(frames);
    return std::exchange(Said, {});
  }
  static TimeSpan Seconds(double seconds) { return TimeSpan::FromSeconds(seconds); }

  Stage Stage_;
  std::string Said;
  // Must stay below Stage_: members are initialised in the order of declaration, and this one uses
  // the stage.
  TimeManager& Manager = Stage_.Engine().GetScene().Create("TimeManager").Add<TimeManager>();
};

TEST_F(AlarmTest, RingsInTheOrderInWhichMomentsWereNamed) {
  Manager.AddAlarm(Seconds(0.02), Say("late "));
  Manager.AddAlarm(Seconds(0.01), Say("early "));
  Manager.AddAlarm(Seconds(0.02), Say("late too "));
  Manager.AddAlarm(Seconds(-1), Say("at once "));
  EXPECT_EQ(Said, "");
  // Alarms for the same moment ring together, and moments ring in slot order, not by due time.
  // 0.02 s was named first, so both of its alarms precede the one for 0.01 s. A negative delay
  // still waits for the frame.
  EXPECT_EQ(Step(), "late late too early at once ");
  EXPECT_EQ(Step(2), "");

  // The most recently freed slot is reused first.
  for (const char* word : {"a", "b", "c", "d"}) Manager.AddAlarm(Seconds(0.001 * (word[0] - '`')), Say(word));
  // The three moments above freed slots 0, 1 and 2 in that order. So a takes 2, b takes 1, c takes
  // 0 and d a new slot 3, and ringing from slot 0 upwards gives "cbad".
  EXPECT_EQ(Step(), "cbad");
}

TEST_F(AlarmTest, KeepsWhatCallbacksAddAndCallsWhatTheyRemove) {
  // Kept in variables because alarms are looked up and removed by their callback.
  const Action removed = Say("removed ");
  const Action added = Say("added ");
  const TimeSpan moment = Manager.TimeFromStartup();
  Manager.AddAlarm({}, [&] {
    Said += "first ";
    // Too late to silence it: both alarms belong to the moment that is ringing. Only HasAlarm
    // reflects the removal.
    Manager.RemoveAlarm(removed);
    // The delay is the time since moment, negated, so the new alarm names the very moment that is
    // ringing. It must neither ring in this frame nor vanish with the finished moment.
    Manager.AddAlarm(moment - Manager.TimeFromStartup(), added);
  });
  Manager.AddAlarm({}, removed);
  EXPECT_EQ(Step(), "first removed ");
  EXPECT_TRUE(Manager.HasAlarm(added));
  EXPECT_FALSE(Manager.HasAlarm(removed));
  EXPECT_EQ(Step(), "added ");
  EXPECT_FALSE(Manager.HasAlarm(added));
}

TEST_F(AlarmTest, LosesNoAlarmWhenACallbackFreesSlots) {
  const Action due = Say("due ");
  const Action pending = Say("pending ");
  Manager.AddAlarm(Seconds(0.001), [&] {
    // The moment of this alarm, 0.002 s, has also passed in this frame, so it still rings. The
    // alarm at 60 s is really dropped, which frees its slot while others are ringing.
    Manager.RemoveAlarm(due);
    Manager.RemoveAlarm(pending);
    Manager.AddAlarm(Seconds(0.001), Say("a"));
    Manager.AddAlarm(Seconds(0.002), Say("b"));
  });
  Manager.AddAlarm(Seconds(0.002), due);
  Manager.AddAlarm(Seconds(60), pending);
  EXPECT_EQ(Step(), "due ");

  // A slot that was freed twice, or while in use, would give one of these the due time of another.
  Manager.AddAlarm(Seconds(0.003), Say("c"));
  for (const int seconds : {60, 61, 62}) Manager.AddAlarm(Seconds(seconds), pending);
  // c was added last but reuses a slot that lies before those of a and b. The alarms a minute away
  // must stay silent.
  EXPECT_EQ(Step(), "cab");
  EXPECT_EQ(Step(), "");
}

TEST_F(AlarmTest, RingsOnAfterAFailure) {
  std::string failure;
  Manager.OnAlarmExecutionException += [&](const std::exception_ptr& each) { failure = MessageOf(each); };
  Manager.TimeChanged += [&](float seconds) { Said += seconds == Stage::kFrameSeconds ? "tick " : "? "; };
  Manager.AddAlarm({}, [] { throw InvalidOperationException("broken"); });
  Manager.AddAlarm(Seconds(0.01), Say("next "));
  // The tick comes before the alarms of its frame. The exception goes to the event and stops
  // neither the next alarm nor the next frame.
  EXPECT_EQ(Step(2), "tick next tick ");
  EXPECT_EQ(failure, "broken");
}

TEST_F(AlarmTest, SchedulesByGameTime) {
  const auto scheduler = Make<AlarmScheduler>();
  const TimeSpan frame = Seconds(Stage::kFrameSeconds);
  scheduler->ScheduleAlarm(frame, Say("once "));
  scheduler->ScheduleLimitedRepeatAlarm(frame, Say("twice "), 2);
  scheduler->ScheduleLimitedRepeatAlarm(frame, Say("never "), 0);
  // Declared first because the callback captures it by reference to cancel itself on its third
  // call. It is assigned by then, since the first call comes a frame later.
  std::shared_ptr<IAlarm> repeated;
  int count = 0;
  repeated = scheduler->ScheduleRepeatAlarm(frame, [&] {
    Said += "again ";
    if (++count == 3) repeated->Cancel();
  });
  scheduler->ScheduleAlarm(frame, Say("cancelled "))->Cancel();

  Stage_.Engine().SetTimeScale(0);
  // Game time stands still at scale 0, so five frames bring no alarm closer.
  EXPECT_EQ(Step(5), "");
  Stage_.Engine().SetTimeScale(1);
  EXPECT_EQ(Step(), "once twice again ");
  EXPECT_EQ(Step(), "twice again ");
  EXPECT_EQ(Step(5), "again ");
  // Cancelling an alarm that has already ended must do no harm.
  repeated->Cancel();

  Stage_.ExpectError("broken");
  const auto failing = scheduler->ScheduleRepeatAlarm(frame, [&] {
    Said += "failing ";
    throw InvalidOperationException("broken");
  });
  // An exception ends the repetition: five frames give one call, not five.
  EXPECT_EQ(Step(5), "failing ");
  failing->Cancel();
}

TEST(CoreModelsTest, JoinTheComposition) {
  Stage stage;
  const std::set<std::string_view> own{"ABTestModel",          "FeatureFlagsModel", "UIStateModel",
                                       "PersistentStoreModel", "AlarmScheduler",    "SettingsFactory",
                                       "TimeManager",          "EngineHost",        "TopbarModel"};
  stage.Container().Bind<network::DataRouterService>().As<network::IDataRouterService>();
  // Keeps the order of the composition and runs only the slots named above. The data router is not
  // among them, so it is bound by hand.
  for (const auto& slot : Composition::BindingOrder().Slots()) {
    if (own.contains(slot.Name)) slot.Value(stage.Container());
  }
  EXPECT_EQ(stage.Container().All<IInitialisable>().size(), 5u);
  EXPECT_TRUE(stage.Container().Find<IAlarmScheduler>());

  std::string heard;
  stage.Container().Get<ITimeManager>().TimeChanged += [&](float) { heard += "time "; };
  stage.Container().Get<utils::IEngineHost>().Updated += [&] { heard += "host "; };
  // The time manager and the engine host must outlive the scene: the next frame still reaches
  // both, once each and the time manager first.
  stage.Engine().GetScene().Unload();
  stage.Step();
  EXPECT_EQ(heard, "time host ");
}

}  // namespace
}  // namespace qs::app
