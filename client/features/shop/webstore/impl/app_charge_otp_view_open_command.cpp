/*
 * Opens the popup at once, or waits for the end of a spin or of the preloader when the player is
 * busy. Execute subscribes to one event at most, and OpenView drops the subscription again, so one
 * Execute opens the popup at most once.
 */
#include "client/features/shop/webstore/impl/app_charge_otp_view_open_command.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::shop {

using app::UIState;
using views::ViewDefinitions;

void AppChargeOtpViewOpenCommand::Execute() {
  if (_viewManager.IsViewOpen(*ViewDefinitions::AppChargeOTPViewPopup)) return;
  // Clears the wait of an earlier Execute, whose condition may have changed: it may have waited
  // for loading, and now a spin is running.
  StopWaiting();
  if (_player.IsPlaying() || _player.IsPlayingFeature()) {
    // Autoplay would otherwise go on spinning behind the popup.
    if (_player.IsAutoPlaying()) _player.SetIsAutoPlaying(false);
    _player.SpinEnded += {this, &AppChargeOtpViewOpenCommand::OnSpinEnded};
  } else if (_uiState.Location() == UIState::Preloader) {
    _uiState.StateChanged += {this, &AppChargeOtpViewOpenCommand::OnStateChanged};
  } else {
    OpenView();
  }
}

void AppChargeOtpViewOpenCommand::OnStateChanged(UIState from, UIState) {
  if (from == UIState::Preloader) OpenView();
}

void AppChargeOtpViewOpenCommand::OpenView() {
  _viewManager.OpenView(ViewDefinitions::AppChargeOTPViewPopup);
  StopWaiting();
}

void AppChargeOtpViewOpenCommand::StopWaiting() {
  _player.SpinEnded -= {this, &AppChargeOtpViewOpenCommand::OnSpinEnded};
  _uiState.StateChanged -= {this, &AppChargeOtpViewOpenCommand::OnStateChanged};
}

}  // namespace qs::shop
