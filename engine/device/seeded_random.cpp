#include "engine/device/seeded_random.h"

#include <algorithm>
#include <limits>

namespace qs {

// The standard distributions differ between libraries, so the numbers are mapped here.

int SeededRandom::Integer(int from, int below) {
  if (below <= from) return from;
  const auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(below) - from);
  return static_cast<int>(from + static_cast<std::int64_t>(_engine() * span >> 32));
}

float SeededRandom::Real(float from, float to) {
  const double share = static_cast<double>(_engine()) / std::numeric_limits<std::uint32_t>::max();
  return static_cast<float>(from + share * (static_cast<double>(to) - from));
}

}  // namespace qs
