#pragma once

#include <string>

#include "base/decimal.h"

namespace qs::payments {

// A product as the platform's store offers it to this player.
struct AppStoreProduct {
  std::string ProductId;
  Decimal LocalizedPrice;
  std::string LocalizedPriceString;
  std::string LocalizedCurrencyCode;
  std::string LocalizedDescription;
  std::string OriginalJson;
  int AmountInMinorUnits = 0;
};

}  // namespace qs::payments
