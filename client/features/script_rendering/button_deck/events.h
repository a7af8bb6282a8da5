#pragma once

#include <cstdint>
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

// A step of a round, as the page reports it.
enum class RoundEvent { SpinStarted, ServerResponse, SpinEnded, SpinPresented, Idle };

}  // namespace qs::script_rendering
