/*
 * Makes a copy of a catalog with another list of products, either on its own or inside new catalog
 * data, and puts the changes on the copy, not on the catalog passed in.
 */
#include "client/features/store/catalog_extensions.h"

#include "api/payments/records.h"

namespace qs::store {

std::shared_ptr<api::payments::ICatalog> CatalogExtensions::WithProducts(api::payments::ICatalog& catalog,
                                                                         Products products) {
  auto copy = std::make_shared<api::payments::Catalog>(catalog);
  copy->Products = std::move(products);
  // The source's poster is not carried over to the copy.
  copy->Poster = nullptr;
  return copy;
}

std::shared_ptr<api::payments::ICatalogData> CatalogExtensions::DataWithProducts(api::payments::ICatalog& catalog,
                                                                                 Products products) {
  auto data = std::make_shared<api::payments::CatalogData>();
  data->Catalog = WithProducts(catalog, std::move(products));
  return data;
}

}  // namespace qs::store
