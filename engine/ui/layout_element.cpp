/*
 * Explicitly instantiates KnownComponent for LayoutElement, whose own functions are inline in its
 * header.
 */
#include "engine/ui/layout_element.h"

namespace qs {

template class KnownComponent<LayoutElement>;

}  // namespace qs
