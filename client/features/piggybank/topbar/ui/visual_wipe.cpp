/*
 * Explicitly instantiates KnownComponent for VisualWipe, whose members are defined in its header.
 */
#include "client/features/piggybank/topbar/ui/visual_wipe.h"

template class qs::KnownComponent<qs::piggybank::VisualWipe>;
