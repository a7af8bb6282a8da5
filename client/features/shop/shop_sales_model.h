#pragma once

#include <memory>

#include "base/event.h"
#include "base/time.h"

namespace qs::shop {

class IShopTabSaleData {
 public:
  virtual ~IShopTabSaleData() = default;

  virtual bool HasTimeEnd() const = 0;
  // Negative once it has passed.
  virtual TimeSpan TimeToSaleEnd() const = 0;
};

// Whether coins are on sale, and for how long.
class IShopSalesModel {
 public:
  virtual ~IShopSalesModel() = default;

  Event<> SalesUpdated;

  virtual bool HasAnySale() const = 0;
  // None without a sale.
  virtual std::shared_ptr<IShopTabSaleData> SaleData() const = 0;
  // Looks again for the player's item that times the sale.
  virtual void UpdateAllocatedItemSaleData() = 0;
};

}  // namespace qs::shop
