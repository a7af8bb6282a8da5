/*
 * Feeds the debug view from the unified player. The values are shown once at the start and then at
 * each engine update while the debug switch is on. The switch also shows or hides the view, and
 * the player's start and end events toggle the trigger panel.
 */
#include "client/features/slots/session/ui/slot_game_debug_presenter.h"

#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

void SlotGameDebugPresenter::Initialize() {
  ShowValues();
  _engine.OnUpdate += {this, &SlotGameDebugPresenter::OnUpdate};
  _unifiedPlayer.PlayStarted += {this, &SlotGameDebugPresenter::OnPlayingChanged};
  _unifiedPlayer.PlayEnded += {this, &SlotGameDebugPresenter::OnPlayingChanged};
  _debugModel.IsDebugPanelEnabled().Bind(Callback<bool>(this, &SlotGameDebugPresenter::OnPanelSwitched));
  View().TriggerButtonPressed += {this, &SlotGameDebugPresenter::OnTriggerButtonPressed};
}

void SlotGameDebugPresenter::ShowValues() {
  View().SetDebugValues(_unifiedPlayer.IsPlaying(), _unifiedPlayer.IsAutoPlaying(), _unifiedPlayer.Interactable());
}

void SlotGameDebugPresenter::OnUpdate(float) {
  if (_debugModel.IsDebugPanelEnabled().Value()) ShowValues();
}

void SlotGameDebugPresenter::OnPanelSwitched(bool isEnabled) { isEnabled ? View().Show() : View().Hide(); }

void SlotGameDebugPresenter::OnPlayingChanged() {
  // Serves both the start and the end event, so it asks the player for its state.
  _unifiedPlayer.IsPlaying() ? View().HideTriggerPanel() : View().ShowTriggerPanel();
}

// TriggerFeature needs an open game; without one it throws InvalidOperationException.
void SlotGameDebugPresenter::OnTriggerButtonPressed(int featureId) { _unifiedPlayer.TriggerFeature(featureId); }

}  // namespace qs::slots
