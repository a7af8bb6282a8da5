/*
 * Declares the startup command, whose Execute spawns a coroutine and does not wait for the loading
 * screen.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/app/application_startup_command.h"
#include "client/core/app/disposable_command.h"
#include "client/core/wiring/loading_order.h"

namespace qs::assets {
class IApplicationPreloaderSkinFacade;
}
namespace qs::views {
class IQuellstarOrientationManager;
class IRootViewManager;
}  // namespace qs::views

namespace qs::preloader {

// A soft restart cancels this command, because the new run opens its own loading screen.
class ApplicationStartupCommand final : public app::DisposableCommand, public app::IApplicationStartupCommand {
 public:
  void Execute() override;

 private:
  // Uses the members after each wait, so the command must stay alive until the coroutine ends or
  // its token is cancelled.
  Task<> OpenLoadingScreen();

  Container& _container = Inject<Container>();
  // Only the LoadingScreenSkin slots are used here. Each filled one receives _container, from
  // which it can get its own services.
  const LoadingOrder& _order = Inject<LoadingOrder>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  views::IQuellstarOrientationManager& _orientationManager = Inject<views::IQuellstarOrientationManager>();
  assets::IApplicationPreloaderSkinFacade& _skinFacade = Inject<assets::IApplicationPreloaderSkinFacade>();
};

}  // namespace qs::preloader
