#pragma once

#include <memory>
#include <vector>

#include "client/gui/effects/line_element.h"

namespace qs {
class IRandom;
}

namespace qs::effects {

class ZarnelBranchConfiguration;

// Makes a straight line jagged by displacing its midpoint, then the midpoints of the halves, and so on.
class ZarnelBranchGenerator {
 public:
  void ApplyConfiguration(std::shared_ptr<const ZarnelBranchConfiguration> configuration) {
    _configuration = std::move(configuration);
  }

  // Fills an empty list. A short or thick line is subdivided fewer times than the maximum, but always at least once.
  void Generate(std::vector<LineElement>& elements, Vector2 start, Vector2 end, float thickness,
                int maximumSubdivisions, IRandom& random) const;

 private:
  Vector2 DisplacedMidpoint(Vector2 a, Vector2 b, IRandom& random) const;

  std::shared_ptr<const ZarnelBranchConfiguration> _configuration;
};

}  // namespace qs::effects
