#pragma once

#include "engine/graphics/sorting.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

// Everything below it is sorted among itself, and takes one place among the rest of the world.
class SortingGroup : public Component {
 public:
  Setting<std::string> SortingLayer{"SortingLayer", "Default"};
  Setting<int> SortingOrder{"SortingOrder"};
  Sorting GetSorting() const { return {*SortingLayer, *SortingOrder}; }
};

}  // namespace qs
