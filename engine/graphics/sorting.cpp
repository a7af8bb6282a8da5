#include "engine/graphics/sorting.h"

#include <algorithm>
#include <utility>

namespace qs {

int SortingLayers::PlaceOf(std::string_view name) const {
  const auto found = std::find(Names.begin(), Names.end(), name);
  return found == Names.end() ? 0 : static_cast<int>(found - Names.begin());
}

bool SortingLayers::IsBehind(const Sorting& a, const Sorting& b) const {
  return std::pair(PlaceOf(a.Layer), a.Order) < std::pair(PlaceOf(b.Layer), b.Order);
}

}  // namespace qs
