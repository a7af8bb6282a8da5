#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace qs::script_rendering {

// A button of the game's panel. The application draws the first nine; the game folds the others into them.
enum class ButtonId {
  Spin,
  BetIncrement,
  BetDecrement,
  GameRulesEnter,
  GameRulesNext,
  GameRulesPrev,
  GameRulesExit,
  MaxBet,
  ExitGame,
  InternalStop,
  InternalHelpExitDecrementBetButton,
  InternalHelpExitIncrementBetButton,
  InternalHelpExitSpinButton,
  InternalHelpExitMaxBetButton,
  InternalHelpNextGameRulesButton,
  InternalFreeGameSpinButton,
  InternalFreeGameStopButton,
  InternalHoldAndSpinButton,
  InternalHoldAndSpinStopButton,
  InternalAutoplayFastStop,
  Unknown,
};

enum class SecondaryDisplayState { Spin, Stop, Feature, FeatureSpin, FeatureStop, None };
enum class ClickType { Quick, Long };

struct ButtonEvent {
  script_rendering::ButtonId ButtonId{};
  script_rendering::SecondaryDisplayState SecondaryDisplayState{};
  bool Visible = false;
  bool Enabled = false;
  std::string MsgLine1;
  std::string MsgLine2;
  bool AutoplayActive = false;

  std::string ToString() const;
};

struct TotalBetMeterEvent {
  std::int64_t BetValue = 0;
  bool SufficientBalance = false;
};

// A win to count up.
struct WinMeterEvent {
  std::int64_t InitialValue = 0;
  std::int64_t TargetValue = 0;
  float Duration = 0;  // in seconds
};

struct HelpPageEvent {
  enum class EventType { Opened, Moved, Closed };

  EventType Type{};
  int CurrentPage = 0;
  int PageCount = 0;

  std::string ToString() const;
};

struct AutoplayAvailableEvent {
  bool Available = false;
};

// A step of a round, as the page reports it.
enum class RoundEvent { SpinStarted, ServerResponse, SpinEnded, SpinPresented, Idle };

enum class SpinType { BaseGameRegular, BaseGameFeatureTrigger, FeatureRegular, FeatureFinal };
enum class SpinStartType { Normal, AutoPlay };
enum class SpinEndType { Normal, Slam };

// How long a spin took. The moments are Unix times in milliseconds.
struct SpinProfiling {
  std::optional<std::string> SpinId;  // none until the game's server has answered
  double StartTime = 0;
  double PresentedTime = 0;
  std::int64_t Win = 0;
  std::int64_t Wager = 0;
  double NetworkTimeMs = 0;
  double TotalSpinTimeMs = 0;
  script_rendering::SpinType SpinType{};
  SpinStartType StartReason{};
  SpinEndType EndReason{};

  std::string ToString() const;
};

enum class GameState {
  Idle,
  RoundStarted,
  ResultsAvailable,
  WinPresentationStarted,
  WinPresentationCompleted,
  HelpPagesActive,
  Disabled,
};

struct GameStateEvent {
  script_rendering::GameState GameState{};
  bool AutoplayActive = false;
};

struct FreeSpinState {
  bool InBonusRound = false;
  int TotalSpinCount = 0;
  int CurrentSpinCount = 0;
};

}  // namespace qs::script_rendering
