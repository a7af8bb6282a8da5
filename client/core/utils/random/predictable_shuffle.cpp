/*
 * Derives a repeatable order from a text: its hash seeds a generator that drives a Fisher-Yates
 * shuffle.
 */
#include "client/core/utils/random/predictable_shuffle.h"

#include <algorithm>
#include <numeric>
#include <string>
#include <utility>

#include "base/random_number_generator.h"
#include "engine/device/hashes.h"

namespace qs::utils {

std::int32_t ToSHA256HashAsInt(std::string_view text) {
  const std::string digest = Sha256(text);
  std::uint32_t number = 0;
  // Reads the first four bytes with the lowest first, on any processor: 1, 2, 0, 0 gives 513.
  for (int i = 3; i >= 0; --i) number = number << 8 | static_cast<unsigned char>(digest[i]);
  return static_cast<std::int32_t>(number);
}

std::vector<int> PredictableShuffledSequenceGenerator::GetShuffledSequence(int count, std::string_view seed) {
  std::vector<int> sequence(std::max(count, 0));
  std::iota(sequence.begin(), sequence.end(), 0);
  SeededNumbers random(ToSHA256HashAsInt(seed));
  for (int left = count; left > 1; --left) {
    // The drawn index must be below left, since later places are already final.
    std::swap(sequence[RandomNumberGenerator::RandomNumber(random, 0, left)], sequence[left - 1]);
  }
  return sequence;
}

}  // namespace qs::utils
