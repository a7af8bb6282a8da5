#pragma once

#include <memory>
#include <string>

#include "api/bonuses/forward.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::zarnel {

struct ZarnelWheelShopViewPayload {
  std::shared_ptr<api::bonuses::IItemConsumeBonus> ConsumeBonus;
  std::shared_ptr<payments::StoreProduct> Product;
  std::string SourceLocation;
  bool IsRetriggeredWheel = false;  // whether it follows the spin of another wheel
};

}  // namespace qs::zarnel
