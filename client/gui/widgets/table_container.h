#pragma once

#include <vector>

#include "client/gui/widgets/base_container.h"

namespace qs::widgets {

// Lays items out in rows. Items with a SizeFitter get the height of the tallest in their row. On start, it adds the
// children that the template already has.
class TableContainer final : public BaseContainer {
 public:
  Ref<RectTransform> ContainerTransform{"ContainerTransform"};
  Setting<int> ColumnCount{"ColumnCount", 2};
  Setting<int> XSpace{"XSpace", 2};
  Setting<int> YSpace{"YSpace", 2};
  Setting<bool> AdjustWidth{"AdjustWidth"};  // makes all columns equally wide

  void PutItem(const IContainerItem& item) override;
  void Clear() override;  // begins again at the top; destroys nothing

 private:
  void OnStart() override;
  float LevelRow() const;

  std::vector<Handle<RectTransform>> _currentRow;
  float _size = 0;  // height of the completed rows
};

}  // namespace qs::widgets
