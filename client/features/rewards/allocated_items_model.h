#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::rewards {

// The player's items that last for a limited time or a limited number of uses.
class IAllocatedItemsModel {
 public:
  virtual ~IAllocatedItemsModel() = default;

  Event<> OnItemsUpdated;

  // Fetches the items again.
  virtual std::shared_ptr<IPromise<>> UpdateAllocatedItems() = 0;
};

}  // namespace qs::rewards
