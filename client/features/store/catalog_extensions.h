#pragma once

#include <memory>
#include <vector>

#include "api/payments/forward.h"

namespace qs::store {

// For a popup that sells only some products of a catalog.
struct CatalogExtensions {
  using Products = std::vector<std::shared_ptr<api::payments::IProduct>>;

  // A copy with other products and without the poster.
  static std::shared_ptr<api::payments::ICatalog> WithProducts(api::payments::ICatalog& catalog, Products products);
  // The same, as the payments service loads it.
  static std::shared_ptr<api::payments::ICatalogData> DataWithProducts(api::payments::ICatalog& catalog,
                                                                       Products products);
};

}  // namespace qs::store
