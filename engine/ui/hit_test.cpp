/*
 * Finds the graphic under a screen point by walking the whole active hierarchy once. Visit carries
 * the canvas state down the tree, Enter updates it at a canvas, and Try compares a graphic's
 * canvas place with the best hit so far. Because the walk goes parent first and siblings in order,
 * later graphics win within one canvas. Inactive objects, canvases that are not live and masks
 * that miss the point cut off their subtrees.
 */
#include "engine/ui/hit_test.h"

#include <algorithm>
#include <limits>
#include <tuple>
#include <typeinfo>
#include <unordered_map>

#include "engine/engine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/graphic.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"

namespace qs {
namespace {

// The sort key that decides which canvas is on top: overlays cover camera canvases; then sorting, distance and
// hierarchy decide, in that order.
using Place = std::tuple<int, int, int, float, int>;

// What a canvas passes on to the objects below it. Visit takes it by value, so a nested canvas
// affects its own subtree but not its siblings.
struct Above {
  const Canvas* Root = nullptr;
  Camera* SeenBy = nullptr;
  Place On;
  bool CatchesTouches = false;
};

// Bits, so that the roles of an object's components can be combined with a bitwise or.
enum Role { kIsCanvas = 1, kIsGraphic = 2, kIsMask = 4 };

// Kept for each class, because the casts would take most of a search's time.
int RolesOf(const Component& component) {
  static std::unordered_map<const std::type_info*, int> known;
  // typeid yields the dynamic class here, so the casts run once per class and the answer serves
  // its other instances.
  const auto [found, isNew] = known.try_emplace(&typeid(component), 0);
  if (isNew) {
    found->second = (dynamic_cast<const Canvas*>(&component) ? kIsCanvas : 0) |
                    (dynamic_cast<const Graphic*>(&component) ? kIsGraphic : 0) |
                    (dynamic_cast<const IMask*>(&component) ? kIsMask : 0);
  }
  return found->second;
}

class HitSearch {
 public:
  // The entire search runs in the constructor; Found just reads the result.
  HitSearch(const Scene& scene, Vector2 point) : _point(point) {
    for (const auto& root : scene.Roots()) Visit(*root, {});
  }
  Pointer::Target Found() const { return _found; }

 private:
  void Visit(const GameObject& object, Above above) {
    if (!object.IsActive()) return;
    int roles = 0;
    for (const auto& each : object.Components()) roles |= RolesOf(*each);
    if (const auto* canvas = roles & kIsCanvas ? object.Get<Canvas>() : nullptr) {
      if (!canvas->IsLive()) return;
      Enter(*canvas, above);
    }
    if (above.Root) {
      if (above.CatchesTouches && roles & kIsGraphic) {
        for (Graphic* each : object.GetAll<Graphic>()) {
          if (each->IsLive()) Try(*each, above);
        }
      }
      // Checked after the object's own graphics, so a mask limits only its descendants.
      const auto* mask = roles & kIsMask ? object.Get<IMask>() : nullptr;
      if (mask && dynamic_cast<const Component*>(mask)->IsLive() && !IsInside(object.Rect(), _point, above.SeenBy))
        return;
    }
    for (const auto& child : object.Children()) Visit(*child, above);
  }

  void Enter(const Canvas& canvas, Above& above) {
    const auto* receiver = canvas.Owner().Get<GraphicRaycaster>();
    // Set before the early return below: a nested canvas without a live GraphicRaycaster turns off
    // touches for its subtree even if it keeps the sorting of its parent.
    above.CatchesTouches = receiver && receiver->IsLive();
    const bool isRoot = !above.Root;
    if (!isRoot && !canvas.OverridesSorting()) return;
    // Without a camera this maximum remains, which puts an overlay above canvases seen by a
    // camera.
    int pass = std::numeric_limits<int>::max();
    float distance = 0;
    if (isRoot) {
      above.Root = &canvas;
      above.SeenBy = canvas.WorldCamera();
    }
    if (above.SeenBy) {
      const auto cameras = Engine::Current().Get<Cameras>().InOrder();
      // Later cameras get a higher number and so cover earlier ones.
      pass = static_cast<int>(std::find(cameras.begin(), cameras.end(), above.SeenBy) - cameras.begin());
      distance = above.SeenBy->WorldToScreen(canvas.Rect().Position()).Z;
    }
    const Sorting sorting = canvas.GetSorting();
    const int layer = Engine::Current().Get<SortingLayers>().PlaceOf(sorting.Layer);
    // Greater means nearer the top. Distances are negated so that 5 beats 8, and the running
    // number lets the later canvas win a tie.
    above.On = {pass, layer, sorting.Order, -distance, ++_canvases};
  }

  void Try(Graphic& graphic, const Above& above) {
    // An equal place does not return, so a later graphic of the same canvas replaces an earlier
    // one. _best has no meaning until something is found.
    if (!graphic.CatchesTouches || (_found.Object && above.On < _best)) return;
    if (!IsInside(graphic.Rect(), _point, above.SeenBy) || !graphic.IsHit(_point)) return;
    // A graphic refused by its group is not recorded, so it does not block the ones beneath it.
    if (!CanvasGroup::AllowsTouchesOn(graphic.Owner())) return;
    _best = above.On;
    _found = {&graphic.Owner(), above.SeenBy};
  }

  Vector2 _point;
  int _canvases = 0;
  Place _best;
  Pointer::Target _found;
};

}  // namespace

bool IsInside(const RectTransform& rect, Vector2 screenPoint, const Camera* camera) {
  // With a scale of zero, every screen point would map onto the rectangle's pivot.
  if (const Vector3 scale = rect.Scale(); scale.X == 0 || scale.Y == 0) return false;
  const auto local = ScreenToLocal(camera, screenPoint, rect);
  // The conversion may give no point, which counts as outside.
  return local && rect.LocalRectangle().Contains(*local);
}

Pointer::Target FindUnderPointer(const Scene& scene, Vector2 point) { return HitSearch(scene, point).Found(); }

}  // namespace qs
