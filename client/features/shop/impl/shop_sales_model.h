#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>

#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/wiring/model.h"
#include "client/features/shop/shop_sales_model.h"

namespace qs::app {
class IFeatureFlagsModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::payments {
class IPaymentsService;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::store {
class IStoreModel;
}

namespace qs::shop {

class ShopTabSaleData;

// The backend puts the catalog of coins on sale. The sale may belong to one of the player's allocated items, of which
// the client often hears before it has the catalog with the sale. It then reloads the catalog.
class ShopSalesModel final : public Model, public IShopSalesModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool HasAnySale() const override { return _saleData != nullptr; }
  std::shared_ptr<IShopTabSaleData> SaleData() const override;
  std::shared_ptr<IPromise<>> LoadPosterTextures(bool isPortrait) override;
  void UpdateAllocatedItemSaleData() override;

 private:
  using Item = std::shared_ptr<const api::shared::IAllocatedItem>;

  void OnFeatureFlagsAvailable(bool areAvailable);
  void RefreshSaleData();

  // Returns null, or the item that expires first among those that belong to the sale.
  Item GetSaleItem() const;
  bool IsSaleItem(const Item& item) const;
  bool CanStartSale(const Item& item) const;
  bool IsChecked(const Item& item) const;
  void MarkItemsAsChecked();

  void RestartSaleCatalogs();
  std::shared_ptr<IPromise<>> ReloadSaleCatalogs();
  void TriggerSaleUpdate();
  Task<> WaitForSaleEnd(TimeSpan timeToSaleEnd, CancellationToken cancellation);
  Task<> LoadPosterTexture(std::string url);

  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();

  std::shared_ptr<api::payments::ISale> _currentSale;  // null if the catalog is not on sale
  std::shared_ptr<ShopTabSaleData> _saleData;
  std::optional<int> _reloadedSale;  // the last sale whose end was followed by a reload
  std::set<int> _checkedItemIds;     // an item has the catalog reloaded once at most
  bool _areMultipliersSales = true;
  bool _hasReadFeatureFlag = false;
  TokenSourceUtils::Source _timer;
};

}  // namespace qs::shop
