/*
 * Registers the shop's models, commands and presenters, and hooks the drip package model into
 * loading and catching up. The drip package and notifications models have composition steps of
 * their own, listed ahead of the installer that binds the rest.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/shop/impl/drip_package_model.h"
#include "client/features/shop/impl/open_shop_commands.h"
#include "client/features/shop/impl/shop_notifications_model.h"
#include "client/features/shop/impl/shop_perks_model.h"
#include "client/features/shop/impl/shop_sales_model.h"
#include "client/features/shop/ui/catalog_product_information_presenter.h"
#include "client/features/shop/ui/shop_notifications_presenter.h"
#include "client/features/shop/ui/shop_presenter.h"

namespace qs::shop {
namespace {

// Binds just the models that have no step of their own in kSteps, so that none is bound twice.
class ShopInstaller final : public Installer {
  void BindModels() override {
    Model<IShopSalesModel, ShopSalesModel>();
    Model<IShopPerksModel, ShopPerksModel>();
  }

  void BindCommands() override { Transient<IOpenShopCommands, OpenShopCommands>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ShopView, ShopPresenter>();
    binder.Bind<ShopNotificationsView, ShopNotificationsPresenter>();
    binder.Bind<CatalogProductInformationView, CatalogProductInformationPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"DripPackageModel", BindModel<IDripPackageModel, DripPackageModel>},
    {"ShopNotificationsModel", BindModel<IShopNotificationsModel, ShopNotificationsModel>},
    {"ShopInstaller", Install<ShopInstaller>},
};

// Refers to the interface alone, so another implementation needs a change only in its binding
// above.
const preloader::LoadingStep kLoadingSteps[] = {
    {"DripPackageModel", preloader::With<IDripPackageModel>(&IDripPackageModel::Startup)},
};

// Catching up calls a method other than Startup, which belongs to the loading step.
const app::CatchUpStep kCatchUp{"/recurring_rewards_updates",
                                preloader::With<IDripPackageModel>(&IDripPackageModel::CatchUp)};

}  // namespace
}  // namespace qs::shop
