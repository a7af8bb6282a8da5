#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"

namespace qs::rewards {

// The player's items that multiply earned Zarnel points.
class IZarnelBoostsModel {
 public:
  virtual ~IZarnelBoostsModel() = default;

  Event<> OnBoostsUpdated;  // also raised every frame while a timed boost is active

  virtual const std::vector<std::shared_ptr<api::shared::IAllocatedItem>>& ZarnelBoosts() const = 0;
};

}  // namespace qs::rewards
