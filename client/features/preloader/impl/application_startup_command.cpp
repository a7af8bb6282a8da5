/*
 * Starts a coroutine that opens the preloader transition, runs the filled loading-screen skin
 * slots one after another, sets the orientation and only then opens the application preloader.
 */
#include "client/features/preloader/impl/application_startup_command.h"

#include "client/core/assets/application_preloader_skin_facade.h"
#include "client/features/preloader/impl/unless_cancelled.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/root_view_manager.h"

namespace qs::preloader {

void ApplicationStartupCommand::Execute() { Spawn(OpenLoadingScreen()); }

Task<> ApplicationStartupCommand::OpenLoadingScreen() {
  const CancellationToken token = Token();
  _rootViewManager.OpenPreloaderTransition();
  for (const auto& each : _order.LoadingScreenSkin.Slots()) {
    if (each.IsFilled) co_await UnlessCancelled(token, each.Value(_container, nullptr));
  }
  // Read after the skin slots have finished, so that the name reflects the state they leave
  // behind.
  const std::string skin = _skinFacade.GetLoadingScreenNameWithPath();
  co_await UnlessCancelled(token, _orientationManager.SetOrientationOnAppStart());
  _rootViewManager.OpenApplicationPreloader(skin);
}

}  // namespace qs::preloader
