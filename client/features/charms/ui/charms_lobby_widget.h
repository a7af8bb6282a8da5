#pragma once

#include "client/features/charms/load_and_open_charms_command.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::charms {

class CharmsModel;

// A button in the lobby that leads to the charms.
class CharmsLobbyWidgetView final : public views::SubView {
 public:
  Ref<Button> LobbyButton{"_lobbyButton"};
  Ref<GameObject> NotificationBadge{"_notificationBadge"};

  void SetShown(bool isShown);
};

// Hides the widget as long as there are no charms, and during the tutorial of the first session.
class CharmsLobbyWidgetPresenter final : public views::BasePresenter<CharmsLobbyWidgetView> {
 public:
  void Initialize() override;

 private:
  void UpdateCharmsWidget();
  void OnCharmsButtonClicked();

  CharmsModel& _charms = Inject<CharmsModel>();
  ILoadAndOpenCharmsCommand& _openCharms = Inject<ILoadAndOpenCharmsCommand>();
};

}  // namespace qs::charms
