/*
 * Finds the first step whose InternalName equals the journey's CurrentStep and returns a copy of
 * its rewards. A null journey gives nullopt, while a CurrentStep that matches no step gives an
 * empty list.
 */
#include "client/features/tutorials/journeys_extensions.h"

#include <algorithm>

#include "api/journeys/records.h"

namespace qs::tutorials {

std::optional<std::vector<std::shared_ptr<api::shared::IReward>>> JourneysExtensions::GetCurrentStepRewards(
    const std::shared_ptr<api::journeys::IJourney>& journey) {
  if (!journey) return std::nullopt;
  const auto& steps = journey->Steps;
  const auto step = std::ranges::find(steps, journey->CurrentStep, [](const auto& each) { return each->InternalName; });
  return step == steps.end() ? std::vector<std::shared_ptr<api::shared::IReward>>() : (*step)->Rewards;
}

}  // namespace qs::tutorials
