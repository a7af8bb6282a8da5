/*
 * Wires up how errors are reported and shown. A table pairs slot names with functions that take
 * the container: some bind an interface to a class, one installs the presenters of the two popup
 * views, and two create a manager at once and leave it in the container's keeping. The error
 * manager gets its silence setting and its filters before it is handed over.
 */
#include "client/app/application_configuration_storage.h"
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/assets/asset_bundle_read_error_filter.h"
#include "client/errors/impl/decorated_error_provider.h"
#include "client/errors/impl/error_manager.h"
#include "client/errors/impl/error_popup_manager.h"
#include "client/errors/impl/error_reporter.h"
#include "client/errors/impl/network_loss_popup_manager.h"
#include "client/errors/impl/server_busy_service.h"
#include "client/errors/ui/error_presenter.h"
#include "client/errors/ui/server_busy_presenter.h"
#include "client/monitoring/log_filter.h"
#include "client/views/presenter.h"

namespace qs::errors {
namespace {

class ErrorPopupInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ErrorView, ErrorPresenter>();
    binder.Bind<ServerBusyView, ServerBusyPresenter>();
  }
};

// The player of a finished game hears nothing of what only its makers understand.
void StartErrorManager(Container& container) {
  // The manager asks for the configuration on the next line, so IApplicationConfigurationStorage
  // has to be bound before this step runs.
  const auto manager = container.Create<ErrorManager>();
  // With DebugConsoleEnabled false this passes true, and an error in the log raises no popup. One
  // that a feature reports through IErrorReporter is still shown.
  manager->SetLogErrorsAndExceptionsSilent(!container.Get<app::IApplicationConfigurationStorage>().DebugConsoleEnabled);
  manager->RegisterErrorFilter(std::make_shared<monitoring::GlslErrorFilter>());
  manager->RegisterErrorFilter(std::make_shared<monitoring::ScreenOutOfViewFrustumErrorFilter>());
  manager->RegisterErrorFilter(std::make_shared<assets::AssetBundleReadErrorFilter>());
  // The local pointer ends with this function, so the container has to hold the manager for it to
  // go on working.
  container.KeepAlive(manager);
}

void StartNetworkLossPopupManager(Container& container) {
  container.KeepAlive(container.Create<NetworkLossPopupManager>());
}

const CompositionStep kSteps[] = {
    {"DecoratedErrorProvider", BindSingle<IDecoratedErrorProvider, DecoratedErrorProvider>},
    {"ErrorPopupManager", BindSingle<IErrorPopupManager, ErrorPopupManager>},
    {"ErrorReporter", BindSingle<IErrorReporter, ErrorReporter>},
    {"ErrorPopupLayer", Install<ErrorPopupInstaller>},
    {"ServerBusyService", BindSingle<IServerBusyService, ServerBusyService>},
    {"ErrorManager", StartErrorManager},
    {"NetworkLossPopupManager", StartNetworkLossPopupManager},
};

}  // namespace
}  // namespace qs::errors
