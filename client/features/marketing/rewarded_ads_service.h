#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/promise.h"
#include "base/seq.h"
#include "base/time.h"

namespace qs::marketing {

// A place in the client that offers an ad.
struct AdPlacement {
  std::string VarPlacement;          // its name
  std::optional<DateTime> NextAdTs;  // when the next ad is allowed
};

// Offers and shows the ads that the backend rewards.
class IRewardedAdsService {
 public:
  virtual ~IRewardedAdsService() = default;

  virtual bool CanShowRewardedAd() const = 0;
  // Whether the player has already seen as many ads there as its limit allows.
  virtual bool IsPlacementCapped(const std::string& placementName) const = 0;
  // Those of the last refresh.
  virtual Seq<AdPlacement> Placements() const = 0;
  // Fetches the placements again.
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
};

}  // namespace qs::marketing
