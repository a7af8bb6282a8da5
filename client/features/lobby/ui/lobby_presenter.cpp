#include "client/features/lobby/ui/lobby_presenter.h"

#include "client/core/analytics/analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/gui/popups/handler_sets.h"

namespace qs::lobby {

LobbyPresenter::LobbyPresenter() : _lobbyHandlers(Inject<Container>().Create<popups::LobbyHandlers>()) {}

void LobbyPresenter::Initialize() {
  _lobbyHandlers->Start();
  _analyticsModel.LogLobbyLoaded();
  _messagingModel.OnConnectedAndSubscribed += {this, &LobbyPresenter::OnConnectedAndSubscribed};
  OnConnectedAndSubscribed(_messagingModel.IsConnectedAndSubscribed());
  _uiStateModel.ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  if (_wistleModel) _wistleModel->EndMeasurement();
}

void LobbyPresenter::Dispose() {
  _messagingModel.OnConnectedAndSubscribed -= {this, &LobbyPresenter::OnConnectedAndSubscribed};
  _lobbyHandlers->Dispose();
}

void LobbyPresenter::OnConnectedAndSubscribed(bool isConnected) {
  if (!isConnected) return;
  _messagingModel.OnConnectedAndSubscribed -= {this, &LobbyPresenter::OnConnectedAndSubscribed};
  _analyticsModel.LogLobbyReady();
}

}  // namespace qs::lobby
