/*
 * Moves its object to the first place among its siblings once the current frame has ended.
 */
#include "client/gui/effects/components/input_blocker.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::effects::InputBlocker>;

namespace qs::effects {

Routine InputBlocker::MoveBehindSiblings() {
  co_yield Wait::EndOfFrame();
  Owner().SetSiblingIndex(0);
}

}  // namespace qs::effects
