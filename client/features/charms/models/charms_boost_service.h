#pragma once

#include "base/container.h"
#include "base/object.h"

namespace qs::rewards {
class IAllocatedItemsModel;
}

namespace qs::charms {

struct WrappedCharmBoost;

// Begins and ends a boost on the client. Most boosts need nothing there, because the backend multiplies what the player
// wins. Free spins and multipliers of rewards are allocated items.
class CharmsBoostService final : public Object {
 public:
  // Returns false for a pack, which has no duration, and for an unknown boost.
  bool ActivateBoost(const WrappedCharmBoost& boost);
  void DeactivateBoost(const WrappedCharmBoost& boost);

 private:
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
};

}  // namespace qs::charms
