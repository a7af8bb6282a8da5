#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::rewards {

// What the player holds for a while or for some uses.
class IAllocatedItemsModel {
 public:
  virtual ~IAllocatedItemsModel() = default;

  Event<> OnItemsUpdated;

  // Fetches them anew.
  virtual std::shared_ptr<IPromise<>> UpdateAllocatedItems() = 0;
};

}  // namespace qs::rewards
