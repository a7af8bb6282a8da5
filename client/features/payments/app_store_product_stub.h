#pragma once

#include <string>
#include <utility>

#include "client/features/payments/app_store_product.h"

namespace qs::payments {

// A product for the editor, which has no store. Its price is obviously fake.
struct AppStoreProductStub : AppStoreProduct {
  explicit AppStoreProductStub(const std::string& productId, std::string originalJson = {})
      : AppStoreProduct{.ProductId = productId,
                        .LocalizedPrice = 808,
                        .LocalizedPriceString = "£808",
                        .LocalizedCurrencyCode = "OV",
                        .LocalizedDescription = "Description for product: " + productId,
                        .OriginalJson = std::move(originalJson)} {}
};

}  // namespace qs::payments
