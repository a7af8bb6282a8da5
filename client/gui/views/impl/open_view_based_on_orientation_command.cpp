#include "client/gui/views/open_view_based_on_orientation_command.h"

#include "client/core/device/orientation_manager.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/ui/orientation_change_popup_presenter.h"
#include "client/gui/views/view_definitions.h"

namespace qs::views {
namespace {

class OpenViewBasedOnOrientationCommand final : public Object, public IOpenViewBasedOnOrientationCommand {
 public:
  void Execute(Action proceedAction, bool shouldCloseConfirmPopup) override {
    if (!_orientationManager.IsCurrentlyPortrait()) return proceedAction();
    const OrientationChangeViewModel question{.ProceedAction = std::move(proceedAction),
                                              .IsNeedToClose = shouldCloseConfirmPopup};
    _viewManager.OpenView(ViewDefinitions::OrientationChangeConfirmationPopup, {.Payload = Payload(question)});
  }

 private:
  IQuellstarViewManager& _viewManager = Inject<IQuellstarViewManager>();
  device::IOrientationManager& _orientationManager = Inject<device::IOrientationManager>();
};

class OrientationChangeInstaller final : public Installer {
  void BindCommands() override { Transient<IOpenViewBasedOnOrientationCommand, OpenViewBasedOnOrientationCommand>(); }
  void BindPresenters(PresenterBinder& binder) override {
    binder.Bind<OrientationChangePopupView, OrientationChangePopupPresenter>();
  }
};

const CompositionStep kOpenViewBasedOnOrientationCommandStep("OpenViewBasedOnOrientationCommand",
                                                             Install<OrientationChangeInstaller>);

}  // namespace
}  // namespace qs::views
