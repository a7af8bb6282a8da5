#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"

#include <utility>

#include "api/payments/records.h"
#include "base/promise_bridge.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/store_model.h"

namespace qs::zarnel {
namespace {

using payments::CatalogType;

std::string ItemGrantedBy(const payments::StoreProduct& product) {
  std::vector<rewards::AwardExtensions::TypedAward<api::shared::AllocatedItem>> items;
  rewards::AwardExtensions::TryGetAwardsOfType(product.Server().Awards, rewards::AwardType::AllocatedItem, items);
  return items.empty() || !items.front()->Data ? "" : items.front()->Data->AllocatedItemId;
}

}  // namespace

ZarnelWheelStoreModel::ZarnelWheelStoreModel() : GenericStoreModel({CatalogType::SpecialWheel}) {}

Task<> ZarnelWheelStoreModel::ReloadCatalog(std::vector<std::string> tags, CancellationToken token) {
  return ToTask(StoreModel().ReloadCatalog({CatalogType::SpecialWheel}, std::move(tags)), std::move(token));
}

std::shared_ptr<payments::StoreProduct> ZarnelWheelStoreModel::GetStoreProduct(
    const std::string& allocatedItemId) const {
  if (allocatedItemId.empty()) return nullptr;
  for (const auto& each : GetStoreProducts()) {
    if (ItemGrantedBy(*each) == allocatedItemId) return each;
  }
  return nullptr;
}

}  // namespace qs::zarnel
