#pragma once

#include <memory>
#include <vector>

#include "base/promise.h"

namespace qs::api::event_tiers {
struct TierItem;
}

namespace qs::slots {

// The total bets at which the bet-up tooltip's tiers start.
class IBetUpModel {
 public:
  virtual ~IBetUpModel() = default;

  virtual const std::vector<std::shared_ptr<const api::event_tiers::TierItem>>& Tiers() const = 0;
  // If the request fails, Tiers keeps its value.
  virtual std::shared_ptr<IPromise<>> RequestTiers() = 0;
};

}  // namespace qs::slots
