/*
 * Gives the parts of generated trees separate cells of a grid. Arrange works on a finished tree:
 * it places the parts relative to each other and records the row count in a GrownPlace. When an
 * instance is created, that component moves it to free rows from GrownRows, or shrinks it into a
 * GrownArea, and it frees the rows on destruction. Finishing steps also add touch surfaces and
 * switch off layout controllers and masks.
 */
#include "engine/assets/grown_place.h"

#include <algorithm>

#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/input/pointer_handlers.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"

namespace qs {

template class KnownComponent<GrownArea>;

namespace {

constexpr float kSide = 100;
constexpr int kColumns = 10;
constexpr int kRowsOnScreen = 10;
constexpr Vector2 kMiddle{0.5f, 0.5f};

// The offset from the centre of the first part to the centre of this one.
Vector2 OffsetOf(int part) {
  // Y points up, so later rows are lower: part 23 is in column 3 of row 2, at (300, -200).
  return {static_cast<float>(part % kColumns) * kSide, -static_cast<float>(part / kColumns) * kSide};
}

// The position of a row's first part, relative to the centre of the canvas.
Vector2 StartOf(int row) {
  // Row 0 starts at (-450, 450), and row 12 at (-450, -750), below the ten rows on screen.
  return Vector2{-(kColumns - 1) * kSide / 2, (kRowsOnScreen - 1) * kSide / 2} + OffsetOf(row * kColumns);
}

// Layout controllers would make the parts overlap again, and masks would hide them.
template <class T>
void SwitchOff(T& part) {
  dynamic_cast<Component&>(part).SetEnabled(false);
}
// A pointer handler needs a graphic to receive touches.
template <class Handler>
void GiveSurface(Handler& handler) {
  GameObject& object = dynamic_cast<Component&>(handler).Owner();
  // A graphic that is there already is kept and serves as the surface.
  if (!object.Get<Graphic>()) object.Add<Image>();
}
const bool kHaveSurfaces = FinishSkeleton<IPointerClickHandler>(GiveSurface<IPointerClickHandler>) &&
                           FinishSkeleton<IPointerDownHandler>(GiveSurface<IPointerDownHandler>) &&
                           FinishSkeleton<IDragHandler>(GiveSurface<IDragHandler>);

const bool kStayApart =
    FinishSkeleton<ILayoutController>(SwitchOff<ILayoutController>) && FinishSkeleton<IMask>(SwitchOff<IMask>);

// Goes on to the root instead of stopping at the first match, so the outermost canvas wins.
// Without a canvas it returns the object itself.
const GameObject& CanvasOf(const GameObject& object) {
  const GameObject* canvas = &object;
  for (const GameObject* each = &object; each; each = each->Parent()) {
    if (each->Get<ICanvas>()) canvas = each;
  }
  return *canvas;
}

// Numbers the parts depth first; `next` is shared by the whole recursion, so no cell is given
// twice. Positions are relative to the parent, hence the subtraction: below a parent in cell 2, at
// (200, 0), a child in cell 3 gets (100, 0).
void ArrangeBelow(const GameObject& parent, Vector2 offset, int& next) {
  for (const auto& child : parent.Children()) {
    const Vector2 own = OffsetOf(next++);
    child->Rect().SetAnchors(kMiddle, kMiddle);
    child->Rect().SetPivot(kMiddle);
    child->Rect().SetSizeDelta({kSide, kSide});
    child->Rect().SetAnchoredPosition(own - offset);
    ArrangeBelow(*child, own, next);
  }
}

// Scales the whole grid to the parent. An area of 500 by 200 with 2 rows has cells of 50 by 100,
// so the scale is 0.5 by 1 and the root's centre lies at (25, -50) from the top left corner. The
// root counts as a part here, so `rows` is at least 1.
void FitIntoParent(RectTransform& root, int rows) {
  const Vector2 area = root.Parent()->Size();
  const Vector2 cell{area.X / kColumns, area.Y / static_cast<float>(rows)};
  root.SetAnchors({0, 1}, {0, 1});
  root.SetAnchoredPosition({cell.X / 2, -cell.Y / 2});
  root.SetLocalScale({cell.X / kSide, cell.Y / kSide, 1});
}

}  // namespace

void GrownPlace::Arrange(GameObject& root, bool fillsParent) {
  int parts = fillsParent ? 0 : 1;
  ArrangeBelow(root, {}, parts);
  if (fillsParent) {
    root.Rect().Stretch();
  } else {
    root.Rect().SetSizeDelta({kSide, kSide});
  }
  auto& place = root.Add<GrownPlace>();
  // Rounds up: 10 parts take one row, 11 take two.
  place.Rows = (parts + kColumns - 1) / kColumns;
  place.FillsParent = fillsParent;
}

void GrownPlace::OnCreated() {
  if (!FillsParent && Owner().Parent() && Owner().Parent()->Get<GrownArea>()) return FitIntoParent(Rect(), Rows);
  const RectTransform& canvas = CanvasOf(Owner()).Rect();
  const Vector2 start = StartOf(Engine::Current().Get<GrownRows>().Take(*this, Rows));
  if (!FillsParent) return Rect().SetPosition(canvas.ToWorld(start));
  // The root is stretched over its parent, so its children move instead. Their anchored positions
  // still hold the offsets from Arrange and must be read before they are overwritten.
  for (const auto& child : Owner().Children()) {
    child->Rect().SetPosition(canvas.ToWorld(start + child->Rect().AnchoredPosition()));
  }
}

// Changes nothing for an instance in a GrownArea, which took no rows.
void GrownPlace::OnDestroyed() { Engine::Current().Get<GrownRows>().Free(*this); }

int GrownRows::Take(const GrownPlace& by, int count) {
  auto first = std::search_n(_takenBy.begin(), _takenBy.end(), count, nullptr);
  // Free rows at the end are too few, but need not be wasted. If row 0 is taken, row 1 is free and
  // two are wanted, row 1 is removed and the new run starts there.
  if (first == _takenBy.end()) {
    while (!_takenBy.empty() && !_takenBy.back()) _takenBy.pop_back();
    first = _takenBy.insert(_takenBy.end(), count, nullptr);
  }
  std::fill_n(first, count, &by);
  return static_cast<int>(first - _takenBy.begin());
}

// Rows are cleared but not removed, because the indexes of later rows determine where other
// instances stand.
void GrownRows::Free(const GrownPlace& by) { std::replace(_takenBy.begin(), _takenBy.end(), &by, {}); }

}  // namespace qs
