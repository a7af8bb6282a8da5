/*
 * Binds the tooltip manager as the single ITooltipManager and pairs the lock view with its
 * presenter. The step table offers both bindings to the composition as one step named
 * TooltipManager.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/widgets/impl/tooltip_manager.h"
#include "client/gui/widgets/ui/lock_animation_component_presenter.h"

namespace qs::widgets {
namespace {

class TooltipsInstaller final : public Installer {
  void BindServices() override { Single<ITooltipManager, TooltipManager>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LockAnimationComponentView, LockAnimationComponentPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"TooltipManager", Install<TooltipsInstaller>},
};

}  // namespace
}  // namespace qs::widgets
