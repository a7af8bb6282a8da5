#pragma once

#include <memory>

#include "api/bonuses/forward.h"
#include "base/cancellation.h"
#include "base/task.h"

namespace qs::bonuses {

class IBonusService {
 public:
  virtual ~IBonusService() = default;
  // Asks the backend which bonuses there are.
  virtual Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> RefreshBonuses(
      CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::bonuses
