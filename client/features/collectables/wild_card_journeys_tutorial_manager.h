#pragma once

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::collectables {

// The journey that introduces wildcards.
class IWildCardJourneysTutorialManager : public virtual tutorials::IJourneysTutorialManagerBase {};

}  // namespace qs::collectables
