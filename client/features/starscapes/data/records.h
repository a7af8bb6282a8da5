#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace qs::starscapes {

// Returns null if there is no record with this id.
template <class T>
std::shared_ptr<T> FindById(const std::vector<std::shared_ptr<T>>& records, int id) {
  const auto found = std::ranges::find_if(records, [&](const auto& each) { return each->Id() == id; });
  return found == records.end() ? nullptr : *found;
}

}  // namespace qs::starscapes
