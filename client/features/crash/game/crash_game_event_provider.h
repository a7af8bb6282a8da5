#pragma once

#include <cstdint>

#include "base/event.h"
#include "base/object.h"

namespace qs::crash {

// Tells the rest of the client what happens in the crash game.
class CrashGameEventProvider final : public Object {
 public:
  Event<std::int64_t> PlayerWin;
  Event<> CountdownStarted;  // for the next round
};

}  // namespace qs::crash
