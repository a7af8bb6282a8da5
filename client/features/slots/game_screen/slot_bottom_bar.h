/*
 * Gives the holder setters for the bar's values and leaves the values themselves, inherited from
 * SlotBottomBarState, for others to listen to. A setter passes its argument on as it is. Dispose
 * ends the listening; the setters still work afterwards but reach nobody who listened before.
 */
#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "client/features/slots/player/slot_bottom_bar_state.h"

namespace qs::slots {

// The writing side of a bottom bar that the client draws. The player of a game without a bar of its own holds one.
class SlotBottomBar final : public SlotBottomBarState {
 public:
  void SetExitGameInteractable(bool value) { ExitGameInteractable.Set(value); }
  void SetDecreaseBetInteractable(bool value) { DecreaseBetInteractable.Set(value); }
  void SetIncreaseBetInteractable(bool value) { IncreaseBetInteractable.Set(value); }
  void SetMaxBetInteractable(bool value) { MaxBetInteractable.Set(value); }
  // Takes the number, not a text; it is formatted where it is shown, for example 1000 as 1,000.
  void SetCurrentBetText(std::int64_t value) { CurrentBetText.Set(value); }
  void SetHasBalanceForCurrentBet(bool value) { HasBalanceForCurrentBet.Set(value); }
  void SetWinMeterText(std::int64_t value) { WinMeterText.Set(value); }
  void SetGameRulesInteractable(bool value) { GameRulesInteractable.Set(value); }
  void SetSpinInteractable(bool value) { SpinInteractable.Set(value); }
  void SetSpinState(BottomBarSpinState value) { SpinState.Set(value); }
  void SetSpinPrimaryText(std::string value) { SpinPrimaryText.Set(std::move(value)); }
  void SetSpinSecondaryText(std::string value) { SpinSecondaryText.Set(std::move(value)); }
  void SetIsAutoSpin(bool value) { IsAutoSpin.Set(value); }

  // Removes all listeners.
  void Dispose() {
    // The values differ in type, so a fold over a parameter pack visits them instead of a loop. A
    // value missing from this list would keep its listeners.
    [](auto&... values) { (values.UnBindAll(), ...); }(
        ExitGameInteractable, DecreaseBetInteractable, IncreaseBetInteractable, MaxBetInteractable, CurrentBetText,
        HasBalanceForCurrentBet, WinMeterText, GameRulesInteractable, SpinInteractable, SpinState, SpinPrimaryText,
        SpinSecondaryText, IsAutoSpin);
  }
};

}  // namespace qs::slots
