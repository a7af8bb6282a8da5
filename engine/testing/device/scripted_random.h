/*
 * Feeds the code under test numbers that were chosen in advance. Draws of each type empty their
 * own queue from the front, then fall through to the seeded generator.
 */
#pragma once

#include <deque>
#include <string>

#include "base/exception.h"
#include "engine/device/seeded_random.h"

namespace qs {

// Returns the numbers that the test queued, then numbers from a fixed seed.
class ScriptedRandom final : public IRandom {
 public:
  std::deque<int> Integers;
  std::deque<float> Reals;

  int Integer(int from, int below) override {
    // Integer excludes its upper bound but Next includes it, hence the - 1: for Integer(0, 6) a
    // queued 5 passes and a queued 6 throws.
    return Integers.empty() ? _chance.Integer(from, below) : Next(Integers, from, below - 1);
  }
  float Real(float from, float to) override { return Reals.empty() ? _chance.Real(from, to) : Next(Reals, from, to); }

 private:
  template <class T>
  static T Next(std::deque<T>& values, T least, T most) {
    const T value = values.front();
    // The value leaves the queue before the check, so one out of range is used up even though this
    // throws.
    values.pop_front();
    if (value >= least && value <= most) return value;
    throw ArgumentOutOfRangeException("The test lined up " + std::to_string(value) + ", but the caller draws from " +
                                      std::to_string(least) + " to " + std::to_string(most) + ".");
  }

  SeededRandom _chance{1};
};

}  // namespace qs
