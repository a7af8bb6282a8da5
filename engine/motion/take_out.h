#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

namespace qs::detail {

// Takes out of a list what is over and returns it. What such an item still holds may reach for the list when it goes,
// so it goes with the result, once the list is whole again.
template <class T, class IsOver>
std::vector<T> TakeOut(std::vector<T>& list, IsOver isOver) {
  const auto firstOver = std::stable_partition(list.begin(), list.end(), [&](const T& each) { return !isOver(each); });
  std::vector<T> over(std::move_iterator(firstOver), std::move_iterator(list.end()));
  list.erase(firstOver, list.end());
  return over;
}

}  // namespace qs::detail
