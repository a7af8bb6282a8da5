/*
 * Wires the charms' in-game widgets into the client. The installer binds the state of the charging
 * popup as a model and pairs each view type with the presenter that drives it, and a constant at
 * the end hands the installer to the composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/in_game/impl/charm_charging_complete_view_model.h"
#include "client/features/charms/in_game/ui/charm_charging_complete_popup_presenter.h"
#include "client/features/charms/in_game/ui/charm_game_icon_presenter.h"
#include "client/features/charms/in_game/ui/charm_game_rewards_presenter.h"
#include "client/features/charms/in_game/ui/charm_timer_widget_presenter.h"
#include "client/features/charms/in_game/ui/charms_in_game_activation_presenter.h"
#include "client/features/charms/in_game/ui/charms_in_game_panel_presenter.h"
#include "client/features/charms/in_game/ui/charms_in_game_widget_container_presenter.h"
#include "client/features/charms/parts/charms_info_detail_presenter.h"

namespace qs::charms {
namespace {

class CharmsInGameInstaller final : public Installer {
  void BindModels() override { GetContainer().Bind<CharmChargingCompleteViewModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CharmsInGameWidgetContainerView, CharmsInGameWidgetContainerPresenter>();
    binder.Bind<CharmGameIconView, CharmGameIconPresenter>();
    binder.Bind<CharmsInGamePanelView, CharmsInGamePanelPresenter>();
    // This presenter is a template over its view, so the info panel in the game gets its own
    // instantiation.
    binder.Bind<CharmsInGameInfoView, CharmsInfoDetailPresenter<CharmsInGameInfoView>>();
    binder.Bind<CharmsInGameActivationView, CharmsInGameActivationPresenter>();
    binder.Bind<CharmGameRewardsView, CharmGameRewardsPresenter>();
    binder.Bind<CharmTimerWidgetView, CharmTimerWidgetPresenter>();
    binder.Bind<CharmChargingCompletePopupView, CharmChargingCompletePopupPresenter>();
  }
};

// The installer's name is not visible outside; the composition learns of it when this constant is
// constructed.
const CompositionStep kInGameStep("CharmsInGameInstaller", Install<CharmsInGameInstaller>);

}  // namespace
}  // namespace qs::charms
