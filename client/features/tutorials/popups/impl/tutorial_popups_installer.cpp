/*
 * Pairs four tutorial view types with their presenters through an installer that a composition
 * step puts in place.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/tutorials/popups/ui/tutorial_popups.h"

namespace qs::tutorials {
namespace {

class TutorialPopupsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<TutorialView, TutorialPresenter>();
    binder.Bind<WelcomeBonusTutorialView, WelcomeBonusTutorialPresenter>();
    binder.Bind<OutOfCoinsTutorialView, OutOfCoinsTutorialPresenter>();
    binder.Bind<TutorialSpotlightView, TutorialSpotlightPresenter>();
  }
};

// A namespace-scope object: constructing it during static initialization is what hands over the
// installer.
const CompositionStep kStep("TutorialPopupsInstaller", Install<TutorialPopupsInstaller>);

}  // namespace
}  // namespace qs::tutorials
