/*
 * Drives the hub screen from the selected charm and the socket. Initialize clears the selection,
 * marks the screen as open and then subscribes; from there each selection redraws the view, status
 * changes refresh the active charm, and every time tick recomputes the cooldown. Dispose undoes
 * the screen state and the recording that Initialize began.
 */
#include "client/features/charms/hub/ui/charms_hub_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/assets/charms_characters_download_manager.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::charms {

void CharmsHubPresenter::Initialize() {
  _selected.SetCharmSelected(nullptr);  // the panel of charms then selects the one that it lists first
  if (_uiState.Location() != app::UIState::CharmsHub) _uiState.UpdateState(app::UIState::CharmsHub, true);
  _interactions.StartRecording("QS_Charms");
  _shardsTrade.SetCurrentShardType(CharmsShardType::Normal);

  // The listener runs at once with the null just set, so ShowCharm has to accept null; the first
  // real selection then fills the view.
  _selected.SelectedCharm().AddListenerAndCallIt({this, &CharmsHubPresenter::ShowCharm});
  _socket.CharmStatusChanged += {this, &CharmsHubPresenter::OnCharmsStatusChanged};
  _frames.TimeChanged += {this, &CharmsHubPresenter::OnTimeChange};
  View().ShardsButton->Clicked += {this, &CharmsHubPresenter::OpenShards};
  View().AddNormalShardsButton->Clicked += {this, &CharmsHubPresenter::OpenShop};
  View().AddSpecialShardsButton->Clicked += {this, &CharmsHubPresenter::OpenShop};
  View().CloseClicked += {this, &CharmsHubPresenter::CloseView};
}

void CharmsHubPresenter::Dispose() {
  _uiState.UpdateState(app::UIState::CharmsHub, false);
  _interactions.StopRecording();
}

void CharmsHubPresenter::ShowCharm(std::shared_ptr<CharmData> charm) {
  if (!charm) return;
  const std::string screen = CharmsCharactersDownloadManager::CharmsHub;
  // Characters are loaded under this screen's key, so unloading by the same key drops the former
  // charm's character before the next one loads.
  _characters.UnloadAllCharmsCharactersForView(screen);
  // The view must get the charm before its character is initialised, because its spawn handler
  // reads the stored charm.
  View().ShowCharm(charm, _socket.ChargeProgress(), _socket.CharmStatus(), IsActiveCharm(*charm));
  View().Character->Initialize(_characters.LoadCharacter(charm->AssetId(), screen));
  // Without this the former charm's cooldown would stay until the next time tick.
  ShowCooldown();
}

void CharmsHubPresenter::OnCharmsStatusChanged(CharmStatusType) {
  const auto& charm = _selected.SelectedCharm().Value();
  // The socket's values describe the active charm, so a change says nothing about another one on
  // display.
  if (!charm || !IsActiveCharm(*charm)) return;
  View().UpdateCurrentCharmState(_socket.ChargeProgress(), _socket.CharmStatus());
}

void CharmsHubPresenter::ShowCooldown() {
  const auto& charm = _selected.SelectedCharm().Value();
  const DateTime now = _serverTime.Time().Now();
  View().SetCooldownTimeLeft(charm ? charm->CooldownLeft(now, IsActiveCharm(*charm)) : TimeSpan());
}

void CharmsHubPresenter::OpenShards() { _showShards.Execute("charms_hub"); }
void CharmsHubPresenter::OpenShop() { _shop.OpenFromCharms(false); }

bool CharmsHubPresenter::IsActiveCharm(const CharmData& charm) const {
  // Compares ids, so two objects for one charm count as equal; an empty socket makes every charm
  // inactive.
  return _socket.ActiveCharm() && _socket.ActiveCharm()->Id() == charm.Id();
}

}  // namespace qs::charms
