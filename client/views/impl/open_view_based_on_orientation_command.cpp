/*
 * Runs an action at once when the screen is not in portrait, and otherwise leaves it to a
 * confirmation popup. The popup receives the action inside its payload, so Execute returns before
 * the question is answered. The installer binds the command and the popup's presenter together,
 * and the constant at the end hands that installer to the composition.
 */
#include "client/views/open_view_based_on_orientation_command.h"

#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/device/orientation_manager.h"
#include "client/views/payload.h"
#include "client/views/quellstar_view_manager.h"
#include "client/views/ui/orientation_change_popup_presenter.h"
#include "client/views/view_definitions.h"

namespace qs::views {
namespace {

class OpenViewBasedOnOrientationCommand final : public Object, public IOpenViewBasedOnOrientationCommand {
 public:
  void Execute(Action proceedAction, bool shouldCloseConfirmPopup) override {
    if (!_orientationManager.IsCurrentlyPortrait()) return proceedAction();
    // The action moves into the payload and is not run here; the popup becomes the one place that
    // can still run it.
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

const CompositionStep kStep("OpenViewBasedOnOrientationCommand", Install<OrientationChangeInstaller>);

}  // namespace
}  // namespace qs::views
