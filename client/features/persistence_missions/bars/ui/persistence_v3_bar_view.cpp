/*
 * Instantiates KnownComponent for the landscape bar view, which has no code of its own.
 */
#include "client/features/persistence_missions/bars/ui/persistence_v3_bar_view.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceV3BarView>;
