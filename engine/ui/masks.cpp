/*
 * Instantiates KnownComponent for the two mask components, Mask and RectMask.
 */
#include "engine/ui/masks.h"

namespace qs {

template class KnownComponent<Mask>;
template class KnownComponent<RectMask>;

}  // namespace qs
