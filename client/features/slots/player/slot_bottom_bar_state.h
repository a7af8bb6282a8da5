#pragma once

#include <cstdint>
#include <string>

#include "base/bindings/bindable_property.h"

namespace qs::slots {

// The face of the spin button.
enum class BottomBarSpinState { StandardSpin, FeatureSpin, Stop };

// What a bottom bar drawn by the client shows. The game's player writes it.
struct SlotBottomBarState {
  bindings::BindableProperty<bool> ExitGameInteractable;
  bindings::BindableProperty<bool> DecreaseBetInteractable;
  bindings::BindableProperty<bool> IncreaseBetInteractable;
  bindings::BindableProperty<bool> MaxBetInteractable;
  bindings::BindableProperty<std::int64_t> CurrentBetText;
  bindings::BindableProperty<bool> HasBalanceForCurrentBet;
  bindings::BindableProperty<std::int64_t> WinMeterText;
  bindings::BindableProperty<bool> GameRulesInteractable;
  bindings::BindableProperty<bool> SpinInteractable;
  bindings::BindableProperty<BottomBarSpinState> SpinState;
  bindings::BindableProperty<std::string> SpinPrimaryText;
  bindings::BindableProperty<std::string> SpinSecondaryText;
  bindings::BindableProperty<bool> IsAutoSpin;
};

}  // namespace qs::slots
