#pragma once

#include <memory>

#include "base/event.h"
#include "base/time.h"

namespace qs::shop {

class IShopTabSaleData {
 public:
  virtual ~IShopTabSaleData() = default;

  virtual bool HasTimeEnd() const = 0;
  // Negative after the sale has ended.
  virtual TimeSpan TimeToSaleEnd() const = 0;
};

// Whether coins are on sale, and for how long.
class IShopSalesModel {
 public:
  virtual ~IShopSalesModel() = default;

  Event<> SalesUpdated;

  virtual bool HasAnySale() const = 0;
  // Returns null if there is no sale.
  virtual std::shared_ptr<IShopTabSaleData> SaleData() const = 0;
  // Looks up again the player's allocated item that sets the sale's duration.
  virtual void UpdateAllocatedItemSaleData() = 0;
};

}  // namespace qs::shop
