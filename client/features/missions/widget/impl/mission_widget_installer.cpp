/*
 * Binds the mission widget's view to its presenter. The composition gets the installer through
 * kStep, a constant set up during static initialisation, so no call is needed.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/widget/ui/mission_widget_presenter.h"

namespace qs::missions {
namespace {

class MissionWidgetInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<MissionWidgetView, MissionWidgetPresenter>();
  }
};

const CompositionStep kStep("MissionWidgetInstaller", Install<MissionWidgetInstaller>);

}  // namespace
}  // namespace qs::missions
