/*
 * Decides whether a touch on a part would reach a handler, by trying points of the part against
 * the hit test. Find first rules out inactive parts and disabled input, then returns the first
 * point where the right object answers. If no point works, it derives the reason from what it met
 * on the way. It needs a current engine with an InputSystem.
 */
#include "engine/testing/reach.h"

#include <vector>

#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/input/input_system.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/scene.h"
#include "engine/testing/part.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/hit_test.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"

namespace qs {
namespace {

using FindAnswering = GameObject* (*)(GameObject*);

GameObject* WhoIsTapped(GameObject* hit) {
  // A pointer-down handler counts only where no click handler is found.
  GameObject* clicked = FindHandler<IPointerClickHandler>(hit);
  return clicked ? clicked : FindHandler<IPointerDownHandler>(hit);
}

// The centre first, then points all over the rectangle, since the part may be partly covered.
std::vector<Vector2> PointsOf(const GameObject& part) {
  constexpr float kShares[] = {0.5f, 0.1f, 0.9f, 0.3f, 0.7f};
  const Camera* camera = CameraOf(part);
  const Rectangle area = part.Rect().LocalRectangle();
  std::vector<Vector2> points;
  for (const float x : kShares) {
    for (const float y : kShares) {
      // For an area of 100 by 40 from (-50, -20), the first local points are (0, 0) and (0, -16).
      const Vector2 point = WorldToScreen(camera, part.Rect().ToWorld(area.Min() + area.Size() * Vector2{x, y}));
      // What a camera does not see is out of reach. An overlay has no such limit: skeletons reach past the screen.
      if (!camera || Rectangle{0, 0, camera->PixelSize().X, camera->PixelSize().Y}.Contains(point)) {
        points.push_back(point);
      }
    }
  }
  return points;
}

std::string WhyInactive(const GameObject& part) {
  for (const GameObject* each = &part; each; each = each->Parent()) {
    if (!each->IsActive())
      return each == &part ? "it is not active" : "it is not active, since " + PathOf(*each) + " is not";
  }
  return part.IsActiveInHierarchy() ? "" : "it is not in the scene";
}

std::string WhyUnusable(const GameObject& answering) {
  const auto* control = answering.Get<Selectable>();
  if (!control || control->IsInteractable()) return "";
  if (!control->Interactable) return "it is not interactable";
  return "it is not interactable, since a group above it is not";
}

Reach Find(GameObject& part, FindAnswering findAnswering, const char* gesture) {
  const auto unreached = [](std::string reason) { return Reach{{}, std::move(reason)}; };
  if (auto reason = WhyInactive(part); !reason.empty()) return unreached(std::move(reason));
  if (!Engine::Current().Get<InputSystem>().IsEnabled()) return unreached("all input is switched off");
  const GameObject* wanted = findAnswering(&part);  // if null, a descendant may handle the gesture

  // The points and the hit test both rest on the layout, so pending changes go first.
  ForceUpdateCanvases();
  const GameObject* cover = nullptr;
  for (const Vector2 point : PointsOf(part)) {
    GameObject* hit = FindUnderPointer(Engine::Current().GetScene(), point).Object;
    const GameObject* answering = hit && hit->IsBelow(part) ? findAnswering(hit) : nullptr;
    // A label in a button is reached if the button answers. A child with its own handler takes the
    // gesture from the wanted object, so that point does not count. Where the part has no handler,
    // one below it will do.
    if (answering && (wanted ? answering == wanted : answering->IsBelow(part))) {
      // A control that refuses input ends the search too, with its reason next to the point.
      return {point, WhyUnusable(*answering)};
    }
    if (!cover) cover = hit;
  }
  // A disabled control is reported before any cover, since uncovering it would not help.
  if (wanted && !WhyUnusable(*wanted).empty()) return unreached(WhyUnusable(*wanted));
  if (cover && !cover->IsBelow(part)) return unreached("it is covered by " + PathOf(*cover));
  if (!wanted) return unreached(std::string("nothing there answers to a ") + gesture);
  return unreached("nothing of it catches touches");
}

}  // namespace

Reach Reach::ForTap(GameObject& part) { return Find(part, WhoIsTapped, "tap"); }
Reach Reach::ForDrag(GameObject& part) { return Find(part, FindHandler<IDragHandler>, "drag"); }

}  // namespace qs
