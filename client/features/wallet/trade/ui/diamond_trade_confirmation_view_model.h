#pragma once

#include <cstdint>

#include "base/callback.h"

namespace qs::wallet {

// The payload of both confirmation popups.
struct DiamondTradeConfirmationViewModel {
  std::int64_t Cost = 0;
  bool ShouldShowFooter = false;
  Action OnTradeAccepted = nullptr;
  Action OnTradeCancelled = nullptr;
};

}  // namespace qs::wallet
