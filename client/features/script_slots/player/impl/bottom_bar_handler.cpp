/*
 * Links the button deck of a script game with the client's bottom bar, in both directions. Updates
 * of the buttons, the win meter and the total bet arrive through subscriptions made in the
 * constructor and are copied onto the bar. Presses travel the other way, through Click. No button
 * state is kept here, so the bar shows what the latest update said.
 */
#include "client/features/script_slots/player/impl/bottom_bar_handler.h"

#include <utility>

#include "base/exception.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/slots/game_screen/slot_bottom_bar.h"

namespace qs::script_slots {

using script_rendering::ButtonId;
using script_rendering::SecondaryDisplayState;
using slots::BottomBarSpinState;

namespace {

// Folds the display states of the game into the three that the bar knows, so that Feature and
// FeatureSpin look the same, as do Stop and FeatureStop. None has no counterpart and throws, as
// does a value outside the enum. With no default case, a compiler can warn when a new state is
// left unmapped.
BottomBarSpinState ToBottomBarSpinState(SecondaryDisplayState state) {
  switch (state) {
    case SecondaryDisplayState::Spin:
      return BottomBarSpinState::StandardSpin;
    case SecondaryDisplayState::Feature:
    case SecondaryDisplayState::FeatureSpin:
      return BottomBarSpinState::FeatureSpin;
    case SecondaryDisplayState::Stop:
    case SecondaryDisplayState::FeatureStop:
      return BottomBarSpinState::Stop;
    case SecondaryDisplayState::None:
      break;
  }
  throw ArgumentOutOfRangeException("state");
}

}  // namespace

BottomBarHandler::BottomBarHandler(script_rendering::IGameStatusManager& buttons,
                                   std::shared_ptr<slots::SlotBottomBar> bottomBar)
    : _buttons(&buttons), _bottomBar(std::move(bottomBar)) {
  buttons.SetShortClickToDisableAutoplay(false);
  buttons.SubscribeToFrameByFrameWinMeterUpdates({this, &BottomBarHandler::OnWinMeterUpdated});
  buttons.SubscribeToButtonUpdates({this, &BottomBarHandler::OnButtonUpdated});
  buttons.SubscribeToTotalBetMeterUpdates({this, &BottomBarHandler::OnTotalBetUpdated});
}

// The press counts as a Quick click whichever button it is for. With an empty handle it is dropped
// silently.
void BottomBarHandler::Click(ButtonId button) const {
  if (_buttons) _buttons->HandleButtonClick(button, script_rendering::ClickType::Quick);
}

// Disposes the bar although it is shared, so its other holders must not expect to use it
// afterwards. Retire ends the three subscriptions made in the constructor.
void BottomBarHandler::Dispose() {
  _bottomBar->Dispose();
  if (_buttons) _buttons->Reset();
  Retire();
}

void BottomBarHandler::OnWinMeterUpdated(std::int64_t value) { _bottomBar->SetWinMeterText(value); }

void BottomBarHandler::OnTotalBetUpdated(const script_rendering::TotalBetMeterEvent& meter) {
  _bottomBar->SetCurrentBetText(meter.BetValue);
  _bottomBar->SetHasBalanceForCurrentBet(meter.SufficientBalance);
}

// Spin carries the whole look of the button, while the other handled buttons pass on just whether
// they can be pressed. A button without a case here is ignored.
void BottomBarHandler::OnButtonUpdated(const script_rendering::ButtonEvent& button) {
  switch (button.ButtonId) {
    case ButtonId::Spin:
      _bottomBar->SetSpinInteractable(button.Enabled);
      // A Spin update has to carry a state other than None, or the conversion throws and the texts
      // and the autoplay mark below stay as they were.
      _bottomBar->SetSpinState(ToBottomBarSpinState(button.SecondaryDisplayState));
      _bottomBar->SetSpinPrimaryText(button.MsgLine1);
      _bottomBar->SetSpinSecondaryText(button.MsgLine2);
      return _bottomBar->SetIsAutoSpin(button.AutoplayActive);
    case ButtonId::BetIncrement:
      return _bottomBar->SetIncreaseBetInteractable(button.Enabled);
    case ButtonId::BetDecrement:
      return _bottomBar->SetDecreaseBetInteractable(button.Enabled);
    case ButtonId::GameRulesEnter:
      return _bottomBar->SetGameRulesInteractable(button.Enabled);
    case ButtonId::MaxBet:
      return _bottomBar->SetMaxBetInteractable(button.Enabled);
    case ButtonId::ExitGame:
      return _bottomBar->SetExitGameInteractable(button.Enabled);
    default:
      return;
  }
}

}  // namespace qs::script_slots
