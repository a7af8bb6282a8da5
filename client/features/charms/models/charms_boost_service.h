#pragma once

#include "base/container.h"
#include "base/object.h"

namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::charms {

struct WrappedCharmBoost;

// Begins and ends a boost on the client. Most boosts need nothing there, because the backend multiplies what the player
// wins. Free spins and multipliers of rewards are allocated items.
class CharmsBoostService final : public Object {
 public:
  // Returns false if the boost can't run: it has no duration, or it is for another game than the open one.
  bool ActivateBoost(const WrappedCharmBoost& boost);
  void DeactivateBoost(const WrappedCharmBoost& boost);

 private:
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::charms
