/*
 * Pairs the views of the charms hub, its parts and its usage popup with the presenters that drive
 * them. Nothing here calls the installer: a constant at namespace scope hands it over when it is
 * constructed.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/hub/ui/charms_hub_activation_play.h"
#include "client/features/charms/hub/ui/charms_hub_charms_panel_presenter.h"
#include "client/features/charms/hub/ui/charms_hub_info_presenter.h"
#include "client/features/charms/hub/ui/charms_hub_presenter.h"
#include "client/features/charms/hub/ui/charms_hub_top_bar.h"
#include "client/features/charms/hub/ui/charms_usage_info_popup.h"

namespace qs::charms {
namespace {

class CharmsHubInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CharmsHubView, CharmsHubPresenter>();
    binder.Bind<CharmsHubTopBarView, CharmsHubTopBarPresenter>();
    binder.Bind<CharmsHubCharmsPanelView, CharmsHubCharmsPanelPresenter>();
    binder.Bind<CharmsHubInfoView, CharmsHubInfoPresenter>();
    binder.Bind<CharmsHubActivationPlayView, CharmsHubActivationPlayPresenter>();
    binder.Bind<CharmsUsageInfoPopupView, CharmsUsageInfoPopupPresenter>();
  }
};

// Must stay although no code reads it, since it is this file's only use of the installer.
const CompositionStep kHubStep("CharmsHubInstaller", Install<CharmsHubInstaller>);

}  // namespace
}  // namespace qs::charms
