/*
 * Wires the preloader into the client through two tables. The composition steps install the
 * presenter bindings and the loading order, and bind the command interfaces to their
 * implementations. The loading steps list the work that the core services do while the client
 * loads. Both tables pair a name with a function, and the tests use such names to bind single
 * commands into a container of their own.
 */
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/session_model.h"
#include "client/core/app/startup_services_command.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/device/device_info_service.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/impl/application_loaded_command.h"
#include "client/features/preloader/impl/application_startup_command.h"
#include "client/features/preloader/impl/reset_user_command.h"
#include "client/features/preloader/impl/sign_in_preloader_command.h"
#include "client/features/preloader/impl/trigger_asset_downloads_command.h"
#include "client/features/preloader/ui/force_update_presenter.h"
#include "client/features/preloader/ui/generic_reload_popup_presenter.h"
#include "client/features/preloader/ui/maintenance_mode_presenter.h"
#include "client/features/preloader/ui/plain_views.h"
#include "client/features/preloader/ui/preloader_presenter.h"
#include "client/features/preloader/ui/preloader_sign_in_presenter.h"

namespace qs::preloader {
namespace {

using analytics::IAnalyticsEventService;
using app::IStartupServicesCommand;
using debug::IWistleModel;
using device::IDeviceInfoService;
using localisation::ILocalisationAssetsModel;
using network::push::IMessagingService;

// Pairs the preloader views with their presenters and supplies the loading order. The overrides
// are private, so they are reached only through the Installer base.
class PreloaderInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PreloaderTransitionView, PreloaderTransitionPresenter>();
    binder.Bind<PreloaderView, PreloaderPresenter>();
    binder.Bind<PreloaderSignInView, PreloaderSignInPresenter>();
    binder.Bind<PremiumSignInInfoView, PremiumSignInInfoPresenter>();
    binder.Bind<MaintenaceModeView, MaintenanceModePresenter>();
    binder.Bind<ForceUpdateView, ForceUpdatePresenter>();
    binder.Bind<GenericReloadPopupView, GenericReloadPopupPresenter>();
    binder.Bind<GameRecoveryPopupView, GameRecoveryPopupPresenter>();
  }
  // Binds one ready-made instance, so that ApplicationStartupCommand, StartFailures and
  // TriggerAssetDownloadsCommand read the same order. They hold it by reference, so it must
  // outlive them.
  void BindModels() override { GetContainer().Instance(std::make_shared<LoadingOrder>(LoadingOrder::OfAllFeatures())); }
};

// Asks the session model first, because the answer selects the descriptor that the measurement
// starts with. It never suspends, so the step is finished as soon as the call returns, and it has
// no progress to report.
Task<> StartMeasurement(Container& container, ProgressSink) {
  const bool isFirst = container.Get<analytics::ISessionModel>().IsFirstSession();
  container.Get<IWistleModel>().StartMeasurement(isFirst ? IWistleModel::kNewUserDescriptor
                                                         : IWistleModel::kExistingUserDescriptor);
  co_return;
}

// The commands inject the LoadingOrder that PreloaderInstaller binds, so they cannot be resolved
// without that step. Transient bindings create a new command for each resolve, so state such as
// the _variant of SignInPreloaderCommand does not carry over to the next one.
const CompositionStep kSteps[] = {
    {"PreloaderInstaller", Install<PreloaderInstaller>},
    {"ApplicationStartupCommand", BindTransient<app::IApplicationStartupCommand, ApplicationStartupCommand>},
    {"ApplicationLoadedCommand", BindTransient<IApplicationLoadedCommand, ApplicationLoadedCommand>},
    {"SignInPreloaderCommand", BindTransient<ISignInPreloaderCommand, SignInPreloaderCommand>},
    {"ResetUserCommand", BindTransient<IResetUserCommand, ResetUserCommand>},
    {"TriggerAssetDownloadsCommand", BindTransient<ITriggerAssetDownloadsCommand, TriggerAssetDownloadsCommand>},
};

// The loading steps of the core services that every feature relies on.
const LoadingStep kLoadingSteps[] = {
    {"AnalyticsEventService", With<IAnalyticsEventService>(&IAnalyticsEventService::Initialise)},
    {"WistleModel", StartMeasurement},
    {"MessagingService", With<IMessagingService>(&IMessagingService::Connect)},
    {"DeviceInfoService",
     With<IDeviceInfoService>([](IDeviceInfoService& service) { return service.SendDeviceInfo(); })},
    {"LocalisationAssetsModel",
     With<ILocalisationAssetsModel>([](ILocalisationAssetsModel& texts) { return texts.DownloadAssets(); })},
    {"StartupServicesCommand", With<IStartupServicesCommand>(&IStartupServicesCommand::Execute)},
};

}  // namespace
}  // namespace qs::preloader
