#pragma once

namespace qs {
class Container;
}

namespace qs::script_slots {

// Binds IPellacorPlatform, a new one for each game.
void BindPellacorBridge(Container& container);

}  // namespace qs::script_slots
