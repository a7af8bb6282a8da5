/*
 * Tracks the sale in the general catalog and asks for that catalog again when the sale ends or a
 * new item may have started one. RefreshSaleData rebuilds the sale from the store, while
 * UpdateAllocatedItemSaleData fits a changed item into the present sale or starts a reload. Both
 * use TriggerSaleUpdate to announce a changed sale and to set the wait for its end. Ids of items
 * already seen are kept, so that the same item does not cause one reload after another.
 */
#include "client/features/shop/impl/shop_sales_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store.h"
#include "client/features/rewards/allocated_items/allocated_item_extension.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/shop/impl/sales_and_perks_rollout.h"
#include "client/features/shop/impl/shop_tab_sale_data.h"
#include "client/features/store/store_model.h"
#include "engine/waits.h"

namespace qs::shop {

using api::shared::AllocatedItemType;
using payments::CatalogType;
using rewards::AllocatedItemExtension;

namespace {

constexpr TimeSpan kLongestDelay{5 * TimeSpan::kTicksPerSecond};

}  // namespace

void ShopSalesModel::Initialize() {
  _featureFlags.AreFeatureFlagsAvailable().Bind(Callback<bool>(this, &ShopSalesModel::OnFeatureFlagsAvailable));
  _payments.StoreReader().ShopUpdated += {this, &ShopSalesModel::RefreshSaleData};
  // Comes before the item update, which can only adjust a sale that is already there.
  RefreshSaleData();
  UpdateAllocatedItemSaleData();
}

void ShopSalesModel::Reset() {
  // The wait has to go before the sale, because WaitForSaleEnd reads _currentSale when it is done.
  TokenSourceUtils::Destroy(_timer);
  _currentSale = nullptr;
  _saleData = nullptr;
  _reloadedSale.reset();
  _checkedItemIds.clear();
}

std::shared_ptr<IShopTabSaleData> ShopSalesModel::SaleData() const { return _saleData; }

void ShopSalesModel::OnFeatureFlagsAvailable(bool areAvailable) {
  if (!areAvailable) return;
  const auto flag = _featureFlags.GetFeatureFlag(SalesAndPerksRollout::Flag);
  // Multipliers count as sales if the flag is missing or set to the sales migration; with another
  // value they do not.
  _areMultipliersSales = !flag || flag->Value == SalesAndPerksRollout::SalesMigrationEnabled;
  // Runs the update once, when the flag is first present. A missing flag leaves the field alone,
  // so a later report still counts.
  if (flag && !std::exchange(_hasReadFeatureFlag, true)) UpdateAllocatedItemSaleData();
}

void ShopSalesModel::RefreshSaleData() {
  const auto formerSale = _currentSale;
  // Set before GetSaleItem runs below, which matches labels and tokens against this sale.
  _currentSale = _payments.StoreReader().GetSaleForCatalog(CatalogType::General);
  if (!_currentSale) {
    if (!formerSale) return;
    _saleData = nullptr;
    return TriggerSaleUpdate();
  }
  const auto former =
      std::exchange(_saleData, std::make_shared<ShopTabSaleData>(_currentSale, _serverTime.Time(), GetSaleItem()));
  // _saleData never exists without _currentSale, so a former one proves that formerSale is not
  // null. The same sale keeps its poster.
  if (former && formerSale->Id == _currentSale->Id) _saleData->KeepPosterOf(*former);
  TriggerSaleUpdate();
  MarkItemsAsChecked();
}

void ShopSalesModel::UpdateAllocatedItemSaleData() {
  const Item saleItem = GetSaleItem();
  if (saleItem && _saleData) {
    _saleData->SetSalesItem(saleItem);
    return TriggerSaleUpdate();
  }
  // Labels, tokens and multipliers can mean that the catalog is out of date, but only those not
  // seen before call for a reload.
  const bool hasNewItem = std::ranges::any_of(
      _items.AllocatedItems(), [this](const Item& item) { return CanStartSale(item) && !IsChecked(item); });
  if (!hasNewItem) return;
  // There is no _saleData at this point if an item was found. That item announces the reload to
  // listeners; otherwise the catalog is reloaded without SaleCatalogUpdateStarted.
  if (saleItem) {
    RestartSaleCatalogs();
  } else {
    ReloadSaleCatalogs();
  }
}

ShopSalesModel::Item ShopSalesModel::GetSaleItem() const {
  Item first;
  for (const Item& each : _items.AllocatedItems()) {
    if (!each->GetSecondsToExpire() || !each->GetOriginalExpirationInSeconds() || !IsSaleItem(each)) continue;
    // Of several sale items, the one that expires first is used; on a tie the earlier one in the
    // list stays.
    if (!first || each->GetSecondsToExpire() < first->GetSecondsToExpire()) first = each;
  }
  return first;
}

bool ShopSalesModel::IsSaleItem(const Item& item) const {
  if (!CanStartSale(item)) return false;
  // A multiplier is enough by itself, while a label or token must be the item that the current
  // sale names.
  return item->GetItemType() == AllocatedItemType::CoinsPurchaseMultiplier ||
         (_currentSale && _currentSale->AllocatedItemId == AllocatedItemExtension::IntId(item));
}

bool ShopSalesModel::CanStartSale(const Item& item) const {
  switch (item->GetItemType()) {
    case AllocatedItemType::Label:
    case AllocatedItemType::Token:
      return true;
    case AllocatedItemType::CoinsPurchaseMultiplier:
      return _areMultipliersSales;
    default:
      return false;
  }
}

bool ShopSalesModel::IsChecked(const Item& item) const {
  return _checkedItemIds.contains(AllocatedItemExtension::IntId(item));
}

void ShopSalesModel::MarkItemsAsChecked() {
  for (const Item& each : _items.AllocatedItems()) _checkedItemIds.insert(AllocatedItemExtension::IntId(each));
}

void ShopSalesModel::RestartSaleCatalogs() {
  _saleData = nullptr;
  SalesUpdated();
  SaleCatalogUpdateStarted(ReloadSaleCatalogs());
}

std::shared_ptr<IPromise<>> ShopSalesModel::ReloadSaleCatalogs() {
  // Marked before the request, so that an item update in the meantime does not start a second one.
  MarkItemsAsChecked();
  return _store.ReloadCatalog({CatalogType::General});
}

void ShopSalesModel::TriggerSaleUpdate() {
  // Renewed even when no new wait follows, so that the one for the former sale does not carry on.
  const CancellationToken cancellation = TokenSourceUtils::Renew(_timer);
  // A sale can end while its catalog is on the way. The backend can also still send it after the reload that followed
  // its end: another one would repeat without end.
  if (_saleData && _saleData->HasTimeEnd() && !(_saleData->IsExpired() && _reloadedSale == _currentSale->Id)) {
    Spawn(WaitForSaleEnd(_saleData->TimeToSaleEnd(), cancellation));
  }
  SalesUpdated();
}

// A sale can end while the client is in the background, where a delay stands still.
Task<> ShopSalesModel::WaitForSaleEnd(TimeSpan timeToSaleEnd, CancellationToken cancellation) {
  const DateTime end = _serverTime.Time().Now() + timeToSaleEnd;
  // Looks at the clock after each short wait: 12 seconds are waited as 5, 5 and 2. If a minute
  // passes in the background during the first, the time left is negative and the loop ends.
  for (TimeSpan left = timeToSaleEnd; left > TimeSpan(); left = end - _serverTime.Time().Now()) {
    co_await Delay(std::min(left, kLongestDelay), cancellation);
  }
  // Noted before the reload: if the same sale comes back expired, TriggerSaleUpdate finds its id
  // here and starts no further wait.
  _reloadedSale = _currentSale->Id;
  RestartSaleCatalogs();
}

std::shared_ptr<IPromise<>> ShopSalesModel::LoadPosterTextures(bool isPortrait) {
  const auto poster = _payments.StoreReader().GetPosterFromCatalog(CatalogType::General);
  if (_saleData) _saleData->SetHasPoster(poster != nullptr);
  if (!poster) return FulfilledPromise();
  return ToPromise(LoadPosterTexture(isPortrait ? poster->ImagePortrait : poster->ImageLandscape));
}

Task<> ShopSalesModel::LoadPosterTexture(std::string url) {
  // A failed download is caught here, so the promise given to the caller is still fulfilled.
  try {
    auto texture = co_await ToTask(_textures.GetTexture(url));
    // Checked after the download, since the sale can be dropped while it runs.
    if (_saleData) _saleData->SetPosterTexture(std::move(texture));
  } catch (...) {
    Log::Warn(this,
              "ShopSalesModel.GetTexturePromises error: Check server catalog URL config. Default texture will be used "
              "instead. Error message: {0}",
              MessageOf(std::current_exception()));
  }
}

}  // namespace qs::shop
