#pragma once

#include <cstdint>

#include "base/event.h"
#include "base/object.h"

namespace qs::crash {

// Tells the rest of the client what the player has won in the crash game.
class CrashGameEventProvider final : public Object {
 public:
  Event<std::int64_t> PlayerWin;
};

}  // namespace qs::crash
