#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::rewards {

// The player's items that multiply earned Zarnel points.
class IZarnelBoostsModel {
 public:
  virtual ~IZarnelBoostsModel() = default;

  Event<> OnBoostsUpdated;  // also raised every frame while a timed boost is active

  // In the order of the allocated items.
  virtual const AllocatedItemList& ZarnelBoosts() const = 0;
  // The first boost, or null.
  virtual std::shared_ptr<const IAllocatedItem> CurrentZarnelBoost() const = 0;
  // The boost with the most time left, or null. A boost without an expiry time ranks below all others.
  virtual std::shared_ptr<const IAllocatedItem> GetLongestBoost() const = 0;

  // Fetches the allocated items again; the boosts follow.
  virtual void QueryZarnelBoosts() = 0;
};

}  // namespace qs::rewards
