#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::store {
class IStoreModel;
}
namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::shop {

struct ShopPayload;

class OpenShopCommands final : public Object, public IOpenShopCommands {
 public:
  void OpenDefault() override;
  void OpenInTab(ShopTab tab) override;
  void OpenInTabWithHistory(ShopTab tab, bool closePopups) override;
  void OpenWithLocation(const std::string& location) override;
  void OpenAfterDripPackagePurchase() override;
  void OpenFromCharms(bool closePopups) override;
  void OpenFromCharmsSummary() override;

 private:
  // Has the player asked to finish an unfinished purchase. Returns false if there is none.
  bool AskToResume();
  // Returns false if the player must finish a purchase first.
  bool TryOpen(ShopPayload payload);
  // The history already holds the popup to which the shop returns.
  void OpenOutsideHistory(ShopTab tab, bool closePopups);
  void Open(const views::CataloguedView& view, ShopPayload payload, bool closePopups);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
};

}  // namespace qs::shop
