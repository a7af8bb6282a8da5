#pragma once

#include "client/core/wiring/model.h"

namespace qs::starscapes {

// Tells the top bar's orbs that the popup has paid out a completed constellation.
class StarscapesCompleteConstellationModel final : public Model {
 public:
  Event<> CompleteConstellationRewardsClaimed;
};

}  // namespace qs::starscapes
