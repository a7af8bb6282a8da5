#pragma once

#include <memory>
#include <string>

#include "api/bonuses/forward.h"

namespace qs::zarnel {

// The wheel bonuses that the backend offers to the player.
class IZarnelWheelBonusModel {
 public:
  virtual ~IZarnelWheelBonusModel() = default;
  // The first bonus of that subtype, or null.
  virtual std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string& subtype) const = 0;
  // The bonus that the allocated item unlocks, or null.
  virtual std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonusByAllocatedItem(
      const std::string& allocatedItemId) const = 0;
};

}  // namespace qs::zarnel
