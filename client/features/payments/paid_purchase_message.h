#pragma once

#include <string>

namespace qs::payments {

// Published once for each purchase, also if only a resume has completed it. Brings the price, because the catalogs may
// no longer have the product.
struct PaidPurchaseMessage {
  std::string ProductId;
  std::string Currency;
  std::string Amount;  // "4.99", or empty if the price is unknown
};

}  // namespace qs::payments
