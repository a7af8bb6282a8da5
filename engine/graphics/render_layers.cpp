/*
 * Finds a layer's number as the index of the first entry in Names that equals the name.
 */
#include "engine/graphics/render_layers.h"

#include <algorithm>

namespace qs {

int RenderLayers::Find(std::string_view name) const {
  const auto found = std::find(Names.begin(), Names.end(), name);
  // Layers without a name hold empty strings, so an empty name would otherwise match the first of
  // them.
  return found == Names.end() || name.empty() ? -1 : static_cast<int>(found - Names.begin());
}

}  // namespace qs
