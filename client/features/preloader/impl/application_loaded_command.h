/*
 * Declares the command that ends the loading screen. Execute asks the tutorial, payment and deep
 * link services in turn and opens a game or the lobby through the loaders it injects.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/features/preloader/application_loaded_command.h"

namespace qs::app {
class IApplicationModel;
}
namespace qs::marketing {
class IDeepLinkRedirectModel;
}
namespace qs::payments {
class IPaymentsService;
}
namespace qs::slots {
class IGameModel;
class ISlotGameLoader;
}  // namespace qs::slots
namespace qs::tutorials {
class IFtueNextGenModel;
class ITutorialManager;
class ITutorialModel;
}  // namespace qs::tutorials
namespace qs::views {
class IRootViewManager;
}

namespace qs::preloader {

class ApplicationLoadedCommand final : public Object, public IApplicationLoadedCommand {
 public:
  // Runs as a coroutine on this object and uses its members after waiting for the lobby, so the
  // command must outlive the task.
  Task<> Execute() override;

 private:
  // Null if the player needs no tutorial.
  std::shared_ptr<api::init::IGameTileConfiguration> FindTutorialGame() const;
  // Takes the game's own id, not the tile id by which the tutorial finds it.
  void OpenTutorialGame(int gameId);
  // Called after the lobby has opened, and skipped while a purchase has to be resumed.
  void FollowLink();

  // The services are held by reference and not owned, so they must outlive the command.
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  app::IApplicationModel& _applicationModel = Inject<app::IApplicationModel>();
  tutorials::ITutorialModel& _tutorialModel = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialManager& _tutorialManager = Inject<tutorials::ITutorialManager>();
  tutorials::IFtueNextGenModel& _ftueNextGen = Inject<tutorials::IFtueNextGenModel>();
  slots::IGameModel& _gameModel = Inject<slots::IGameModel>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  marketing::IDeepLinkRedirectModel& _deepLinks = Inject<marketing::IDeepLinkRedirectModel>();
  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
};

}  // namespace qs::preloader
