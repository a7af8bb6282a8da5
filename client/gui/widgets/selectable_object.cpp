/*
 * Makes the component's own object the selection of the current engine's input system.
 */
#include "client/gui/widgets/selectable_object.h"

#include "engine/input/input_system.h"

template class qs::KnownComponent<qs::widgets::SelectableObject>;

namespace qs::widgets {

void SelectableObject::SetAsSelected() { Engine::Current().Get<InputSystem>().Select(&Owner()); }

}  // namespace qs::widgets
