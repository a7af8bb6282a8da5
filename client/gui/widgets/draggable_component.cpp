/*
 * Instantiates KnownComponent for the drag reporter, whose handlers are all inline.
 */
#include "client/gui/widgets/draggable_component.h"

template class qs::KnownComponent<qs::widgets::DraggableComponent>;
