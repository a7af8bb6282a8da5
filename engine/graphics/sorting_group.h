#pragma once

#include "engine/graphics/sorting.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

// Sorts its descendants among themselves; the rest of the world sorts them as one item.
class SortingGroup : public Component {
 public:
  Setting<std::string> SortingLayer{"SortingLayer", "Default"};
  Setting<int> SortingOrder{"SortingOrder"};
  Sorting GetSorting() const { return {*SortingLayer, *SortingOrder}; }
};

}  // namespace qs
