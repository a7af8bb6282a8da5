#pragma once

#include "client/features/tutorials/journeys_tutorial.h"

namespace qs::wallet {

// Introduces diamonds with a gift of some.
class IDiamondsJourneysTutorial : public virtual tutorials::IJourneysTutorial {};

}  // namespace qs::wallet
