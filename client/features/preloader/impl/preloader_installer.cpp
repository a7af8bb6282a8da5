#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/preloader/ui/force_update_presenter.h"
#include "client/features/preloader/ui/generic_reload_popup_presenter.h"
#include "client/features/preloader/ui/maintenance_mode_presenter.h"
#include "client/features/preloader/ui/plain_views.h"
#include "client/features/preloader/ui/preloader_presenter.h"
#include "client/features/preloader/ui/preloader_sign_in_presenter.h"

namespace qs::preloader {
namespace {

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
  void BindModels() override {
    GetContainer().Instance(std::make_shared<LoadingOrder>(LoadingOrder::OfAllFeatures())).IfUnbound();
  }
};

const CompositionStep kStep("PreloaderInstaller", Install<PreloaderInstaller>);

}  // namespace
}  // namespace qs::preloader
