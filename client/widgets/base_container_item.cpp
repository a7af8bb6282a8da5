/*
 * Instantiates KnownComponent explicitly for BaseContainerItem, so its members are compiled here.
 */
#include "client/widgets/base_container_item.h"

template class qs::KnownComponent<qs::widgets::BaseContainerItem>;
