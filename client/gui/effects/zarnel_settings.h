#pragma once

#include <cstdint>

#include "engine/scene/fields.h"

namespace qs {
class Curve;
}

namespace qs::effects {

struct ZarnelSettings {
  Setting<std::int32_t> Seed{"Seed"};                   // the same seed draws the same bolt
  Setting<float> Thickness{"Thickness"};                // half the width of the trunk
  Setting<float> MinimumThickness{"MinimumThickness"};  // thinner strands are left out
};

// A bolt flickers by running through the seeds that follow a random one.
std::int32_t DrawStartSeed();
// Wraps around on overflow.
std::int32_t OffsetSeed(std::int32_t start, float offset);

}  // namespace qs::effects
