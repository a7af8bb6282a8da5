/*
 * Joins a sale with the item it may belong to and answers for both how much time is left. The
 * poster is kept beside them as state that the owner sets, and has no influence on the times.
 */
#pragma once

#include <memory>
#include <optional>

#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "client/features/shop/shop_sales_model.h"

namespace qs::utils {
class ITime;
}

namespace qs::shop {

// A sale lasts until its own end or until the player's item expires, whichever comes first.
class ShopTabSaleData final : public IShopTabSaleData {
 public:
  using SalesItem = std::shared_ptr<const api::shared::IAllocatedItem>;

  // The item may be null.
  ShopTabSaleData(std::shared_ptr<api::payments::ISale> sale, const utils::ITime& clock, SalesItem salesItem)
      : _sale(std::move(sale)), _clock(clock), _salesItem(std::move(salesItem)) {}

  bool HasTimeEnd() const override;
  // Zero time left is enough, so the moment of the end already counts as expired.
  bool IsExpired() const override { return TimeToSaleEnd() <= TimeSpan(); }
  TimeSpan TimeToSaleEnd() const override;
  std::int64_t OriginalExpirationInSeconds() const override;
  std::shared_ptr<Texture> PosterTexture() const override { return _posterTexture; }
  bool HasPoster() const override { return _hasPoster; }

  void SetSalesItem(SalesItem salesItem) { _salesItem = std::move(salesItem); }
  void SetPosterTexture(std::shared_ptr<Texture> texture) { _posterTexture = std::move(texture); }
  void SetHasPoster(bool hasPoster) { _hasPoster = hasPoster; }
  // The texture is shared, so the data that replaces the former one can show the poster without
  // another load.
  void KeepPosterOf(const ShopTabSaleData& former) {
    _posterTexture = former._posterTexture;
    _hasPoster = former._hasPoster;
  }

 private:
  // Empty if there is no item or the item reports no seconds to expire.
  std::optional<TimeSpan> TimeToItemExpiry() const;

  // Must not be null, as the methods read it without a check.
  const std::shared_ptr<api::payments::ISale> _sale;
  // Held by reference, so the clock has to outlive this object.
  const utils::ITime& _clock;
  SalesItem _salesItem;
  std::shared_ptr<Texture> _posterTexture;
  // Kept apart from the texture, which can still be null while this is true.
  bool _hasPoster = false;
};

}  // namespace qs::shop
