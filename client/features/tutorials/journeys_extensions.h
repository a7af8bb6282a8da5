#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "api/journeys/forward.h"
#include "api/shared/forward.h"

namespace qs::tutorials {

struct JourneysExtensions {
  // What the player gets for the step that the journey is on. Nullopt without a journey.
  static std::optional<std::vector<std::shared_ptr<api::shared::IReward>>> GetCurrentStepRewards(
      const std::shared_ptr<api::journeys::IJourney>& journey);
};

}  // namespace qs::tutorials
