#pragma once

#include <memory>

#include "client/features/charms/in_game/ui/charms_in_game_panel_view.h"
#include "client/features/charms/parts/charms_panel_presenter.h"

namespace qs::slots {
class ICurrentGameSession;
class IUnifiedPlayer;
}  // namespace qs::slots

namespace qs::charms {

class ShowCharmsHubCommand;

// Lists the charms that charge in the open game.
class CharmsInGamePanelPresenter final : public CharmsPanelPresenter<CharmsInGamePanelView> {
 public:
  void Initialize() override;

 protected:
  void OnActiveCharmUpdated() override { Refresh(); }
  void OnCharmsReceived() override { Refresh(); }

 private:
  // The selection is shared with the hub, so a closed panel doesn't touch it.
  void Refresh();
  void ConfigureView();
  void ShowCharmsHub();
  void OnPlayStarted() { View().CharmsHubButton->Interactable = false; }
  void OnPlayEnded() { View().CharmsHubButton->Interactable = true; }

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  ShowCharmsHubCommand& _showCharmsHub = Inject<ShowCharmsHubCommand>();
};

}  // namespace qs::charms
