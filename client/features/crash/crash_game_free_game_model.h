#pragma once

#include "base/event.h"

namespace qs::crash {

// The bonus that pays for one round of the crash game.
class ICrashGameFreeGameModel {
 public:
  virtual ~ICrashGameFreeGameModel() = default;

  Event<bool> FreeGameAvailabilityChanged;

  virtual bool HasFreeGame() const = 0;
};

}  // namespace qs::crash
