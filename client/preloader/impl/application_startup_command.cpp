/*
 * Opens the loading screen when the application starts. Execute spawns OpenLoadingScreen, which
 * opens the transition, runs the filled skin slots one after another, sets the orientation and
 * then opens the preloader. Dispose can come during any of these waits, so the coroutine looks at
 * _isDisposed after them and leaves without opening the screen.
 */
#include "client/app/application_startup_command.h"

#include "client/app/background_restart_manager.h"
#include "client/app/composition.h"
#include "client/app/disposable_command.h"
#include "client/assets/application_preloader_skin_facade.h"
#include "client/preloader/loading_order.h"
#include "client/views/orientation_manager.h"
#include "client/views/root_view_manager.h"

namespace qs::preloader {
namespace {

// After a soft restart it goes no further, since the new run opens its own loading screen.
class ApplicationStartupCommand final : public app::DisposableCommand, public app::IApplicationStartupCommand {
 public:
  void Execute() override { Spawn(OpenLoadingScreen()); }

  void Dispose() override {
    // Set before the base class disposes, so that whatever runs from there already sees it.
    _isDisposed = true;
    DisposableCommand::Dispose();
  }

 private:
  Task<> OpenLoadingScreen() {
    _rootViewManager.OpenPreloaderTransition();
    for (const auto& each : _order.LoadingScreenSkin.Slots()) {
      // Awaited one by one: a slot starts only when the one before it has finished.
      if (each.IsFilled) co_await each.Value(_container, nullptr);
      if (_isDisposed) co_return;
    }
    // Asked after the slots are done, so that the name can reflect what they prepared.
    const std::string skin = _skinFacade ? _skinFacade->GetLoadingScreenNameWithPath() : "";
    co_await _orientationManager.SetOrientationOnAppStart();
    if (_isDisposed) co_return;
    // Placed after the last check of _isDisposed, with no wait before the screen opens. A command
    // that gives up earlier therefore leaves no block behind.
    _backgroundRestartManager.BlockRestartInBackground();  // until the screen's presenter is disposed
    _rootViewManager.OpenApplicationPreloader(skin);
  }

  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  views::IQuellstarOrientationManager& _orientationManager = Inject<views::IQuellstarOrientationManager>();
  app::IBackgroundRestartManager& _backgroundRestartManager = Inject<app::IBackgroundRestartManager>();
  const std::shared_ptr<assets::IApplicationPreloaderSkinFacade> _skinFacade =
      InjectOptional<assets::IApplicationPreloaderSkinFacade>();
  bool _isDisposed = false;
};

const CompositionStep kStep("ApplicationStartupCommand", [](Container& container) {
  // Transient gives each request a new command, which matters because _isDisposed is never set
  // back.
  container.Bind<ApplicationStartupCommand>().As<app::IApplicationStartupCommand>().Transient().IfUnbound();
});

}  // namespace
}  // namespace qs::preloader
