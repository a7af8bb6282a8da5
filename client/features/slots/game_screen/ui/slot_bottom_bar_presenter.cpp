/*
 * Connects the bar's state to the view and the view's buttons to the player. State flows from the
 * bindable properties into the view's setters, and clicks become calls on the player. _isStopping
 * links two steps that lie apart: ToggleAutoSpin notes that auto spin was stopped, and OnPlayEnded
 * then lets the spin button rest.
 */
#include "client/features/slots/game_screen/ui/slot_bottom_bar_presenter.h"

#include <cstdint>
#include <utility>

#include "client/core/utils/currency_format_util.h"
#include "client/features/slots/unified_player.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"

namespace qs::slots {

void SlotBottomBarPresenter::Initialize() {
  // Also for a hidden bar: the safe area reads its rectangle, to keep widgets off the game's own bar.
  View().Scale(_player.RenderRect());
  // Null means that there is no bar to follow, and nothing below is bound. Otherwise the pointer
  // is kept, so that OnSpinClicked can tell whether the player still has the same bar.
  _state = _player.TryGetSlotBottomBar();
  View().Owner().SetActive(_state != nullptr);
  if (!_state) return;
  FollowState();
  FollowButtons();
}

void SlotBottomBarPresenter::FollowState() {
  const auto show = [this]<class T>(const bindings::BindableProperty<T>& value, auto setter) {
    value.Bind(Callback<T>(this, setter));
  };
  // The setters below hold a copy of this formatter, because they run after this method has
  // returned.
  const auto text = [](std::int64_t coins) { return utils::CurrencyFormatUtil::Format(coins, false); };

  show(_state->DecreaseBetInteractable, [this](bool isOn) { View().Bet->SetDecreaseBetInteractable(isOn); });
  show(_state->IncreaseBetInteractable, [this](bool isOn) { View().Bet->SetIncreaseBetInteractable(isOn); });
  show(_state->MaxBetInteractable, [this](bool isOn) { View().Bet->SetMaxBetInteractable(isOn); });
  show(_state->CurrentBetText, [this, text](std::int64_t bet) { View().Bet->SetCurrentBetValue(text(bet)); });
  show(_state->HasBalanceForCurrentBet, [this](bool hasBalance) { View().Bet->SetHasBalance(hasBalance); });
  show(_state->WinMeterText, [this, text](std::int64_t win) { View().SetWinMeterValue(text(win)); });
  show(_state->GameRulesInteractable, [this](bool isOn) { View().SetOpenGameRulesInteractable(isOn); });
  show(_state->SpinInteractable, [this](bool isOn) { View().SpinButton->SetSpinButtonInteractable(isOn); });
  // The value passed in is ignored, as ShowSpinFace reads the state together with both texts.
  show(_state->SpinState, [this](BottomBarSpinState) { ShowSpinFace(); });
  show(_state->SpinPrimaryText, [this](std::string words) { View().SpinButton->SetPrimaryText(words); });
  show(_state->SpinSecondaryText, [this](std::string words) { View().SpinButton->SetSecondaryText(words); });
}

void SlotBottomBarPresenter::FollowButtons() {
  View().Bet->DecreaseBetClicked += {this, [this] { _player.DecreaseBet(); }};
  View().Bet->IncreaseBetClicked += {this, [this] { _player.IncreaseBet(); }};
  View().Bet->MaxBetClicked += {this, [this] { _player.SetMaxBet(); }};
  View().SpinButton->SpinClicked += {this, [this] { OnSpinClicked(); }};
  View().SpinButton->AutoSpinToggled += {this, &SlotBottomBarPresenter::ToggleAutoSpin};
  View().OpenRulesClicked += {this, [this] {
                                Engine::Current().Get<InputSystem>().IgnoreSecondTap();
                                _player.ToggleGameRules(!_areRulesShown);
                              }};
  _player.PlayEnded += {this, &SlotBottomBarPresenter::OnPlayEnded};
  // Follows the player's report and not the click, so a toggle that has no effect leaves the next
  // click asking for the same thing again.
  _player.GameRulesToggled += {this, [this](bool areShown) { _areRulesShown = areShown; }};
}

// Each face has its own labels.
void SlotBottomBarPresenter::ShowSpinFace() {
  SpinButtonView& button = *View().SpinButton;
  button.SetState(_state->SpinState.Value());
  Engine::Current().Get<InputSystem>().ExpectSecondTap();  // which stops the reels
  // The text setters reach only the current face. SetState therefore comes first, and both texts
  // are written again even if neither has changed.
  button.SetPrimaryText(_state->SpinPrimaryText.Value());
  button.SetSecondaryText(_state->SpinSecondaryText.Value());
}

void SlotBottomBarPresenter::OnSpinClicked() {
  if (_player.TryGetSlotBottomBar() != _state) return;  // the game is closed, but its screen is still there
  // During auto spin a tap stops it and starts no round.
  _player.IsAutoPlaying() ? ToggleAutoSpin() : _player.Spin();
}

void SlotBottomBarPresenter::ToggleAutoSpin() {
  // Has to be read before the call below changes it. If auto spin is on, this becomes true and
  // auto spin is switched off. If it is off, this becomes false, which also cancels a rest still
  // due from an earlier stop.
  _isStopping = _player.IsAutoPlaying();
  _player.SetIsAutoPlaying(!_isStopping);
}

// Whoever has stopped auto spin taps on until the reels stand, and wants no other round.
void SlotBottomBarPresenter::OnPlayEnded() {
  // The flag is cleared as it is read, so one stop leads to one rest, and rounds that end
  // otherwise cause none.
  if (std::exchange(_isStopping, false)) View().SpinButton->Rest();
}

}  // namespace qs::slots
