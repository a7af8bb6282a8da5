/*
 * Explicitly instantiates KnownComponent for EventTrigger, whose handlers are defined inline in
 * its header.
 */
#include "engine/ui/event_trigger.h"

namespace qs {

template class KnownComponent<EventTrigger>;

}  // namespace qs
