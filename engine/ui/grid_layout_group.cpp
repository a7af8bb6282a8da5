/*
 * Computes how many equal cells fit or are demanded, reports the resulting size and places the
 * children. CalculateLayoutInput and ArrangeChildren each work on one axis per call. In Flexible
 * mode the vertical input depends on the current width, so the width has to be set before the
 * vertical call. The horizontal arrangement therefore settles just the cell widths, and the
 * vertical one computes the final positions on both axes.
 */
#include "engine/ui/grid_layout_group.h"

#include <algorithm>
#include <cmath>

namespace qs {

template class KnownComponent<GridLayoutGroup>;

namespace {

float OnAxis(Vector2 vector, Axis axis) { return axis == Axis::Horizontal ? vector.X : vector.Y; }
// Rounds up for positive numbers: 7 children in lines of 3 give (7 + 2) / 3 = 3 lines.
int DivideUp(int value, int by) { return (value + by - 1) / by; }

}  // namespace

float GridLayoutGroup::Length(Axis axis, int cells) const {
  // Gaps lie only between cells, so one is taken off: 3 cells of 100 with a spacing of 10 take 3 *
  // 110 - 10 = 320.
  return static_cast<float>(cells) * (OnAxis(CellSize, axis) + OnAxis(Spacing, axis)) - OnAxis(Spacing, axis);
}

// Allows for rounding errors: a width that was computed from N cells must fit N cells.
int GridLayoutGroup::CountFitting(Axis axis) const {
  const float step = OnAxis(CellSize, axis) + OnAxis(Spacing, axis);
  // Without a positive step there is no limit to what fits, and the division below would fail;
  // callers cap the number by their child count or divide by it.
  if (step <= 0) return 1'000'000;
  const float inner = SizeOf(Owner(), axis) - PaddingOf(axis);
  // One spacing is added because the last cell has no gap after it: 320 inside gives 330.001 /
  // 110, which is 3 cells. At least one cell is reported even if none fits, so DivideUp never
  // divides by zero.
  return static_cast<int>(std::clamp((inner + OnAxis(Spacing, axis) + 0.001f) / step, 1.0f, 1e6f));
}

void GridLayoutGroup::CalculateLayoutInput(Axis axis) {
  const int count = static_cast<int>(ArrangedChildren().size());
  const int fixed = std::max(1, *FixedCount);
  int least = 1;
  int best = 1;
  if (Fixed == Constraint::FixedColumnCount) {
    least = best = axis == Axis::Horizontal ? fixed : DivideUp(count, fixed);
  } else if (Fixed == Constraint::FixedRowCount) {
    least = best = axis == Axis::Horizontal ? DivideUp(count, fixed) : fixed;
  } else if (axis == Axis::Horizontal) {
    // Prefers a roughly square grid: 10 children ask for 4 columns, while the minimum stays at
    // one.
    best = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
  } else {
    least = best = DivideUp(count, CountFitting(Axis::Horizontal));
  }
  SetNeeds(axis, {PaddingOf(axis) + Length(axis, least), PaddingOf(axis) + Length(axis, best), -1});
}

GridLayoutGroup::Cells GridLayoutGroup::CountCells(int children) const {
  const int fixed = std::max(1, *FixedCount);
  if (Fixed == Constraint::FixedColumnCount) return {fixed, DivideUp(children, fixed)};
  if (Fixed == Constraint::FixedRowCount) return {DivideUp(children, fixed), fixed};
  return {CountFitting(Axis::Horizontal), CountFitting(Axis::Vertical)};
}

// Positions depend on both sizes, so children are placed only once the height is known.
void GridLayoutGroup::ArrangeChildren(Axis axis) {
  const auto children = ArrangedChildren();
  if (axis == Axis::Horizontal) {
    for (GameObject* child : children) Place(*child, Axis::Horizontal, PaddingBefore(Axis::Horizontal), CellSize->X);
    return;
  }
  const int count = static_cast<int>(children.size());
  // The clamp below needs an upper bound of at least 1.
  if (count == 0) return;
  const Cells cells = CountCells(count);
  const bool byRows = StartAxis == Axis::Horizontal;
  const int perLine = std::clamp(byRows ? cells.Columns : cells.Rows, 1, count);
  // Counted from the children and not from the cells that would fit, so that StartOf aligns the
  // part of the grid in use.
  const int lines = DivideUp(count, perLine);
  const int columns = byRows ? perLine : lines;
  const int rows = byRows ? lines : perLine;
  const float left = StartOf(Axis::Horizontal, Length(Axis::Horizontal, columns));
  const float top = StartOf(Axis::Vertical, Length(Axis::Vertical, rows));
  const bool fromRight = StartCorner == Corner::UpperRight || StartCorner == Corner::LowerRight;
  const bool fromBottom = StartCorner == Corner::LowerLeft || StartCorner == Corner::LowerRight;

  // With 5 children in rows of 3, child 3 gets column 0 of row 1; starting from the right mirrors
  // it to column 2.
  for (int i = 0; i < count; ++i) {
    int column = byRows ? i % perLine : i / perLine;
    int row = byRows ? i / perLine : i % perLine;
    if (fromRight) column = columns - 1 - column;
    if (fromBottom) row = rows - 1 - row;
    GameObject& child = *children[static_cast<std::size_t>(i)];
    Place(child, Axis::Horizontal, left + static_cast<float>(column) * (CellSize->X + Spacing->X), CellSize->X);
    Place(child, Axis::Vertical, top + static_cast<float>(row) * (CellSize->Y + Spacing->Y), CellSize->Y);
  }
}

}  // namespace qs
