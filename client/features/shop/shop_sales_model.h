#pragma once

#include <cstdint>
#include <memory>

#include "base/event.h"
#include "base/promise.h"
#include "base/time.h"

namespace qs {
class Texture;
}

namespace qs::shop {

class IShopTabSaleData {
 public:
  virtual ~IShopTabSaleData() = default;

  virtual bool HasTimeEnd() const = 0;
  virtual bool IsExpired() const = 0;
  // Negative after the sale has ended.
  virtual TimeSpan TimeToSaleEnd() const = 0;
  virtual std::int64_t OriginalExpirationInSeconds() const = 0;
  virtual std::shared_ptr<Texture> PosterTexture() const = 0;  // null until it is downloaded
  virtual bool HasPoster() const = 0;
};

// Whether coins are on sale, and for how long.
class IShopSalesModel {
 public:
  virtual ~IShopSalesModel() = default;

  Event<std::shared_ptr<IPromise<>>> SaleCatalogUpdateStarted;  // with the reload of the catalog
  Event<> SalesUpdated;

  virtual bool HasAnySale() const = 0;
  // Returns null if there is no sale.
  virtual std::shared_ptr<IShopTabSaleData> SaleData() const = 0;
  // Never fails: without a poster, the shop shows its own picture.
  virtual std::shared_ptr<IPromise<>> LoadPosterTextures(bool isPortrait) = 0;
  // Looks up again the player's allocated item that sets the sale's duration.
  virtual void UpdateAllocatedItemSaleData() = 0;
};

}  // namespace qs::shop
