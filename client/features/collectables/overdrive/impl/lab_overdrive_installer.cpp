/*
 * Makes the event known to the client through two constants at namespace scope, which pass on the
 * installer and the popup handler as they are constructed, during static initialization.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_activation_handler.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/features/collectables/overdrive/impl/open_lab_overdrive_commands.h"
#include "client/features/collectables/overdrive/ui/lab_overdrive_collectables_presenter.h"
#include "client/features/collectables/overdrive/ui/lab_overdrive_end_presenter.h"
#include "client/features/collectables/overdrive/ui/lab_overdrive_intro_presenter.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::collectables {
namespace {

class LabOverdriveInstaller final : public Installer {
  // The model lists only ILabOverdriveModel as its interface, but the popup commands inject the
  // class itself, because the calls that note a shown popup are not in the interface.
  void BindModels() override { AllInterfaces<LabOverdriveModel>(); }
  void BindCommands() override {
    // Transient gives each request its own command; none keeps anything between two popups.
    GetContainer().Bind<OpenLabOverdriveStartCommand>().Transient();
    GetContainer().Bind<OpenLabOverdriveEndCommand>().Transient();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LabOverdriveIntroView, LabOverdriveIntroPresenter>();
    binder.Bind<LabOverdriveEndView, LabOverdriveEndPresenter>();
    binder.Bind<LabOverdriveCollectablesSubview, LabOverdriveCollectablesPresenter>();
  }
};

const CompositionStep kOverdriveStep("LabOverdriveInstaller", Install<LabOverdriveInstaller>);

const popups::HandlerSlot kOverdriveHandler("LabOverdriveActivationHandler",
                                            popups::MakeHandler<LabOverdriveActivationHandler>);

}  // namespace
}  // namespace qs::collectables
