/*
 * Binds the widget's view to its presenter in a composition step that is registered under a name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/daily_spin/widget/ui/daily_supreme_spin_widget_presenter.h"

namespace qs::daily_spin {
namespace {

class DailySpinWidgetInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DailySupremeSpinWidgetView, DailySupremeSpinWidgetPresenter>();
  }
};

// The widget's test binds the step by this name, so change both together.
const CompositionStep kStep("DailySpinWidgetInstaller", Install<DailySpinWidgetInstaller>);

}  // namespace
}  // namespace qs::daily_spin
