/*
 * Both operations are awaited through this abstract interface; they take an optional cancellation
 * token and report completion without a value.
 */
#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::bonuses {

// The plain timed bonus.
class ITimedBonusModel {
 public:
  virtual ~ITimedBonusModel() = default;
  virtual Task<> RefreshBonus(CancellationToken cancellation = {}) = 0;
  virtual Task<> CollectBonus(CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::bonuses
