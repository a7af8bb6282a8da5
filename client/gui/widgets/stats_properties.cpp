/*
 * Instantiates KnownComponent for StatsProperties, which has no methods to define.
 */
#include "client/gui/widgets/stats_properties.h"

template class qs::KnownComponent<qs::widgets::StatsProperties>;
