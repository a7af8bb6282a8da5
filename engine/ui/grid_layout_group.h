/*
 * Declares a layout group whose settings call Mark when they change. CalculateLayoutInput reports
 * the size the grid needs, and ArrangeChildren places the children; both derive their counts from
 * the same settings.
 */
#pragma once

#include "engine/ui/layout_group.h"

namespace qs {

// Arranges its children in cells of one size.
class GridLayoutGroup : public LayoutGroup {
 public:
  enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };
  enum class Constraint { Flexible, FixedColumnCount, FixedRowCount };

  Property<Corner> StartCorner{"StartCorner", Corner::UpperLeft, this, &GridLayoutGroup::Mark};
  // Horizontal fills row after row.
  Property<Axis> StartAxis{"StartAxis", Axis::Horizontal, this, &GridLayoutGroup::Mark};
  Property<Vector2> CellSize{"CellSize", {100, 100}, this, &GridLayoutGroup::Mark};
  Property<Vector2> Spacing{"Spacing", {}, this, &GridLayoutGroup::Mark};
  Property<Constraint> Fixed{"Fixed", Constraint::Flexible, this, &GridLayoutGroup::Mark};
  // Ignored in Flexible mode; values below 1 count as 1.
  Property<int> FixedCount{"FixedCount", 2, this, &GridLayoutGroup::Mark};

  void CalculateLayoutInput(Axis axis) override;

 protected:
  void ArrangeChildren(Axis axis) override;

 private:
  // Room for cells, which in Flexible mode can exceed the number of children.
  struct Cells {
    int Columns = 1;
    int Rows = 1;
  };
  Cells CountCells(int children) const;
  int CountFitting(Axis axis) const;
  // The extent of that many cells with the gaps between them, without padding.
  float Length(Axis axis, int cells) const;
};

}  // namespace qs
