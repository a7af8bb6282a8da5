#pragma once

#include "client/features/lobby/ui/lobby_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::debug {
class IWistleModel;
}
namespace qs::network::push {
class IMessagingModel;
}
namespace qs::popups {
class LobbyHandlers;
}

namespace qs::lobby {

class LobbyPresenter final : public views::BasePresenter<LobbyView> {
 public:
  LobbyPresenter();

  void Initialize() override;
  void Dispose() override;

 private:
  void OnConnectedAndSubscribed(bool isConnected);

  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  network::push::IMessagingModel& _messagingModel = Inject<network::push::IMessagingModel>();
  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  const std::shared_ptr<debug::IWistleModel> _wistleModel = InjectOptional<debug::IWistleModel>();
  const std::shared_ptr<popups::LobbyHandlers> _lobbyHandlers;
};

}  // namespace qs::lobby
