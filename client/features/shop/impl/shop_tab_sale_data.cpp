/*
 * Works out how long a sale has left from two sources, the sale's own end and the expiry of the
 * player's item, either of which may be missing, and reads the clock anew for each answer.
 */
#include "client/features/shop/impl/shop_tab_sale_data.h"

#include <algorithm>
#include <limits>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/utils/timing/time.h"

namespace qs::shop {
namespace {

constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();

}  // namespace

bool ShopTabSaleData::HasTimeEnd() const { return _sale->EndTime || TimeToItemExpiry(); }

// With neither end the result is zero, the same as for a sale that ends now, so HasTimeEnd has to
// be asked first. With 600 seconds left for the sale and 90 for the item it is 90. After the end
// it can be negative.
TimeSpan ShopTabSaleData::TimeToSaleEnd() const {
  const auto itemTime = TimeToItemExpiry();
  if (!_sale->EndTime) return itemTime.value_or(TimeSpan());
  const TimeSpan saleTime = DateTime::FromUnixSeconds(*_sale->EndTime) - _clock.Now();
  return std::min(saleTime, itemTime.value_or(saleTime));
}

// GetSecondsToExpire rounds down. The sale would end up to a second before its item, and then begin again.
std::optional<TimeSpan> ShopTabSaleData::TimeToItemExpiry() const {
  const auto seconds = _salesItem ? _salesItem->GetSecondsToExpire() : std::nullopt;
  if (!seconds) return {};
  const auto moment = _salesItem->GetExpireTime();
  return moment ? *moment - _clock.Now() : TimeSpan::FromSeconds(*seconds);
}

// A missing period counts as kNever and so loses to the other one: a sale from 1000 to 4600 gives
// 3600, and 1800 with an item of 1800 seconds.
std::int64_t ShopTabSaleData::OriginalExpirationInSeconds() const {
  const bool hasPeriod = _sale->StartTime && _sale->EndTime;
  const std::int64_t period = hasPeriod ? std::int64_t{*_sale->EndTime} - *_sale->StartTime : kNever;
  const auto itemPeriod = _salesItem ? _salesItem->GetOriginalExpirationInSeconds() : std::nullopt;
  return itemPeriod ? std::min<std::int64_t>(period, *itemPeriod) : period;
}

}  // namespace qs::shop
