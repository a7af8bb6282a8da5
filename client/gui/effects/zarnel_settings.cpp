/*
 * Picks a random start seed and derives the later seeds from it.
 */
#include "client/gui/effects/zarnel_settings.h"

#include <cmath>
#include <limits>

#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::effects {

std::int32_t DrawStartSeed() {
  using Limits = std::numeric_limits<std::int32_t>;
  return Platform::Get<IRandom>().Integer(Limits::min(), Limits::max());
}

std::int32_t OffsetSeed(std::int32_t start, float offset) {
  if (!std::isfinite(offset)) return start;
  // Added in 64 bits: 2147483647 plus 1 gives 2147483648, which the cast wraps to -2147483648.
  // Fractions of the offset are dropped.
  return static_cast<std::int32_t>(start + static_cast<std::int64_t>(std::fmod(offset, 0x1p32f)));
}

}  // namespace qs::effects
