#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace qs::utils {

// A hash of the text that is the same on every device.
std::int32_t ToSHA256HashAsInt(std::string_view text);

class PredictableShuffledSequenceGenerator {
 public:
  // The numbers from 0 to count - 1 in an order that depends on the seed alone.
  static std::vector<int> GetShuffledSequence(int count, std::string_view seed);
};

}  // namespace qs::utils
