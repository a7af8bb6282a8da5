#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

namespace qs::detail {

// Removes the finished items from a list and returns them. An item's destructor may access the list, so the items are
// destroyed with the result, when the list is consistent again.
template <class T, class IsOver>
std::vector<T> TakeOut(std::vector<T>& list, IsOver isOver) {
  const auto firstOver = std::stable_partition(list.begin(), list.end(), [&](const T& each) { return !isOver(each); });
  std::vector<T> over(std::move_iterator(firstOver), std::move_iterator(list.end()));
  list.erase(firstOver, list.end());
  return over;
}

}  // namespace qs::detail
