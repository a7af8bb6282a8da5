/*
 * Turns a layer's name into its place in the drawing order, the index of its first entry in Names.
 */
#include "engine/graphics/sorting.h"

#include <algorithm>

namespace qs {

int SortingLayers::PlaceOf(std::string_view name) const {
  const auto found = std::find(Names.begin(), Names.end(), name);
  return found == Names.end() ? 0 : static_cast<int>(found - Names.begin());
}

}  // namespace qs
