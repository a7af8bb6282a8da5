/*
 * Restricts the generic store to the special wheel catalog, and turns the promise of a reload of
 * that catalog into a task that takes the caller's cancellation token.
 */
#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"

#include <utility>

#include "base/promise_bridge.h"
#include "client/features/payments/product_types.h"
#include "client/features/store/store_model.h"

namespace qs::zarnel {

using payments::CatalogType;

ZarnelWheelStoreModel::ZarnelWheelStoreModel() : GenericStoreModel({CatalogType::SpecialWheel}) {}

Task<> ZarnelWheelStoreModel::ReloadCatalog(std::vector<std::string> tags, CancellationToken token) {
  return ToTask(StoreModel().ReloadCatalog({CatalogType::SpecialWheel}, std::move(tags)), std::move(token));
}

}  // namespace qs::zarnel
