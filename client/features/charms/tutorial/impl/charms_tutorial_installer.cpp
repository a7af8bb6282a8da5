/*
 * Wires the charms tutorial into the client: it binds the manager as a model and pairs each of the
 * three popup views with its presenter.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/tutorial/impl/charms_journeys_tutorial_manager.h"
#include "client/features/charms/tutorial/ui/charms_hub_info_popup.h"
#include "client/features/charms/tutorial/ui/charms_tutorial_resumption_popup.h"
#include "client/features/charms/tutorial/ui/charms_welcome_tutorial_popup.h"
#include "client/gui/views/presenter.h"

namespace qs::charms {
namespace {

class CharmsTutorialInstaller final : public Installer {
  void BindModels() override { AllInterfaces<CharmsJourneysTutorialManager>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CharmsHubInfoPopupView, CharmsHubInfoPopupPresenter>();
    binder.Bind<CharmsWelcomeTutorialPopupView, CharmsWelcomeTutorialPopupPresenter>();
    binder.Bind<CharmsTutorialResumptionPopupView, CharmsTutorialResumptionPopupPresenter>();
  }
};

// Constructed during static initialization, so nothing here has to call the installer. The step's
// name is a plain string that the compiler doesn't check against the class.
const CompositionStep kTutorialStep("CharmsJourneysTutorialManager", Install<CharmsTutorialInstaller>);

}  // namespace
}  // namespace qs::charms
