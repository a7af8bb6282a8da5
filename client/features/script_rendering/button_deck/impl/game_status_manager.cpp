/*
 * Translates between the page of a script game and an application that draws the buttons. Meter
 * reports are sent on at once, while button reports only change the models and leave as merged
 * events in OnLateUpdate. In the other direction, a touch goes through a ButtonModel, which yields
 * a short click on release or a long one in OnUpdate, and HandleButtonClick turns it into a click
 * or an auto-play request. State keeps the latest events, so that ReplayStoredEvents can repeat
 * them.
 */
#include "client/features/script_rendering/button_deck/game_status_manager.h"

#include <algorithm>
#include <limits>
#include <string>
#include <utility>
#include <vector>

#include "base/enum_name.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "base/not_implemented_exception.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/button_deck/impl/button_model.h"
#include "client/features/script_rendering/button_deck/impl/help_screen_model.h"
#include "client/features/script_rendering/button_deck/impl/lifecycle_manager.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "engine/engine.h"
#include "engine/motion/timers.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

constexpr const char* kStopButton = "ButtonDeckScene.StopButton";

struct PanelButton {
  ButtonId Id;
  const char* PageName;
  ButtonId Parent = ButtonId::Unknown;  // Unknown if the application draws the button itself
};

using enum ButtonId;
// The children of a button come in the order in which it prefers them.
constexpr PanelButton kPanel[] = {
    {Spin, "ButtonDeckScene.SpinButton"},
    {InternalStop, kStopButton, Spin},
    {MaxBet, "ButtonDeckScene.MaxBetButton"},
    {BetDecrement, "ButtonDeckScene.DecrementBetButton"},
    {BetIncrement, "ButtonDeckScene.IncrementBetButton"},
    {GameRulesEnter, "UPIScene.GameRulesButton"},
    {GameRulesNext, "HelpScene.NextButton"},
    {GameRulesPrev, "HelpScene.BackButton"},
    {GameRulesExit, "HelpScene.ExitButton"},
    {InternalHelpExitDecrementBetButton, "ButtonDeckScene.HelpExitDecrementBetButton", BetDecrement},
    {InternalHelpExitIncrementBetButton, "ButtonDeckScene.HelpExitIncrementBetButton", BetIncrement},
    {InternalHelpExitMaxBetButton, "ButtonDeckScene.HelpExitMaxBetButton", MaxBet},
    {InternalHelpExitSpinButton, "ButtonDeckScene.HelpExitSpinButton", Spin},
    {InternalHelpNextGameRulesButton, "UPIScene.HelpNextGameRulesButton", GameRulesEnter},
    {InternalFreeGameSpinButton, "ButtonDeckScene.FreeGameSpinButton", Spin},
    {InternalFreeGameStopButton, "ButtonDeckScene.FreeGameStopButton", Spin},
    {ExitGame, "UPIScene.HomeButton"},
    {InternalHoldAndSpinButton, "ButtonDeckScene.HoldAndSpinButton", Spin},
    {InternalHoldAndSpinStopButton, "ButtonDeckScene.HoldAndSpinStopButton", Spin},
};

// Keeps what is reported while nobody subscribes.
template <class T>
struct Channel {
  Callback<const T&> Subscriber;
  std::vector<T> Pending;

  void Send(const T& event) {
    // Without a subscriber the event is stored, and Subscribe delivers it later in the same order.
    if (!Subscriber) return Pending.push_back(event);
    const auto subscriber = Subscriber;  // it may unsubscribe
    subscriber(event);
  }
  void Subscribe(Callback<const T&> subscriber) {
    Subscriber = std::move(subscriber);
    if (!Subscriber) return;
    // The store is emptied before the first delivery. If the subscriber unsubscribes halfway, Send
    // puts the remaining events back into it.
    for (const T& each : std::exchange(Pending, {})) Send(each);
  }
};

// The page may be replaced at any time, so the connection is looked up anew for each click.
IPellacorConnection* FindConnection() {
  const GameObject* endpoint = Engine::Current().GetScene().FindTagged(TessalineNativeFactory::kRootTag);
  return endpoint ? endpoint->Get<IPellacorConnection>() : nullptr;
}

// Every digit must match what the games calculate in single precision. A fused multiply-add would round differently.
std::int64_t AmountAt(const WinMeterEvent& win, float elapsed) {
#pragma clang fp contract(off)
  // From 100 to 300 with a duration of 2, an elapsed time of 0.5 gives a share of 0.25 and an
  // amount of 150. The duration must not be zero, which CountUp ensures by not entering its loop
  // then.
  const float share = std::clamp(elapsed / win.Duration, 0.0f, 1.0f);
  const auto initial = static_cast<float>(win.InitialValue);
  const float amount = initial + share * (static_cast<float>(win.TargetValue) - initial);
  // This is 2^63, which a float holds exactly, unlike the largest 64-bit integer. Converting an
  // amount outside the integer's range would be undefined, so such amounts end at the nearest
  // limit.
  constexpr float kLimit = 0x1p63f;
  if (amount >= kLimit) return std::numeric_limits<std::int64_t>::max();
  return amount > -kLimit ? static_cast<std::int64_t>(amount) : std::numeric_limits<std::int64_t>::min();
}

}  // namespace

struct GameStatusManager::State {
  explicit State(GameStatusManager& owner)
      : HelpScreen({&owner,
                    [this](const HelpPageEvent& event) {
                      const auto subscriber = HelpPages;
                      subscriber(event);
                    }}),
        Lifecycle([this] { return PrevSpinSnapped; }) {
    Buttons.reserve(std::size(kPanel));
    for (const PanelButton& each : kPanel) Buttons.emplace_back(each.Id, each.PageName);
    // Linking waits until all models exist, because parents keep pointers to elements of Buttons.
    // The vector must not grow or be reordered after this.
    for (const PanelButton& each : kPanel) {
      if (each.Parent != Unknown) Button(each.Parent)->InformChildOverride(*Button(each.Id));
    }
  }

  ButtonModel* Button(ButtonId id) {
    // Gives null for an id that is not in kPanel, so callers with an id from outside must check.
    const auto found = std::ranges::find(Buttons, id, &ButtonModel::Id);
    return found == Buttons.end() ? nullptr : &*found;
  }

  std::vector<ButtonModel> Buttons;
  HelpScreenModel HelpScreen;
  LifecycleManager Lifecycle;
  bool PrevSpinSnapped = false;  // the last click was on the stop button

  Channel<TotalBetMeterEvent> TotalBets;
  Channel<WinMeterEvent> Wins;
  Channel<ButtonEvent> ButtonUpdates;
  Callback<std::int64_t> WinFrames;
  Callback<const HelpPageEvent&> HelpPages;

  std::vector<ButtonEvent> LastButtonEvents;  // the latest of each button, in the order of the reports
  WinMeterEvent LastWin;
  TotalBetMeterEvent LastTotalBet;

  RoutineHandle Counting;
  Timer FastStop;
};

GameStatusManager::GameStatusManager() : _state(std::make_unique<State>(*this)) {}
GameStatusManager::~GameStatusManager() = default;

void GameStatusManager::OnCreated() { Register(); }

void GameStatusManager::SubscribeToTotalBetMeterUpdates(Callback<const TotalBetMeterEvent&> handler) {
  _state->TotalBets.Subscribe(std::move(handler));
}

void GameStatusManager::SubscribeToWinMeterUpdates(Callback<const WinMeterEvent&> handler) {
  _state->Wins.Subscribe(std::move(handler));
}

void GameStatusManager::SubscribeToButtonUpdates(Callback<const ButtonEvent&> handler) {
  _state->ButtonUpdates.Subscribe(std::move(handler));
}

void GameStatusManager::SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t> handler) {
  _state->WinFrames = std::move(handler);
  // Takes over the wins that were stored while nobody listened. Each start stops the count before
  // it, so of several stored wins only the last is counted to its end.
  for (const WinMeterEvent& each : std::exchange(_state->Wins.Pending, {})) StartCounting(each);
}

void GameStatusManager::SubscribeToHelpPageEvents(Callback<const HelpPageEvent&> handler) {
  _state->HelpPages = std::move(handler);
}

void GameStatusManager::SubscribeToAutoplayAvailableEvents(Callback<const AutoplayAvailableEvent&> handler) {
  _state->Lifecycle.SetAutoplayHandler(std::move(handler));
}

void GameStatusManager::SubscribeToSpinProfileEvents(Callback<const SpinProfiling&> handler) {
  _state->Lifecycle.SetProfilingHandler(std::move(handler));
}

void GameStatusManager::SubscribeToGameStateUpdates(Callback<const GameStateEvent&>) {
  throw NotImplementedException("SubscribeToGameStateUpdates");
}
void GameStatusManager::RequestGameDisabledState(bool) { throw NotImplementedException("RequestGameDisabledState"); }
GameStateEvent GameStatusManager::CurrentGameState() const { throw NotImplementedException("CurrentGameState"); }
ButtonEvent GameStatusManager::CurrentButtonState(ButtonId) const {
  throw NotImplementedException("CurrentButtonState");
}
FreeSpinState GameStatusManager::CurrentFreeSpinState() const { throw NotImplementedException("CurrentFreeSpinState"); }

void GameStatusManager::HandleGameStatusUpdate(const Json& update) {
  static constexpr std::pair<const char*, void (GameStatusManager::*)(const Json&)> kUpdates[] = {
      {"MeterEvent", &GameStatusManager::HandleMeterEvent},
      {"ButtonEvent", &GameStatusManager::HandleButtonEvent},
      {"AutoPlayEvent", &GameStatusManager::HandleAutoPlayEvent},
      {"BonusStateEvent", &GameStatusManager::HandleBonusStateEvent},
      {"HelpPageEvent", &GameStatusManager::HandleHelpPageEvent},
  };
  // An update without a type is dropped silently, while an unknown type is logged below. Neither
  // throws.
  if (update["type"].IsNull()) return;
  const std::string type = TextOf(update["type"]);
  for (const auto& [name, handle] : kUpdates) {
    if (type == name) return (this->*handle)(update["data"]);
  }
  Log::Warn(this, "Unknown status update request: {0}", type);
}

void GameStatusManager::HandleMeterEvent(const Json& data) {
  const std::string name = TextOf(data["name"]);
  const std::int64_t target = IntegerOf(data["targetValue"]);
  if (name == "WinMeter") {
    DispatchWin({IntegerOf(data["initialValue"]), target, static_cast<float>(NumberOf(data["updateDuration"]))});
  } else if (name == "TotalBetMeter") {
    const TotalBetMeterEvent bet{target, FlagOf(data["sufficientBalance"])};
    _state->TotalBets.Send(bet);
    _state->LastTotalBet = bet;
  }
}

void GameStatusManager::DispatchWin(const WinMeterEvent& win) {
  if (_state->WinFrames) {
    StartCounting(win);
  } else {
    _state->Wins.Send(win);
  }
  // The rise is measured against the target of the previous win: after 200, a win of 500 stores
  // 300. An equal or lower target leaves the amount alone, so a replay of the last win does not
  // change it.
  const std::int64_t before = _state->LastWin.TargetValue;
  if (win.TargetValue > before) {
    std::int64_t& amount = _state->Lifecycle.CurrentWinAmount;
    // The new target is the larger one here, so the difference can only overflow upwards, as with
    // a very negative previous target.
    if (__builtin_sub_overflow(win.TargetValue, before, &amount)) amount = std::numeric_limits<std::int64_t>::max();
  }
  _state->LastWin = win;
}

void GameStatusManager::StartCounting(const WinMeterEvent& win) {
  // Two counts at once would send mixed amounts to the same subscriber.
  StopRoutine(_state->Counting);
  _state->Counting = StartRoutine(CountUp(win));
}

// The win is taken by value because the routine goes on after the caller's object may be gone.
Routine GameStatusManager::CountUp(WinMeterEvent win) {
  const auto show = [this](std::int64_t amount) {
    const auto subscriber = _state->WinFrames;
    subscriber(amount);
  };
  // With a duration of 1 and frames of 0.25, this shows the amounts at 0, 0.25, 0.5 and 0.75, and
  // the target follows in the next frame. With a duration of zero only the target is shown.
  for (float elapsed = 0; elapsed < win.Duration;) {
    show(AmountAt(win, elapsed));
    elapsed += Engine::Current().Time().Delta;
    co_yield Wait::NextFrame();
  }
  // The target is sent as the original integer, because AmountAt works in floats and can round
  // large values.
  show(win.TargetValue);
}

void GameStatusManager::HandleButtonEvent(const Json& data) {
  const std::string name = TextOf(data["buttonName"]);
  const auto button =
      std::ranges::find_if(_state->Buttons, [&](const ButtonModel& each) { return each.PageName == name; });
  // Names that are not in kPanel are ignored, so a game may report buttons that the application
  // does not know.
  if (button == _state->Buttons.end()) return;
  const std::string state = TextOf(data["buttonState"]);
  button->Report(state, TextOf(data["msgLine1"]), TextOf(data["msgLine2"]));
  // The model only records the report, and OnLateUpdate sends it on. The automatic stop depends on
  // this report alone, so it is arranged here.
  if (AutoPlayActive && button->Id == InternalStop && state == "active") StopFast();
}

void GameStatusManager::StopFast() {
  // A stop that is still waiting belongs to an earlier activation and must not click in addition
  // to the new one.
  _state->FastStop.Cancel();
  // The round tells the two uses of the stop button apart: after SpinStarted it stops the reels,
  // and in any other phase the delay for the win applies.
  const bool isSpinning = _state->Lifecycle.CurrentRoundEvent() == RoundEvent::SpinStarted;
  const int delay = isSpinning ? AutoFastReelStopDelayMilliseconds : AutoFastWinSnapDelayMilliseconds;
  if (delay == kNever) return;
  // The click goes straight to the page. HandleButtonClick could take a click on stop during
  // auto-play as a wish to end it. The connection is looked up when the click happens, since the
  // page may change during the delay.
  const Action click(this, [] {
    if (IPellacorConnection* connection = FindConnection()) connection->SendButtonEvent(kStopButton, "Short");
  });
  if (delay == 0) return click();
  _state->FastStop = Engine::Current().Get<Timers>().After(static_cast<float>(delay) / 1000, click);
}

void GameStatusManager::HandleAutoPlayEvent(const Json& data) {
  // Both copies are set together: the lifecycle uses its own to record how a spin was started.
  AutoPlayActive = _state->Lifecycle.AutoplayStatus = FlagOf(data["enabled"]);
  const auto spin = std::ranges::find(_state->LastButtonEvents, Spin, &ButtonEvent::ButtonId);
  // The state of the button has not changed, so no model becomes dirty and the last Spin event is
  // sent again with the new flag. Without a subscriber this is skipped, so nothing extra is
  // stored.
  if (spin == _state->LastButtonEvents.end() || !_state->ButtonUpdates.Subscriber) return;
  ButtonEvent event = *spin;
  event.AutoplayActive = AutoPlayActive;
  _state->ButtonUpdates.Send(event);
}

void GameStatusManager::HandleBonusStateEvent(const Json& data) {
  // A report without this field keeps the previous value.
  if (!data["enabled"].IsNull()) FeatureActive = FlagOf(data["enabled"]);
  // The lifecycle's flag is only raised here. It is lowered when a spin ends, so a feature that
  // closes earlier still counts for that spin.
  if (FeatureActive) _state->Lifecycle.BonusActive = true;
  for (ButtonModel& each : _state->Buttons) each.SetFeature(FeatureActive);
}

void GameStatusManager::HandleHelpPageEvent(const Json& data) {
  using enum HelpPageEvent::EventType;
  static constexpr std::pair<const char*, HelpPageEvent::EventType> kTypes[] = {
      {"Opened", Opened}, {"Moved", Moved}, {"Closed", Closed}};
  const std::string name = TextOf(data["type"]);
  const auto type = std::ranges::find_if(kTypes, [&](const auto& each) { return each.first == name; });
  // Unlike an unknown update type, an unknown help page event throws.
  if (type == std::end(kTypes)) throw ArgumentException("Unknown help page event: " + name);
  _state->HelpScreen.HandleEvent(
      {type->second, static_cast<int>(IntegerOf(data["currentPage"])), static_cast<int>(IntegerOf(data["pageCount"]))});
}

void GameStatusManager::HandleGameRulesActive(bool isActive) {
  // Only closing is passed on. The help screen model derives the opening from the first move
  // between pages.
  if (!isActive) _state->HelpScreen.HandleClose();
}

void GameStatusManager::HandleRoundLifeCycleEvents(RoundEvent event) { _state->Lifecycle.PushEvent(event); }

void GameStatusManager::HandleRoundLifeCycleEvents(RoundEvent event, const Json& payload) {
  _state->Lifecycle.PushEvent(event, &payload);
}

bool GameStatusManager::CanTriggerAutoplay() const { return _state->Lifecycle.CanTriggerAutoplay(); }

void GameStatusManager::OnUpdate(float seconds) {
  for (ButtonModel& each : _state->Buttons) {
    // A long click is sent while the button is still held, as soon as the delay has run out.
    if (each.Update(seconds) == ButtonModel::RespondClickState::SendLongClick)
      HandleButtonClick(each.Id, ClickType::Long);
  }
}

void GameStatusManager::OnLateUpdate() {
  for (ButtonModel& each : _state->Buttons) {
    // A child has no event of its own. Its change makes the parent dirty, and the parent's event
    // carries the result.
    if (each.HasParent() || !each.IsDirty()) continue;
    ButtonEvent event = each.Resolve();
    event.AutoplayActive = AutoPlayActive;
    _state->ButtonUpdates.Send(event);
    // Removing the old entry first keeps one event per button and puts the newest report last.
    std::erase_if(_state->LastButtonEvents, [&](const ButtonEvent& last) { return last.ButtonId == event.ButtonId; });
    _state->LastButtonEvents.push_back(std::move(event));
  }
}

void GameStatusManager::HandleButtonClick(ButtonId buttonId, ClickType clickType) {
  IPellacorConnection* connection = FindConnection();
  // Without a page the click is dropped before the id is checked, so even an unknown button does
  // not throw then.
  if (!connection) return;
  const ButtonModel* button = _state->Button(buttonId);
  if (!button) throw KeyNotFoundException("The game has no button " + EnumName(buttonId));

  // The application clicks the button it draws, but the page must get the name of the child in
  // use, such as the stop button in place of Spin.
  const ButtonModel& target = button->ClickTarget();
  const bool isStop = target.Id == InternalStop;
  const bool isLong = clickType == ClickType::Long;
  const bool isLongSpin = isLong && target.Id == Spin;
  // A press that began on stop may end on Spin when the reels come to rest. Such a press must not
  // switch auto-play.
  const bool startedOnSpin = button->StartingClickButtonId() == Spin;
  // Only Spin itself knows a long click. For the other targets a long press is sent as a short
  // one.
  const auto click = [&] { connection->SendButtonEvent(target.PageName, isLongSpin ? "Long" : "Short"); };

  if (!_shortClickToDisableAutoplay) {
    // In this mode a short click during auto-play reaches the page as usual, and only a long press
    // on stop ends auto-play.
    if (isLong && isStop && AutoPlayActive) return connection->SendAutoplayRequest(false);
    // During a feature the request is for false, so a long press does not start auto-play there.
    if (isLongSpin && startedOnSpin && !AutoPlayActive) return connection->SendAutoplayRequest(!FeatureActive);
    return click();
  }

  // The lifecycle reads this when the spin ends, to record whether the player cut it short.
  _state->PrevSpinSnapped = isStop;
  if (isLongSpin && startedOnSpin) {
    // A long press asks for auto-play only if neither auto-play nor a feature is active. In the
    // other three cases it asks for false.
    connection->SendAutoplayRequest(!AutoPlayActive && !FeatureActive);
  } else if (!AutoPlayActive || (target.Id != Spin && !isStop)) {
    // Buttons other than Spin and stop keep working during auto-play.
    click();
  } else if (buttonId == Spin) {
    // During auto-play a click on the drawn Spin button ends it and is not passed on as a click,
    // whether Spin or stop is in use beneath it.
    connection->SendAutoplayRequest(false);
  }
}

void GameStatusManager::HandleButtonClickWithPhase(ButtonId buttonId, TouchPhase phase) {
  ButtonModel* button = _state->Button(buttonId);
  // An unknown button is ignored here, whereas HandleButtonClick throws.
  if (!button) return;
  const auto response = button->SendTouchEvent(phase, Engine::Current().Time().Delta);
  if (response == ButtonModel::RespondClickState::SendShortClick) HandleButtonClick(buttonId, ClickType::Quick);
}

void GameStatusManager::ReplayStoredEvents() {
  if (_state->ButtonUpdates.Subscriber) {
    // Iterates over a copy, because a subscriber may cause changes to the stored list.
    for (const ButtonEvent& each : std::vector(_state->LastButtonEvents)) _state->ButtonUpdates.Send(each);
  }
  if (_state->TotalBets.Subscriber) _state->TotalBets.Send(_state->LastTotalBet);
  // A copy again, because DispatchWin still reads the win after the subscriber has run.
  DispatchWin(WinMeterEvent(_state->LastWin));
}

void GameStatusManager::Reset() {
  // Replacing a channel also discards its stored events. The latest states stay, so they can still
  // be replayed to new subscribers.
  _state->TotalBets = {};
  _state->Wins = {};
  _state->ButtonUpdates = {};
  _state->HelpPages = nullptr;
  _state->Lifecycle.Reset();
  _state->HelpScreen.DropRelay();
}

}  // namespace qs::script_rendering
