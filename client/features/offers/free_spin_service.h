#pragma once

#include "base/task.h"

namespace qs::offers {

// Asks the backend to help a player who is low on coins. It decides what he gets.
class IFreeSpinService {
 public:
  virtual ~IFreeSpinService() = default;
  virtual Task<> RequestFreeSpin() = 0;
  virtual Task<> RequestFreeCoins() = 0;
};

}  // namespace qs::offers
