/*
 * Fills the quick panel with the charms for the open game and leads from there to the hub. The
 * view asks for this when it opens, and changes in the model repeat it while it stays open.
 */
#include "client/features/charms/in_game/ui/charms_in_game_panel_presenter.h"

#include <string>

#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/unified_player.h"

namespace qs::charms {
namespace {

constexpr const char* kGameLocation = "slot/";

}  // namespace

void CharmsInGamePanelPresenter::Initialize() {
  CharmsPanelPresenter::Initialize();
  View().CharmsHubButton->Clicked += {this, &CharmsInGamePanelPresenter::ShowCharmsHub};
  View().UpdatePanel += {this, &CharmsInGamePanelPresenter::ConfigureView};
  _player.PlayStarted += {this, &CharmsInGamePanelPresenter::OnPlayStarted};
  _player.PlayEnded += {this, &CharmsInGamePanelPresenter::OnPlayEnded};
}

void CharmsInGamePanelPresenter::Refresh() {
  if (View().IsOpen()) ConfigureView();
}

void CharmsInGamePanelPresenter::ConfigureView() {
  const int gameId = _session.GameId();
  const CharmList eligible = _charms.GetCharmsForGame(gameId);
  // The fallback below needs a first charm, so an empty list leaves panel and selection untouched.
  if (eligible.empty()) return;
  const CharmList charms = SortEligibleCharms(eligible, _charms.GetActiveCharmForGame(gameId) != nullptr);
  const auto former = _selected.SelectedCharm().Value();
  const auto stillSelected = former ? FindCharm(charms, former->Id()) : nullptr;
  // Looked up by id, so a selection survives a new list. If the list holds the ids 4, 7 and 9 and
  // 5 was selected before, 4 is taken.
  const auto selected = stillSelected ? stillSelected : charms.front();

  OnCharmSelected(selected);
  View().SetupCharmsIcons(charms, _charms.ActiveCharm(), selected);
  ShowCooldowns();
}

void CharmsInGamePanelPresenter::ShowCharmsHub() {
  View().ClosePanel();
  // For game 12, the location is "slot/12".
  _showCharmsHub.Execute(kGameLocation + std::to_string(_session.GameId()));
}

}  // namespace qs::charms
