#include "client/core/app/application_startup_command.h"

#include "client/core/app/disposable_command.h"
#include "client/core/assets/application_preloader_skin_facade.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/impl/unless_cancelled.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/root_view_manager.h"

namespace qs::preloader {
namespace {

// A soft restart cancels this command, because the new run opens its own loading screen.
class ApplicationStartupCommand final : public app::DisposableCommand, public app::IApplicationStartupCommand {
 public:
  void Execute() override { Spawn(OpenLoadingScreen()); }

  void Dispose() override {
    _run.Cancel();
    DisposableCommand::Dispose();
  }

 private:
  Task<> OpenLoadingScreen() {
    _rootViewManager.OpenPreloaderTransition();
    for (const auto& each : _order.LoadingScreenSkin.Slots()) {
      if (each.IsFilled) co_await UnlessCancelled(_run.Token(), each.Value(_container, nullptr));
    }
    const std::string skin = _skinFacade ? _skinFacade->GetLoadingScreenNameWithPath() : "";
    co_await UnlessCancelled(_run.Token(), _orientationManager.SetOrientationOnAppStart());
    _rootViewManager.OpenApplicationPreloader(skin);
  }

  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  views::IQuellstarOrientationManager& _orientationManager = Inject<views::IQuellstarOrientationManager>();
  const std::shared_ptr<assets::IApplicationPreloaderSkinFacade> _skinFacade =
      InjectOptional<assets::IApplicationPreloaderSkinFacade>();
  CancellationSource _run;
};

const CompositionStep kApplicationStartupCommandStep("ApplicationStartupCommand", [](Container& container) {
  container.Bind<ApplicationStartupCommand>().As<app::IApplicationStartupCommand>().Transient().IfUnbound();
});

}  // namespace
}  // namespace qs::preloader
