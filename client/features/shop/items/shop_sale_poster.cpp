/*
 * Shows a sale's picture and countdown. SetupPosters has to come before Show, which reads the
 * stored sale; after RemoveSale, OnUpdate returns before it touches the sale.
 */
#include "client/features/shop/items/shop_sale_poster.h"

#include "client/features/shop/shop_sales_model.h"
#include "engine/scene/game_object.h"

namespace qs::shop {

void ShopSalePoster::SetupPosters(std::shared_ptr<IShopTabSaleData> sale) {
  _sale = std::move(sale);
  Picture->SetTexture(_sale->PosterTexture());
  _isAvailable = !_sale->HasTimeEnd() || !_sale->IsExpired();
  for (const auto& each : Timers) each->SetTime(_sale->TimeToSaleEnd());
}

void ShopSalePoster::Show() {
  Poster->SetActive(true);
  const bool hasPicture = _sale->PosterTexture() != nullptr;
  Picture->Owner().SetActive(hasPicture);
  // The big form has to be chosen before Show, since changing it later does not swap the images.
  DefaultImageSmall->SetActive(!hasPicture && !_isBig);
  DefaultImageBig->SetActive(!hasPicture && _isBig);
  TimersContainer->SetActive(_sale->HasTimeEnd());
}

void ShopSalePoster::Hide() { Poster->SetActive(false); }

void ShopSalePoster::OnUpdate(float) {
  if (!_isAvailable || !_sale->HasTimeEnd()) return;
  const TimeSpan left = _sale->TimeToSaleEnd();
  for (const auto& each : Timers) each->SetTime(left);
  const double share = left.TotalSeconds() / static_cast<double>(_sale->OriginalExpirationInSeconds());
  // Of 3,600 seconds, 360 left give 0.1, just below the widened 0.1f, so the closing timer shows;
  // 361 left give about 0.1003 and the normal one.
  const bool isCloseToEnd = share < static_cast<double>(CloseToEndTimerThreshold);
  CloseToEndTimer->SetActive(isCloseToEnd);
  NormalTimer->SetActive(!isCloseToEnd);
}

}  // namespace qs::shop
