/*
 * Shows the runtime tests as tables of figures and lets QA start and reset them. Each table is an
 * array of Property whose functions read the shared RuntimeTests at the time of a refresh, so the
 * views keep no results themselves. RuntimeTestView drives the refresh and the buttons, and the
 * derived views supply the state, start and reset of one test. The long-term view also copies its
 * toggles to and from the test's settings.
 */
#include "client/features/qa/overlay/ui/runtime_test_panels.h"

#include "base/enum_name.h"
#include "base/format.h"
#include "engine/device/device.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::qa::AppHeartbeatTestView>;
template class qs::KnownComponent<qs::qa::BatteryDischargeTestView>;
template class qs::KnownComponent<qs::qa::LongTermTestView>;

namespace qs::qa {
namespace {

// Looked up on each call, because the functions in the tables are plain pointers and have no
// object to keep a reference in.
RuntimeTests& Tests() { return Engine::Current().Get<RuntimeTests>(); }

std::string RemainingTime() {
  const PerformanceRuntimeTest& test = Tests().Performance;
  if (test.State == TestState::NotStarted) return "Ready to Start";
  // Both Completed and CompletedAndLogged end up at "Complete!".
  return test.State == TestState::Running ? Format("{0:0}s", test.TestTimeRemaining()) : "Complete!";
}

// The figure is a template argument, not a parameter, because Property::Value takes a plain
// function without arguments. Each field thus gets a function of its own. The figure reads "-"
// until the test is over, in either of the two completed states.
template <double PerformanceRuntimeTest::Results::* kFigure>
std::string LobbyFigure() {
  const PerformanceRuntimeTest& test = Tests().Performance;
  const bool isOver = test.State == TestState::Completed || test.State == TestState::CompletedAndLogged;
  return isOver ? Format("{0:0}", test.Lobby().*kFigure) : "-";
}

const Property kHeartbeatFigures[] = {
    {"Memory used", LobbyFigure<&PerformanceRuntimeTest::Results::MemoryUsed>},
    {"Memory allocated per second", LobbyFigure<&PerformanceRuntimeTest::Results::MemoryAllocatedPerSecond>},
    {"Memory allocated per frame", LobbyFigure<&PerformanceRuntimeTest::Results::MemoryAllocatedPerFrame>},
    {"Memory leaked per second", LobbyFigure<&PerformanceRuntimeTest::Results::MemoryLeakedPerSecond>},
    {"Fps", LobbyFigure<&PerformanceRuntimeTest::Results::Fps>},
    {"Garbage collections per minute", LobbyFigure<&PerformanceRuntimeTest::Results::GarbageCollectionFrequency>},
    {"Time remaining", RemainingTime},
};

std::string StatusOf(TestState state) { return state == TestState::NotStarted ? "Ready to start" : EnumName(state); }

// Wraps a figure that needs the test into a function without arguments, as Property::Value
// requires. The figure is called only while the test runs; in any other state the row reads "-".
template <std::string (*kFigure)(const BatteryDischargeTest&)>
std::string WhileDischarging() {
  const BatteryDischargeTest& test = Tests().BatteryDischarge;
  return test.State() == TestState::Running ? kFigure(test) : "-";
}

// The test is not used; the parameter is there to fit WhileDischarging. A timeout that matches
// neither constant is shown with its number, so 30 could read "Unknown (30)".
std::string ScreenTimeout(const BatteryDischargeTest&) {
  const int timeout = Platform::Get<IDevice>().SleepTimeout();
  if (timeout == IDevice::kSystemSleep) return "System Setting";
  return timeout == IDevice::kNeverSleep ? "Never Sleep" : Format("Unknown ({0})", timeout);
}
std::string StartTime(const BatteryDischargeTest& test) { return Format("{0}", test.TestStartDateTime()); }
std::string StartLevel(const BatteryDischargeTest& test) { return Format("{0}", test.TestStartBatteryLevel()); }
std::string CurrentLevel(const BatteryDischargeTest& test) { return Format("{0}", test.LastFrameBatteryLevel()); }
std::string ElapsedTime(const BatteryDischargeTest& test) { return Format("{0:0.#}", test.ElapsedTime()); }

// The status is not wrapped in WhileDischarging, because it has to be readable in every state. Its
// lambda captures nothing and so converts to a function pointer.
const Property kDischargeFigures[] = {
    {"Status", [] { return StatusOf(Tests().BatteryDischarge.State()); }},
    {"Screen time-out", WhileDischarging<ScreenTimeout>},
    {"Start time", WhileDischarging<StartTime>},
    {"Battery level at the start", WhileDischarging<StartLevel>},
    {"Battery level", WhileDischarging<CurrentLevel>},
    {"Elapsed time", WhileDischarging<ElapsedTime>},
};

// Takes a member function as its template argument, so that each of the test's timers becomes a
// function that fits Property::Value.
template <double (LongTermTest::*kSeconds)() const>
std::string LongTermSeconds() {
  const LongTermTest& test = Tests().LongTerm;
  return test.State() == TestState::Running ? Format("{0:0.#}", (test.*kSeconds)()) : "-";
}

const Property kLongTermFigures[] = {
    {"Status", [] { return StatusOf(Tests().LongTerm.State()); }},
    {"Elapsed time", LongTermSeconds<&LongTermTest::TimeSinceTestStarted>},
    {"Start time",  // stays after a reset
     [] {
       // A default DateTime stands for no start yet. The row checks this instead of the running
       // state, so it can outlive the run.
       const DateTime startedAt = Tests().LongTerm.TestStartTime();
       return startedAt == DateTime() ? "-" : Format("{0}", startedAt);
     }},
    {"Time since last save", LongTermSeconds<&LongTermTest::TimeSinceLastSave>},
};

// Ties a toggle of the view to the setting of the test that it controls. Pointers to members let
// one table serve both OnCreated and Refresh, so a new log needs a line in the table and no new
// handler.
struct SavedLog {
  Ref<Toggle> LongTermTestView::* Switch;
  bool LongTermTest::* IsSaved;
};
constexpr SavedLog kSavedLogs[] = {
    {&LongTermTestView::MemorySnapshotToggle, &LongTermTest::SaveMemoryServiceLog},
    {&LongTermTestView::MemoryFullLogToggle, &LongTermTest::SaveFullMemoryServiceLog},
    {&LongTermTestView::FpsToggle, &LongTermTest::SaveFpsServiceLog},
    {&LongTermTestView::BatteryToggle, &LongTermTest::SaveBatteryServiceLog},
    {&LongTermTestView::GarbageCollectionToggle, &LongTermTest::SaveGarbageCollectionServiceLog},
};

}  // namespace

void RuntimeTestView::OnCreated() {
  _rows.Add(_figures, *Figures, FigureTemplate.Original());
  StartButton->Clicked += {this, [this] {
                             // Resetting first lets a finished test start again from the
                             // beginning. The order matters: a reset after the start would undo
                             // it.
                             ResetTest();
                             StartTest();
                             Refresh();
                           }};
  ResetButton->Clicked += {this, [this] {
                             ResetTest();
                             Refresh();
                           }};
}

// A change of the state shows at once, the rest once a second.
void RuntimeTestView::OnUpdate(float seconds) {
  _secondsToRefresh -= seconds;
  if (_secondsToRefresh > 0 && _seen == State()) return;
  Refresh();
  // Read again after Refresh, which may itself change the state: the heartbeat view moves
  // Completed on to CompletedAndLogged. A value taken before the call would differ in the next
  // frame and cause a needless refresh.
  _seen = State();
  _secondsToRefresh = 1;
}

void RuntimeTestView::Refresh() {
  // A running test cannot be started again, but the reset button stays usable to stop it.
  StartButton->Interactable = State() != TestState::Running;
  _rows.Refresh();
}

AppHeartbeatTestView::AppHeartbeatTestView() : RuntimeTestView(kHeartbeatFigures) {}
TestState AppHeartbeatTestView::State() const { return Tests().Performance.State; }
void AppHeartbeatTestView::StartTest() { Tests().Performance.StartTests(); }
void AppHeartbeatTestView::ResetTest() { Tests().Performance.ResetTest(); }

void AppHeartbeatTestView::Refresh() {
  RuntimeTestView::Refresh();
  // Moves the state on only after the rows were refreshed in it. LobbyFigure accepts both states,
  // so the figures stay on show.
  if (State() == TestState::Completed) Tests().Performance.State = TestState::CompletedAndLogged;
}

BatteryDischargeTestView::BatteryDischargeTestView() : RuntimeTestView(kDischargeFigures) {}
TestState BatteryDischargeTestView::State() const { return Tests().BatteryDischarge.State(); }
void BatteryDischargeTestView::StartTest() { Tests().BatteryDischarge.StartTest(); }
void BatteryDischargeTestView::ResetTest() { Tests().BatteryDischarge.ResetTest(); }

LongTermTestView::LongTermTestView() : RuntimeTestView(kLongTermFigures) {}
TestState LongTermTestView::State() const { return Tests().LongTerm.State(); }
void LongTermTestView::ResetTest() { Tests().LongTerm.ResetTest(); }

void LongTermTestView::OnCreated() {
  RuntimeTestView::OnCreated();
  // The toggles start out from the pattern that the test already has, so opening the view does not
  // change it.
  const bool isTimed = Tests().LongTerm.Pattern() == TestSavePattern::SaveAtTimeIntervals;
  (isTimed ? TimedToggle : OnBatteryLevelToggle)->SetOn(true);
  // Each toggle takes the test's value before its handler is attached, so setting it up does not
  // write back to the test. From then on a change by the user goes straight to the setting.
  for (const SavedLog& each : kSavedLogs) {
    (this->*each.Switch)->SetOn(Tests().LongTerm.*each.IsSaved);
    (this->*each.Switch)->Changed += {this, [each](bool isOn) { Tests().LongTerm.*each.IsSaved = isOn; }};
  }
}

void LongTermTestView::StartTest() {
  // The battery pattern needs its own toggle on and the timed one off. With both on or both off,
  // the test saves at time intervals.
  const bool followsBattery = !TimedToggle->IsOn() && OnBatteryLevelToggle->IsOn();
  Tests().LongTerm.StartTest(followsBattery ? TestSavePattern::SaveOnBatteryLevelChange
                                            : TestSavePattern::SaveAtTimeIntervals);
}

void LongTermTestView::Refresh() {
  RuntimeTestView::Refresh();
  const bool isRunning = State() == TestState::Running;
  // The pattern is read only when the test starts, so the choice is locked during a run.
  TimedToggle->Interactable = OnBatteryLevelToggle->Interactable = !isRunning;
  // The test is the source of the values here, so the toggles are set silently: the Changed
  // handler would only write the same value back.
  for (const SavedLog& each : kSavedLogs) {
    (this->*each.Switch)->Interactable = !isRunning;
    (this->*each.Switch)->SetOnSilently(Tests().LongTerm.*each.IsSaved);
  }
}

void PerformanceTestView::OnCreated() {
  // The override replaces the base's OnCreated, so without this call the folding button and the
  // build warnings would not be set up.
  OverlayPanel::OnCreated();
  VersionText->SetText("Zoz Izozod Areder v2.0.0 - Zud Uzov");
}

}  // namespace qs::qa
