#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::marketing {

// Offers and shows the ads that the backend rewards.
class IRewardedAdsService {
 public:
  virtual ~IRewardedAdsService() = default;
  // Fetches the placements again.
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
};

}  // namespace qs::marketing
