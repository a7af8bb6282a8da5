#pragma once

#include <utility>

namespace qs {

// A source of random numbers, replaceable in tests. Main thread only.
class IRandom {
 public:
  virtual ~IRandom() = default;

  // Returns a value in [from, below), or `from` if that range is empty.
  virtual int Integer(int from, int below) = 0;
  // In [from, to], both ends included.
  virtual float Real(float from, float to) = 0;

  template <class List>
  void Shuffle(List& items) {
    for (int last = static_cast<int>(items.size()) - 1; last > 0; --last) {
      using std::swap;
      swap(items[last], items[Integer(0, last + 1)]);
    }
  }
};

}  // namespace qs
