/*
 * Wires error handling into the client as a table of named steps. Most steps bind an interface to
 * its implementation, one installs the presenters of the two popup views, and the last two create
 * managers that nobody requests by interface. Those managers work by listening, so they are
 * created at once and kept alive by the container. The error manager also gets its log settings
 * and filters here.
 */
#include "client/core/app/application_configuration_storage.h"
#include "client/core/assets/asset_bundle_read_error_filter.h"
#include "client/core/monitoring/log_filter.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/errors/impl/application_message_provider.h"
#include "client/gui/errors/impl/decorated_error_provider.h"
#include "client/gui/errors/impl/error_manager.h"
#include "client/gui/errors/impl/error_popup_manager.h"
#include "client/gui/errors/impl/error_reporter.h"
#include "client/gui/errors/impl/network_loss_popup_manager.h"
#include "client/gui/errors/impl/server_busy_service.h"
#include "client/gui/errors/ui/error_presenter.h"
#include "client/gui/errors/ui/server_busy_presenter.h"
#include "client/gui/views/presenter.h"

namespace qs::errors {
namespace {

class ErrorPopupInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ErrorView, ErrorPresenter>();
    binder.Bind<ServerBusyView, ServerBusyPresenter>();
  }
};

// Without the debug console, logged errors show no popup: only developers would understand them.
void StartErrorManager(Container& container) {
  // The silent flag and the filters are set before the manager is handed over, so that log entries
  // are rated correctly from the start.
  const auto manager = container.Create<ErrorManager>();
  manager->SetLogErrorsAndExceptionsSilent(!container.Get<app::ApplicationConfigurationStorage>().DebugConsoleEnabled);
  manager->RegisterErrorFilter(std::make_shared<monitoring::GlslErrorFilter>());
  manager->RegisterErrorFilter(std::make_shared<monitoring::ScreenOutOfViewFrustumErrorFilter>());
  manager->RegisterErrorFilter(std::make_shared<assets::AssetBundleReadErrorFilter>());
  // The local pointer ends with this function, so the container must hold the manager.
  container.KeepAlive(manager);
}

void StartNetworkLossPopupManager(Container& container) {
  container.KeepAlive(container.Create<NetworkLossPopupManager>());
}

// The tests pick slots by these names, for example "ServerBusyService", so a renamed step must be
// renamed there too.
const CompositionStep kSteps[] = {
    {"ApplicationMessageProvider", BindSingle<IApplicationMessageProvider, ApplicationMessageProvider>},
    {"DecoratedErrorProvider", BindSingle<IDecoratedErrorProvider, DecoratedErrorProvider>},
    {"ErrorPopupManager", BindModel<IErrorPopupManager, ErrorPopupManager>},
    {"ErrorReporter", BindSingle<IErrorReporter, ErrorReporter>},
    {"ErrorPopupLayer", Install<ErrorPopupInstaller>},
    {"ServerBusyService", BindSingle<IServerBusyService, ServerBusyService>},
    {"ErrorManager", StartErrorManager},
    {"NetworkLossPopupManager", StartNetworkLossPopupManager},
};

}  // namespace
}  // namespace qs::errors
