#pragma once

#include <vector>

#include "client/gui/widgets/simple_container.h"

namespace qs::widgets {

// A grid whose last item fills the rest of its row. It is laid out once, on start, so add all items before that.
class RewardsContainer final : public SimpleContainer {
 public:
  float ContentHeight = 0;  // known once it is laid out
  Setting<float> VerticalSpace{"VerticalSpace", 20};
  Setting<int> ColumnCount{"_columnCount", 4};
  Setting<float> CellHeight{"_cellHeight", 340};
  Setting<float> HorizontalSpace{"_horizontalSpace", 20};

  void PutItem(const IContainerItem& item) override;
  void Clear() override { _items.clear(); }  // does not destroy the items

 private:
  void OnStart() override { RepositionContent(); }
  void RepositionContent();

  std::vector<Handle<RectTransform>> _items;
};

}  // namespace qs::widgets
