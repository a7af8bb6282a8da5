#pragma once

#include <cstdint>

#include "base/event.h"

namespace qs::slots {

// Tells a game's player whether the next spin is free.
class IFreeSpinProvider {
 public:
  virtual ~IFreeSpinProvider() = default;

  Event<> Updated;  // the free spin changed or was consumed

  // The total bet that the free spin pays for; 0 without one.
  virtual std::int64_t MinBetCovered() const = 0;
  virtual void ConsumeFreeSpin() = 0;
  virtual bool IsEligibleForFreeSpin() const = 0;
};

}  // namespace qs::slots
