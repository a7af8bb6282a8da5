#pragma once

#include <utility>
#include <vector>

namespace qs::daily_spin {

// The odds of the supreme wheel.
struct SupremeSpinTutorialConfiguration {
  bool IsTutorialSeen = false;
  // Each multiplier with the sum of its segments' probabilities; the largest multiplier first.
  std::vector<std::pair<int, double>> MultiplierProbabilities;
};

}  // namespace qs::daily_spin
