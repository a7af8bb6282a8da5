/*
 * Holds only the explicit instantiation of KnownComponent for the item base.
 */
#include "client/gui/widgets/base_container_item.h"

template class qs::KnownComponent<qs::widgets::BaseContainerItem>;
