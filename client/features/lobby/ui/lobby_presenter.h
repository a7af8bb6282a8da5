/*
 * Declares the presenter that links the lobby view to the app's models, preload commands and popup
 * handlers. The services are only forward-declared, which is enough for the reference members and
 * keeps their headers out of this one.
 */
#pragma once

#include "base/task.h"
#include "client/features/lobby/ui/lobby_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::charms {
class ICharmsAssetsPreloadCommand;
class ICharmsCharactersDownloadManager;
}  // namespace qs::charms
namespace qs::crash {
class ICrashTutorialPreloadCommand;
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
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::lobby {

class LobbyPresenter final : public views::BasePresenter<LobbyView> {
 public:
  LobbyPresenter();

  void Initialize() override;
  void Dispose() override;

 private:
  // Logs the lobby as ready on the first true and then unsubscribes; a false leaves the
  // subscription in place.
  void OnConnectedAndSubscribed(bool isConnected);
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties> state);
  // Waits before the first load and checks before each one whether the lobby is still open.
  Task<> LoadLargeScreens();

  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  network::push::IMessagingModel& _messagingModel = Inject<network::push::IMessagingModel>();
  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  debug::IWistleModel& _wistleModel = Inject<debug::IWistleModel>();
  crash::ICrashTutorialPreloadCommand& _crashTutorialPreloadCommand = Inject<crash::ICrashTutorialPreloadCommand>();
  charms::ICharmsAssetsPreloadCommand& _charmsAssetsPreloadCommand = Inject<charms::ICharmsAssetsPreloadCommand>();
  charms::ICharmsCharactersDownloadManager& _charmsCharactersDownloadManager =
      Inject<charms::ICharmsCharactersDownloadManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Created in the constructor, but idle until Initialize calls Start; Dispose ends them. A shared
  // pointer can hold the type while it is incomplete here.
  const std::shared_ptr<popups::LobbyHandlers> _lobbyHandlers;
};

}  // namespace qs::lobby
