#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"

namespace qs::rewards {

// The player's items that multiply the Zarnel points he earns.
class IZarnelBoostsModel {
 public:
  virtual ~IZarnelBoostsModel() = default;

  Event<> OnBoostsUpdated;  // also in every frame while one of them runs out

  virtual const std::vector<std::shared_ptr<api::shared::IAllocatedItem>>& ZarnelBoosts() const = 0;
};

}  // namespace qs::rewards
