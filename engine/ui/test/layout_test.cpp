/*
 * Checks where layout groups and fitters put their children, without drawing anything. The tests
 * build a small tree of objects in the scene, set up a group or fitter on the parent, and compare
 * the result with places worked out by hand. Rows, the plain column and grids are laid out at once
 * through RebuildLayout, while the list test leaves that to the engine's Step.
 */
#include "engine/ui/layout.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/fitters.h"
#include "engine/ui/grid_layout_group.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/line_layout_group.h"

namespace qs {
namespace {

class LayoutTest : public testing::Test {
 protected:
  GameObject& Create(Vector2 size, GameObject* parent = nullptr) {
    GameObject& made = _engine->GetScene().Create("part", parent);
    made.Rect().SetSizeDelta(size);
    return made;
  }
  // With the default of -1 an element takes no share of spare room: in the first row check 60 and
  // 80 stay as they are although 120 pixels are left over.
  LayoutElement& AddElement(GameObject& parent, float min, float preferred, float flexible = -1) {
    LayoutElement& element = parent.AddChild("element").Add<LayoutElement>();
    element.MinWidth = element.MinHeight = min;
    element.PreferredWidth = element.PreferredHeight = preferred;
    element.FlexibleWidth = element.FlexibleHeight = flexible;
    return element;
  }
  // Left, top, width and height inside the parent, counted from its upper left corner.
  static std::vector<Vector4> PlacesIn(const GameObject& parent) {
    std::vector<Vector4> places;
    const Rectangle area = parent.Rect().LocalRectangle();
    for (const auto& child : parent.Children()) {
      const Rectangle own = child->Rect().LocalRectangle();
      const Vector3 at = child->Rect().LocalPosition();
      // Y grows upwards in the scene but is counted downwards here. With origins in the centres, a
      // child of 60 by 60 at (-110, 5) in a row of 300 by 100 gives -110 - 30 + 150 = 10 and 50 -
      // 5 - 30 = 15.
      places.push_back({at.X + own.X - area.X, area.YMax() - at.Y - own.YMax(), own.Width, own.Height});
    }
    return places;
  }

  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(LayoutTest, ARowSharesItsWidthAsItsElementsAsk) {
  GameObject& row = Create({300, 100});
  HorizontalLayoutGroup& group = row.Add<HorizontalLayoutGroup>();
  // The order is left, bottom, right, top: below, the first child starts at 10 and 15, and under
  // LowerRight the last one ends 20 from the right and 5 from the bottom.
  group.Padding = {10, 5, 20, 15};
  group.Spacing = 10;
  group.ExpandsChildWidth = false;
  group.ExpandsChildHeight = false;
  AddElement(row, 20, 60);
  AddElement(row, 40, 80);
  RebuildLayout(row);
  EXPECT_EQ(PlacesIn(row), (std::vector<Vector4>{{10, 15, 60, 60}, {80, 15, 80, 80}}));

  // The available width is halfway between the minimum and the preferred width.
  row.Rect().SetSizeDelta({140, 100});
  // Padding and spacing take 40 of the 140 pixels. The 100 left lie between the minimum sum of 60
  // and the preferred sum of 140, so the widths are 20 + 20 and 40 + 20.
  RebuildLayout(row);
  EXPECT_EQ(PlacesIn(row), (std::vector<Vector4>{{10, 15, 40, 60}, {60, 15, 60, 80}}));

  row.Rect().SetSizeDelta({300, 100});
  group.ChildAlignment = Alignment::LowerRight;
  RebuildLayout(row);
  EXPECT_EQ(PlacesIn(row), (std::vector<Vector4>{{130, 35, 60, 60}, {200, 15, 80, 80}}));

  row.Child(1).Get<LayoutElement>()->FlexibleWidth = 1;
  row.Child(0).Get<LayoutElement>()->FlexibleWidth = 3;
  group.IsReversed = true;
  // The 120 spare pixels are split 3 to 1, giving 60 + 90 = 150 and 80 + 30 = 110. Reversed, the
  // second child comes first, so the first one starts at 10 + 110 + 10 = 130.
  RebuildLayout(row);
  EXPECT_EQ(PlacesIn(row), (std::vector<Vector4>{{130, 35, 150, 60}, {10, 15, 110, 80}}));
}

TEST_F(LayoutTest, AColumnThatLeavesSizesAloneSpreadsItsChildren) {
  GameObject& column = Create({100, 300});
  VerticalLayoutGroup& group = column.Add<VerticalLayoutGroup>();
  group.ControlsChildWidth = group.ControlsChildHeight = false;
  group.ChildAlignment = Alignment::MiddleCenter;
  Create({20, 50}, &column);
  Create({40, 50}, &column);
  RebuildLayout(column);
  // Each child gets a slot of 300 / 2 = 150 pixels and is centred in it: (150 - 50) / 2 = 50, then
  // 150 + 50 = 200.
  EXPECT_EQ(PlacesIn(column), (std::vector<Vector4>{{40, 50, 20, 50}, {30, 200, 40, 50}}));
}

TEST_F(LayoutTest, AGridFillsItsCellsFromAnyCorner) {
  GameObject& grid = Create({350, 400});
  GridLayoutGroup& group = grid.Add<GridLayoutGroup>();
  group.Spacing = {10, 20};
  for (int i = 0; i < 4; ++i) Create({}, &grid);
  RebuildLayout(grid);
  // Three cells and two gaps take 320 of the 350 pixels and a fourth would need 430, so it wraps
  // to 100 + 20 = 120.
  EXPECT_EQ(PlacesIn(grid),
            (std::vector<Vector4>{{0, 0, 100, 100}, {110, 0, 100, 100}, {220, 0, 100, 100}, {0, 120, 100, 100}}));

  group.Fixed = GridLayoutGroup::Constraint::FixedRowCount;
  group.StartAxis = Axis::Vertical;
  group.StartCorner = GridLayoutGroup::Corner::LowerRight;
  // Two rows come out. Filling starts in the lower right cell, goes up, then moves one column
  // left.
  RebuildLayout(grid);
  EXPECT_EQ(PlacesIn(grid),
            (std::vector<Vector4>{{110, 120, 100, 100}, {110, 0, 100, 100}, {0, 120, 100, 100}, {0, 0, 100, 100}}));
}

TEST_F(LayoutTest, ListsGrowWithTheirContentAtTheEndOfTheFrame) {
  GameObject& list = Create({200, 0});
  list.Add<VerticalLayoutGroup>().Spacing = 10;
  list.Add<ContentSizeFitter>().Vertical = ContentSizeFitter::Fit::PreferredSize;
  GameObject& inner = list.AddChild("inner");
  inner.Add<VerticalLayoutGroup>();
  AddElement(inner, 0, 50);
  LayoutElement& last = AddElement(list, 0, 30);
  // Nothing is laid out until the frame is stepped. Then the height is 50 + 10 + 30 = 90.
  EXPECT_EQ(list.Rect().Size().Y, 0);
  _engine->Step(0.1f);
  EXPECT_EQ(list.Rect().Size().Y, 90);

  AddElement(inner, 0, 20);
  last.PreferredHeight = 40;
  _engine->Step(0.1f);
  EXPECT_EQ(list.Rect().Size().Y, 120);
  EXPECT_EQ(PlacesIn(list), (std::vector<Vector4>{{0, 0, 200, 70}, {0, 80, 200, 40}}));

  // An inactive child takes its spacing with it, so 70 remains and not 80.
  last.Owner().SetActive(false);
  _engine->Step(0.1f);
  EXPECT_EQ(list.Rect().Size().Y, 70);

  last.Owner().SetActive(true);
  last.IgnoreLayout = true;
  inner.Child(0).Get<LayoutElement>()->PreferredHeight = 10;
  _engine->Step(0.1f);
  EXPECT_EQ(list.Rect().Size().Y, 30);
}

TEST_F(LayoutTest, PicturesKeepTheirRatio) {
  GameObject& frame = Create({200, 100});
  AspectRatioFitter& fitter = frame.AddChild("picture").Add<AspectRatioFitter>();
  fitter.AspectRatio = 1.5f;
  fitter.AspectMode = AspectRatioFitter::Mode::FitInParent;
  EXPECT_EQ(fitter.Rect().Size(), Vector2(150, 100));
  fitter.AspectMode = AspectRatioFitter::Mode::EnvelopeParent;
  EXPECT_NEAR(fitter.Rect().Size().Y, 133.333f, 0.001f);
  // The fitter follows its parent without a Step: 300 / 1.5 = 200.
  frame.Rect().SetSizeDelta({300, 100});
  EXPECT_EQ(fitter.Rect().Size(), Vector2(300, 200));
}

}  // namespace
}  // namespace qs
