#include "client/features/charms/in_game/ui/charms_in_game_panel_presenter.h"

#include <algorithm>
#include <string>

#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/unified_player.h"

namespace qs::charms {
namespace {

constexpr const char* kGameLocation = "slot/";

// Catalogues have objects of their own, so the ids are compared. Returns null if the list lacks the charm.
std::shared_ptr<CharmData> FindIn(const CharmList& charms, const std::shared_ptr<CharmData>& charm) {
  const auto found = std::ranges::find_if(charms, [&](const auto& each) { return charm && each->Id() == charm->Id(); });
  return found == charms.end() ? nullptr : *found;
}

}  // namespace

void CharmsInGamePanelPresenter::Initialize() {
  CharmsPanelPresenter::Initialize();
  View().CharmsHubButton->Clicked += {this, &CharmsInGamePanelPresenter::ShowCharmsHub};
  View().UpdatePanel += {this, &CharmsInGamePanelPresenter::ConfigureView};
  _player.PlayStarted += {this, &CharmsInGamePanelPresenter::OnPlayStarted};
  _player.PlayEnded += {this, &CharmsInGamePanelPresenter::OnPlayEnded};
  _tutorial.CurrentTutorialEvent().AddListenerAndCallIt({this, &CharmsInGamePanelPresenter::OnCurrentTutorialChanged});
  _engine.OnPause += {this, &CharmsInGamePanelPresenter::OnPause};
  _socket.CharmStatusChanged += {this, &CharmsInGamePanelPresenter::OnCharmStatusChanged};
}

void CharmsInGamePanelPresenter::OnCurrentTutorialChanged(tutorials::TutorialEvent event) {
  View().HoldOpen(event == tutorials::TutorialEvent::CharmsSlotInteraction);
}

void CharmsInGamePanelPresenter::Refresh() {
  if (View().IsOpen()) ConfigureView();
}

void CharmsInGamePanelPresenter::ConfigureView() {
  const CharmList eligible = _charms.GetCharmsForGame(_session.GameId());
  if (eligible.empty()) return;
  const auto active = _charms.ActiveCharm();
  const CharmList charms = SortEligibleCharms(eligible, FindIn(eligible, active) != nullptr);
  const auto stillSelected = FindIn(charms, _selected.SelectedCharm().Value());
  const auto selected = stillSelected ? stillSelected : charms.front();

  OnCharmSelected(selected);
  View().CharmsHubButton->Interactable = !_player.IsPlaying();
  View().SetupCharmsIcons(charms, active, selected);
  ConfigureCharmsCooldown();
}

void CharmsInGamePanelPresenter::ConfigureCharmsCooldown() {
  const DateTime now = _serverTime.Time().Now();
  for (const auto& each : _charms.GetCharmsForGame(_session.GameId())) {
    const bool isBoosting = each == _charms.ActiveCharm() && each->Boost() && each->Boost()->IsRunning(now);
    const auto end = isBoosting ? std::nullopt : each->CooldownEndTime();
    View().SetCharmCooldown(each->Id(), end ? *end - now : TimeSpan());
  }
}

void CharmsInGamePanelPresenter::OnCharmStatusChanged(CharmStatusType status) {
  if (status == CharmStatusType::InCooldown) ConfigureCharmsCooldown();
}

void CharmsInGamePanelPresenter::OnPause(bool isPaused) {
  if (!isPaused) ConfigureCharmsCooldown();
}

void CharmsInGamePanelPresenter::ShowCharmsHub() {
  View().ClosePanel();
  _showCharmsHub.Execute(kGameLocation + std::to_string(_session.GameId()));
}

}  // namespace qs::charms
