/*
 * Places items from left to right and starts a new row when the current one has ColumnCount items.
 * Each added item levels its row again and resizes the container, so the layout is complete after
 * every PutItem.
 */
#include "client/gui/widgets/table_container.h"

#include <algorithm>

#include "client/gui/widgets/size_fitter.h"

template class qs::KnownComponent<qs::widgets::TableContainer>;

namespace qs::widgets {

void TableContainer::OnStart() {
  Clear();
  // A copy is walked because PutItem hangs each child again, which may change the list.
  for (const auto& each : std::vector(ContainerTransform->Owner().Children())) {
    if (const auto* item = each->Get<IContainerItem>()) {
      PutItem(*item);
    } else {
      PutItem(ContainerItem(*each));
    }
  }
}

void TableContainer::Clear() {
  _currentRow.clear();
  _size = 0;
  ContainerTransform->SetSize(Axis::Vertical, 0);
}

void TableContainer::PutItem(const IContainerItem& item) {
  Hang(item, *ContainerTransform);
  RectTransform& place = item.Transform();
  if (AdjustWidth) {
    // Two columns in a width of 100 with a space of 2 become 49 wide each, and the second starts
    // at 51.
    const int spaces = (ColumnCount - 1) * XSpace;
    place.SetSize(Axis::Horizontal, (ContainerTransform->Size().X - spaces) / ColumnCount);
  }
  // Anchor and pivot are at the top left, so lower rows have a negative Y.
  place.SetAnchors({0, 1}, {0, 1});
  place.SetPivot({0, 1});
  place.SetAnchoredPosition({(place.Size().X + XSpace) * _currentRow.size(), -_size});
  _currentRow.emplace_back(&place);

  // The unfinished row counts towards the container's height, but _size moves on only when the row
  // is full.
  const float height = _size + LevelRow() + YSpace;
  if (static_cast<int>(_currentRow.size()) == ColumnCount) {
    _currentRow.clear();
    _size = height;
  }
  ContainerTransform->SetSize(Axis::Vertical, height);
}

float TableContainer::LevelRow() const {
  float height = 0;
  for (const auto& each : _currentRow) {
    // An item may have been destroyed since it was placed; its handle is then empty.
    if (each) height = std::max(height, each->Size().Y);
  }
  // This needs a second pass, since the height of the tallest item is known only after the first.
  for (const auto& each : _currentRow) {
    auto* fitter = each ? each->Owner().Get<SizeFitter>() : nullptr;
    if (!fitter) continue;
    fitter->MinSize.Edit().Y = height;
    fitter->Fit();
  }
  return height;
}

}  // namespace qs::widgets
