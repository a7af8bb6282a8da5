#pragma once

#include <cstdint>
#include <random>

#include "engine/device/random.h"

namespace qs {

// The same seed gives the same numbers on every device.
class SeededRandom final : public IRandom {
 public:
  SeededRandom() : SeededRandom(std::random_device()()) {}
  explicit SeededRandom(std::uint32_t seed) : _engine(seed) {}

  int Integer(int from, int below) override;
  float Real(float from, float to) override;

 private:
  std::mt19937 _engine;
};

}  // namespace qs
