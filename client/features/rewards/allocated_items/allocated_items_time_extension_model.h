#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

class AllocatedItemTimeExtension;

// Notices rewards that add time to the player's allocated items, and learns from the backend how much they added.
class IAllocatedItemsTimeExtensionModel {
 public:
  virtual ~IAllocatedItemsTimeExtensionModel() = default;

  Event<> TimeExtensionsUpdated;

  // The extensions that are not handled yet, oldest first.
  virtual const std::vector<std::shared_ptr<AllocatedItemTimeExtension>>& TimeExtensions() const = 0;

  // Call with rewards that were just collected. If one of them is an allocated item, the items are fetched again.
  virtual void AllocatedItemsCollected(const RewardSeq& rewards) = 0;
  virtual void MarkTimeExtensionHandled(std::shared_ptr<AllocatedItemTimeExtension> extension) = 0;
};

}  // namespace qs::rewards
