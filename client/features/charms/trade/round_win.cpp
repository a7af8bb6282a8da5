#include "client/features/charms/trade/round_win.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/slots/unified_player.h"

namespace qs::charms {

void RoundWin::Initialize() { _player.SpinStarted += {this, &RoundWin::OnSpinStarted}; }

Task<> RoundWin::Counted() const {
  return _uiState.GetActiveStatus(app::UIState::Spinning) ? _counted.GetTask() : Task<>::FromResult();
}

// Subscribes anew in each round, so that the game screen hears of the round's end first.
void RoundWin::OnSpinStarted(slots::SpinStartedPayload) {
  _counted = {};
  _player.SpinEnded -= {this, &RoundWin::OnSpinEnded};
  _player.SpinEnded += {this, &RoundWin::OnSpinEnded};
}

}  // namespace qs::charms
