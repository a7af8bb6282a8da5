#pragma once

#include <memory>
#include <vector>

#include "api/crm/forward.h"
#include "api/payments/forward.h"

namespace qs::effects {
enum class CollectionItemType;
}

namespace qs::crm {

// What a CRM's target sells or grants.
struct CrmTargetsExtension {
  // Null without a catalog that is not for upsales. If several catalogs have the same purpose, the last one counts.
  static std::shared_ptr<api::payments::ICatalogData> CreateCatalogData(
      const std::vector<std::shared_ptr<api::payments::ICatalog>>& catalogs);

  // The products on sale, also those of a multiple target.
  static std::vector<std::shared_ptr<api::payments::IProduct>> GetProductsOnSale(
      const std::shared_ptr<api::crm::ICrmTarget>& target);
  // The same, but empty unless one of them brings orbs.
  static std::vector<std::shared_ptr<api::payments::IProduct>> GetCatalogProducts(
      const std::shared_ptr<api::crm::ICrmTarget>& target);

  // Returns Unknown for a target that grants nothing that flies to a counter.
  static effects::CollectionItemType GetCollectionType(const std::shared_ptr<api::crm::ICrmTarget>& target);
};

}  // namespace qs::crm
