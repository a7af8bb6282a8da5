/*
 * Makes its own object the input system's selection, so later deselection reaches it.
 */
#include "client/gui/widgets/deselect_handler.h"

#include "engine/input/input_system.h"

namespace qs::widgets {

void DeselectHandler::SetAsSelectedSceneObject() { Engine::Current().Get<InputSystem>().Select(&Owner()); }

}  // namespace qs::widgets
