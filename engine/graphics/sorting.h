#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qs {

class Engine;

// The drawing order: by layer first, then by the order within the layer.
struct Sorting {
  std::string Layer = "Default";
  int Order = 0;

  friend bool operator==(const Sorting&, const Sorting&) = default;
};

// The client's layers, from the back to the front: Engine::Current().Get<SortingLayers>().
struct SortingLayers {
  explicit SortingLayers(Engine&) {}

  std::vector<std::string> Names{"Default"};

  // An unknown name counts as the layer at the back.
  int PlaceOf(std::string_view name) const;
};

}  // namespace qs
