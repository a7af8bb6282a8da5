/*
 * Opens the shop from various places in the game, with a payload that names the tab and what
 * happens after a purchase. The plain entries go through TryOpen, which gives way to an unfinished
 * purchase. Those that return to a popup first put it in the history and then open the variant of
 * the shop that stays out of it.
 */
#include "client/features/shop/impl/open_shop_commands.h"

#include <utility>

#include "client/core/app/catalog_reload_manager.h"
#include "client/features/shop/shop_payload.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::shop {

using views::ViewDefinitions;
using views::ViewLayerNames;

void OpenShopCommands::OpenDefault() { TryOpen({}); }

void OpenShopCommands::OpenInTab(ShopTab tab) { TryOpen({.ShopTabToOpen = tab}); }

void OpenShopCommands::OpenWithLocation(const std::string& location) {
  TryOpen({.ShopTabToOpen = ShopTab::Coins, .Location = location});
}

void OpenShopCommands::OpenAfterDripPackagePurchase() {
  // Reloads are allowed again even if the shop doesn't open below.
  _catalogReloads.UnBlockCatalogReload();
  const bool isOpen = TryOpen({.ShopTabToOpen = ShopTab::DripPackage, .HasPurchasedDripPackage = true});
  // The popup of the purchase has no exit, and nothing replaces it.
  if (!isOpen) _viewManager.CloseCurrentViewOnLayer(ViewLayerNames::Popups);
}

void OpenShopCommands::OpenInTabWithHistory(ShopTab tab, bool closePopups) {
  // Comes before the history is touched, so a refused opening leaves no entry behind.
  if (AskToResume()) return;
  _viewManager.AddViewToHistoryOnLayer(ViewLayerNames::Popups);
  OpenOutsideHistory(tab, closePopups);
}

void OpenShopCommands::OpenFromCharms(bool closePopups) {
  _viewManager.AddViewToHistoryOnLayer(ViewLayerNames::Popups);
  OpenOutsideHistory(ShopTab::Shards, closePopups);
}

void OpenShopCommands::OpenFromCharmsSummary() {
  // Names the view to return to, where the other entries leave that to the view manager.
  _viewManager.AddViewToHistoryOnLayer(ViewLayerNames::Popups, ViewDefinitions::CharmsShardsView);
  OpenOutsideHistory(ShopTab::Shards, false);
}

bool OpenShopCommands::AskToResume() {
  if (!_store.IsResumptionRequired()) return false;
  _store.SetResumptionAttempted(false);
  return true;
}

bool OpenShopCommands::TryOpen(ShopPayload payload) {
  if (AskToResume()) return false;
  // Popups are left open here; only the entries with a closePopups argument can ask to close them.
  Open(ViewDefinitions::ShopView, std::move(payload), false);
  return true;
}

void OpenShopCommands::OpenOutsideHistory(ShopTab tab, bool closePopups) {
  Open(ViewDefinitions::ShopViewNotInHistory,
       {.ShouldRedirectToOriginLocationAfterPurchaseSuccess = true, .ShopTabToOpen = tab}, closePopups);
}

void OpenShopCommands::Open(const views::CataloguedView& view, ShopPayload payload, bool closePopups) {
  // The payload is moved into shared ownership, so it outlives this call.
  _viewManager.OpenView(
      view, {.Payload = views::Payload(std::make_shared<ShopPayload>(std::move(payload))), .ClosePopups = closePopups});
}

}  // namespace qs::shop
