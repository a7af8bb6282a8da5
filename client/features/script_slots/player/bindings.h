#pragma once

namespace qs {
class Container;
}

namespace qs::script_slots {

// Binds PellacorPlayerFactory, and the validators of what the player types into a game.
void BindPellacorPlayer(Container& container);

}  // namespace qs::script_slots
