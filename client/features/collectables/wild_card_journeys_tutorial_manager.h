#pragma once

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::collectables {

// The journey that introduces wildcards.
class IWildCardJourneysTutorialManager : public tutorials::IJourneysTutorialManagerBase {};

}  // namespace qs::collectables
