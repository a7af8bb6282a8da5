/*
 * Ties the feature's interfaces, models and views to the classes behind them. The installer
 * overrides one hook for models, one for commands and one for presenters, and the constant at the
 * end wraps it in a composition step under the installer's name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_analytics_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_notification_model.h"
#include "client/features/offers/deals_menu/impl/open_deals_menu_item_command.h"
#include "client/features/offers/deals_menu/ui/deals_menu_container_presenter.h"
#include "client/features/offers/deals_menu/ui/deals_menu_item_presenter.h"
#include "client/features/offers/deals_menu/ui/deals_menu_presenter.h"

namespace qs::offers {
namespace {

class DealsMenuInstaller final : public Installer {
  void BindModels() override {
    // The order follows the dependencies: the notification model injects the collector, and the
    // menu model injects the notification model.
    Model<IBannerCrmsCollectorModel, BannerCrmsCollectorModel>();
    Model<IDealsMenuNotificationModel, DealsMenuNotificationModel>();
    Model<IDealsMenuModel, DealsMenuModel>();
    // Bound under its own type, as its methods belong to no interface.
    Model<DealsMenuAnalyticsModel, DealsMenuAnalyticsModel>();
  }
  void BindCommands() override { Transient<IOpenDealsMenuItemCommand, OpenDealsMenuItemCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DealsMenuContainerView, DealsMenuContainerPresenter>();
    binder.Bind<DealsMenuView, DealsMenuPresenter>();
    binder.Bind<DealsMenuItemView, DealsMenuItemPresenter>();
  }
};

const CompositionStep kDealsMenu("DealsMenuInstaller", Install<DealsMenuInstaller>);

}  // namespace
}  // namespace qs::offers
