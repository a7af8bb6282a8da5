/*
 * Turns a primary press into an empty-space click unless the flag, which each late update clears,
 * marks it as inside.
 */
#include "client/features/lobby/tiles/expanded_tile_background_click_receiver.h"

#include <utility>

#include "engine/input/input_system.h"

namespace qs::lobby {

void ExpandedTileBackgroundClickReceiver::OnLateUpdate() {
  const bool isPressedInside = std::exchange(_clickedThisFrame, false);
  if (!isPressedInside && Engine::Current().Get<InputSystem>().PrimaryPressed()) ClickOnTheEmptySpace();
}

}  // namespace qs::lobby
