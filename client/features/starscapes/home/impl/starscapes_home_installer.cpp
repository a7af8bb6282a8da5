/*
 * Binds the home view to its presenter through an installer, which a constant at namespace scope
 * wraps in a named composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/starscapes/home/ui/starscapes_home_presenter.h"

namespace qs::starscapes {
namespace {

class StarscapesHomeInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<StarscapesHomeView, StarscapesHomePresenter>();
  }
};

const CompositionStep kHomeStep("StarscapesHomeInstaller", Install<StarscapesHomeInstaller>);

}  // namespace
}  // namespace qs::starscapes
