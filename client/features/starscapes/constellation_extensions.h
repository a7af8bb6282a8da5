#pragma once

#include "client/features/starscapes/constellation.h"

namespace qs::starscapes {

struct ConstellationExtensions {
  // Returns the fraction of the constellation's planets that are complete; 0 if it has no planets.
  static float GetProgress(const IConstellation& constellation) {
    float completed = 0;
    float total = 0;
    for (const auto& star : constellation.Stars()) {
      completed += static_cast<float>(star->CompletedPlanets());
      total += static_cast<float>(star->TotalPlanets());
    }
    return total == 0 ? 0 : completed / total;
  }

  // Returns the first incomplete star, or null.
  static std::shared_ptr<IStar> GetCurrentStar(const IConstellation& constellation) {
    return constellation.Stars().First([](const auto& star) { return star->Status() == StarStatus::Incomplete; });
  }
};

}  // namespace qs::starscapes
