/*
 * Registers what the journey view needs: the store of highlighted elements as a model, and a
 * presenter for the view itself and for the subview that screens use to offer their elements. All
 * of it runs as one composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/tutorials/journey_view/impl/tutorial_elements_store.h"
#include "client/features/tutorials/journey_view/ui/tutorial_elements_presenter.h"
#include "client/features/tutorials/journey_view/ui/tutorial_journey_presenter.h"

namespace qs::tutorials {
namespace {

class TutorialJourneyViewInstaller final : public Installer {
  void BindModels() override { Model<ITutorialElementsStore, TutorialElementsStore>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<TutorialElementsSubview, TutorialElementsPresenter>();
    binder.Bind<TutorialJourneyView, TutorialJourneyPresenter>();
  }
};

// The tests bind this step by its name, so a rename must be made there too.
const CompositionStep kStep("TutorialJourneyViewInstaller", Install<TutorialJourneyViewInstaller>);

}  // namespace
}  // namespace qs::tutorials
