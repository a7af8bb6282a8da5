/*
 * Binds the tutorial popup's presenter to its view and registers the installer as a composition
 * step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/daily_spin/info/ui/daily_supreme_spin_tutorial_presenter.h"

namespace qs::daily_spin {
namespace {

class DailySpinInfoInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DailySupremeSpinTutorialView, DailySupremeSpinTutorialPresenter>();
  }
};

// The popup test asks for the step by this name.
const CompositionStep kStep("DailySpinInfoInstaller", Install<DailySpinInfoInstaller>);

}  // namespace
}  // namespace qs::daily_spin
