/*
 * Moves or scales an object with a tween and returns a promise for the end of it. OnCreated puts
 * the object in its start state, from which the show animation brings it in.
 */
#include "client/gui/views/tween_view_transition.h"

#include "base/promise_bridge.h"
#include "engine/motion/rect_tweens.h"

template class qs::KnownComponent<qs::views::TweenViewTransition>;
template class qs::KnownComponent<qs::views::TweenViewScaleTransition>;

namespace qs::views {

void TweenViewTransition::OnCreated() {
  // The template's position is the shown one, so it is read before the object moves. Shown at (0,
  // 0, 0) with an offset of (0, -500, 0), the object starts at (0, -500, 0).
  _shown = Rect().LocalPosition();
  _hidden = _shown + *InitialOffset;
  Rect().SetLocalPosition(_hidden);
}

std::shared_ptr<IPromise<>> TweenViewTransition::MoveTo(Vector3 position) {
  return ToPromise(TweenLocalPosition(Rect(), position, Duration).SetEase(*Ease).ToTask());
}

// Zero on each axis, the same scale that PlayHideAnimation returns to.
void TweenViewScaleTransition::OnCreated() { Rect().SetLocalScale({}); }

std::shared_ptr<IPromise<>> TweenViewScaleTransition::ScaleTo(float scale) {
  return ToPromise(TweenScale(Rect(), scale, Duration).SetEase(*Ease).ToTask());
}

}  // namespace qs::views
