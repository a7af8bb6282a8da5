/*
 * Makes the charms commands and presenters known to the client. The commands go into the
 * container, two of them under an interface, and the binder pairs each view with the presenter
 * that drives it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/charms/parts/charms_assets_preload_command.h"
#include "client/features/charms/parts/impl/load_and_open_charms_command.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/parts/ui/charms_loading_screen.h"
#include "client/features/charms/parts/ui/shards_trade_notification_badge.h"

namespace qs::charms {
namespace {

class CharmsPartsInstaller final : public Installer {
  void BindServices() override {
    // LoadAndOpenCharmsCommand injects this class itself and not the interface, so both must
    // resolve.
    GetContainer().Bind<CharmsAssetsPreloadCommand>().As<ICharmsAssetsPreloadCommand>();
    GetContainer().Bind<LoadAndOpenCharmsCommand>().As<ILoadAndOpenCharmsCommand>();
    GetContainer().Bind<ShowCharmsHubCommand>();
    GetContainer().Bind<ShowShardsViewCommand>();
    GetContainer().Bind<ShowFragmentsRevealViewCommand>();
    GetContainer().Bind<ShowShardsSummonDropRatesCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CharmsLoadingScreenView, CharmsLoadingScreenPresenter>();
    binder.Bind<ShardsTradeNotificationBadgeView, ShardsTradeNotificationBadgePresenter>();
    binder.Bind<ShardsToggleTradeNotificationBadgeView, ShardsToggleTradeNotificationBadgePresenter>();
  }
};

// Constructing this constant hands over the install function during static initialisation, so
// nothing in here has to call it by name.
const CompositionStep kPartsStep("CharmsPartsInstaller", Install<CharmsPartsInstaller>);

}  // namespace
}  // namespace qs::charms
