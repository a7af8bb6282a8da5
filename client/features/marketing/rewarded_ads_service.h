#pragma once

#include <memory>
#include <string>

#include "api/ads/forward.h"
#include "base/promise.h"
#include "base/seq.h"

namespace qs::marketing {

// The ads that the backend rewards.
class IRewardedAdsService {
 public:
  virtual ~IRewardedAdsService() = default;

  virtual bool CanShowRewardedAd() const = 0;
  // Whether the player has already seen as many ads there as its limit allows.
  virtual bool IsPlacementCapped(const std::string& placementName) const = 0;
  // Those of the last refresh.
  virtual Seq<std::shared_ptr<api::ads::IPlacement>> Placements() const = 0;
  // Fetches the placements again.
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
};

}  // namespace qs::marketing
