#pragma once

#include <memory>

#include "api/shared/forward.h"

namespace qs::slots {

// The free spin that the backend has granted, for the application's screens. Slot players use IFreeSpinProvider.
class IFreeSpinModel {
 public:
  virtual ~IFreeSpinModel() = default;

  // Null if there is none. The crash game's free game does not count.
  virtual std::shared_ptr<const api::shared::IAllocatedItem> CurrentFreeSpin() const = 0;
  // True if the current free spin is for any game, or for the open one.
  virtual bool CanApplyFreeSpin() const = 0;
};

}  // namespace qs::slots
