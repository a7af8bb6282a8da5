/*
 * Reports the lobby as loaded, moves the UI state from preloader to lobby, and reports the lobby
 * as ready once messaging is connected and subscribed.
 */
#include "client/lobby/ui/lobby_presenter.h"

#include "client/analytics/analytics_model.h"
#include "client/app/ui_state_model.h"
#include "client/debug/wistle_model.h"
#include "client/network/push/messaging_model.h"

namespace qs::lobby {

void LobbyPresenter::Initialize() {
  _analyticsModel.LogLobbyLoaded();
  _messagingModel.OnConnectedAndSubscribed += {this, &LobbyPresenter::OnConnectedAndSubscribed};
  // The event may have fired before this subscription, so the current state is passed through the
  // same handler.
  OnConnectedAndSubscribed(_messagingModel.IsConnectedAndSubscribed());
  _uiStateModel.ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  if (_wistleModel) _wistleModel->EndMeasurement();
}

void LobbyPresenter::Dispose() {
  // Matters if the connection never came up; otherwise the handler has already unsubscribed
  // itself.
  _messagingModel.OnConnectedAndSubscribed -= {this, &LobbyPresenter::OnConnectedAndSubscribed};
}

void LobbyPresenter::OnConnectedAndSubscribed(bool isConnected) {
  if (!isConnected) return;
  // Unsubscribing here keeps a later reconnection from logging the lobby as ready again.
  _messagingModel.OnConnectedAndSubscribed -= {this, &LobbyPresenter::OnConnectedAndSubscribed};
  _analyticsModel.LogLobbyReady();
}

}  // namespace qs::lobby
