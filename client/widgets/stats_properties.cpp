/*
 * Instantiates KnownComponent explicitly for StatsProperties, so its members are compiled here.
 */
#include "client/widgets/stats_properties.h"

template class qs::KnownComponent<qs::widgets::StatsProperties>;
