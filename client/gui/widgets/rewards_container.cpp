/*
 * Collects items until the start, then places them row by row and sets the container's height to
 * match.
 */
#include "client/gui/widgets/rewards_container.h"

#include <algorithm>
#include <cmath>

template class qs::KnownComponent<qs::widgets::RewardsContainer>;

namespace qs::widgets {

void RewardsContainer::PutItem(const IContainerItem& item) {
  SimpleContainer::PutItem(item);
  _items.emplace_back(&item.Transform());
}

void RewardsContainer::RepositionContent() {
  // Items destroyed since PutItem would leave holes and spoil the test for the last item.
  std::erase_if(_items, [](const auto& each) { return !each; });
  const int count = static_cast<int>(_items.size());
  const int columns = std::max(*ColumnCount, 1);
  const float width = std::floor((ContainerTransform->Size().X - HorizontalSpace * (columns - 1)) / columns);
  const float rowHeight = CellHeight + VerticalSpace;

  for (int i = 0; i < count; ++i) {
    const int column = i % columns;
    // With 4 columns, width 235 and spacing 20, a sixth item starts in column 1 and spans 3: 235 *
    // 3 + 40 = 745.
    const int spanned = i == count - 1 ? columns - column : 1;
    _items[i]->SetAnchoredPosition({(width + HorizontalSpace) * column, -rowHeight * (i / columns)});
    _items[i]->SetSize(Axis::Horizontal, width * spanned + HorizontalSpace * (spanned - 1));
  }
  // Rounds the rows up and drops the spacing below the last one.
  ContentHeight = rowHeight * ((count + columns - 1) / columns) - VerticalSpace;
  ContainerTransform->SetSize(Axis::Vertical, ContentHeight);
}

}  // namespace qs::widgets
