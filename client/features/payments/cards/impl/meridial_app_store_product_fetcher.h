#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

class IStoreReader;

// Describes the products of the backend's catalogs as a platform's store would.
class MeridialAppStoreProductFetcher {
 public:
  explicit MeridialAppStoreProductFetcher(std::shared_ptr<const IStoreReader> store) : _store(std::move(store)) {}

  // Throws if there is no such product.
  std::shared_ptr<const AppStoreProduct> Fetch(const std::string& productId) const;
  // Leaves out products that are missing. Throws if all are.
  AppStoreProducts Fetch(const std::vector<std::string>& productIds) const;

 private:
  const std::shared_ptr<const IStoreReader> _store;
};

}  // namespace qs::payments
