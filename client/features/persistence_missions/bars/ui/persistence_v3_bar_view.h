#pragma once

#include "client/features/persistence_missions/bars/ui/milestone_bar_view.h"

namespace qs::persistence_missions {

// The bar in landscape, also for the frenzy of the cards.
class PersistenceV3BarView final : public MilestoneBarView {};

}  // namespace qs::persistence_missions
