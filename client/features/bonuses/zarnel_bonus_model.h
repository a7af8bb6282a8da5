#pragma once

#include <cstdint>

#include "base/collections/bindable_property.h"

namespace qs::bonuses {

enum class ZarnelBonusModelStackLimitStatus {
  LimitIsNotReached,
  LimitJustReached,
  LimitAlreadyReached,
  UserIsInformed
};

// The hold-and-spin bonuses, which stack up to a limit.
class IZarnelBonusModel {
 public:
  virtual ~IZarnelBonusModel() = default;

  virtual collections::IBindableProperty<std::int64_t>& StackCount() = 0;  // the bonuses that are ready
  virtual collections::IMutableBindableProperty<ZarnelBonusModelStackLimitStatus>& StackLimitStatus() = 0;
  // For bonuses that the backend has already granted.
  virtual void IncrementStackCount(int count) = 0;
};

}  // namespace qs::bonuses
