/*
 * Binds the top bar's views to their presenters, two of which are defined here and do no more than
 * pass one injected value to their view when they are initialized.
 */
#include "client/core/app/ab_experiments.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/slots/unified_player.h"
#include "client/features/topbar/single_currency_topbar_presenter.h"
#include "client/features/topbar/top_bar_container_view.h"
#include "client/features/topbar/top_bar_panel_view.h"
#include "client/features/topbar/ui/top_bar_presenter.h"

namespace qs::topbar {
namespace {

// Chooses the bar's design once, so a change of the experiment takes effect on the next screen.
class TopBarContainerPresenter final : public views::BasePresenter<TopBarContainerView> {
  void Initialize() override { View().SetupTopBarView(app::TopBarAbExperiment::IsTopBarRedesignEnabled(_abTests)); }

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
};

class TopBarPanelPresenter final : public views::BasePresenter<TopBarPanelView> {
  // The rectangle is read once, so a later change does not reach the view through this presenter.
  void Initialize() override { View().Configure(_player.RenderRect()); }

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
};

class TopBarInstaller final : public Installer {
  // A new kind of bar needs its own line here, as a presenter is bound to one concrete view type
  // and not to the interface that the currency bars share.
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<TopBarContainerView, TopBarContainerPresenter>();
    binder.Bind<TopBarView, TopBarPresenter>();
    binder.Bind<CoinsTopbarView, CoinsTopbarPresenter>();
    binder.Bind<DiamondsTopbarView, DiamondsTopbarPresenter>();
    binder.Bind<TopBarPanelView, TopBarPanelPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"TopBarInstaller", Install<TopBarInstaller>},
};

}  // namespace
}  // namespace qs::topbar
