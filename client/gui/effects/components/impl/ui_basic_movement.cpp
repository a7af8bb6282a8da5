/*
 * Moves a rect steadily in one direction and returns it to its starting place once it has passed a
 * limit. Play records that place, and Stop puts the rect back there.
 */
#include "client/gui/effects/components/ui_basic_movement.h"

#include <utility>

#include "base/log/log.h"

template class qs::KnownComponent<qs::effects::UIBasicMovement>;

namespace qs::effects {

void UIBasicMovement::Play() {
  // A second Play during the movement must not record a place on the way as the start.
  if (!std::exchange(_isAnimating, true)) _initialPosition = Rect().LocalPosition();
}

void UIBasicMovement::Stop() {
  if (std::exchange(_isAnimating, false)) Rect().SetLocalPosition(_initialPosition);
}

void UIBasicMovement::OnEnabled() {
  if (AnimateOnLoad) Play();
}

void UIBasicMovement::OnFixedUpdate(float) {
  if (!_isAnimating) return;
  if (Speed < 0) {
    Speed = 0;
    Log::Warn(this, "Speed should not be negative!");
  }
  const Vector3 position = Rect().LocalPosition();
  switch (*Direction) {
    case MovementType::Left:
      return Move({-1, 0}, position.X < ResetPositionAt);
    case MovementType::Right:
      return Move({1, 0}, position.X > ResetPositionAt);
    case MovementType::Up:
      return Move({0, -1}, position.Y < ResetPositionAt);
    case MovementType::Down:
      return Move({0, 1}, position.Y > ResetPositionAt);
  }
}

void UIBasicMovement::Move(Vector3 direction, bool hasPassed) {
  // Speed is the distance per fixed update, not per second. The step follows the rotation of the
  // rect, while the limit is compared with its local position.
  const Vector3 step = Rect().LocalRotation() * (direction * *Speed);
  Rect().SetLocalPosition(hasPassed ? _initialPosition : Rect().LocalPosition() + step);
}

}  // namespace qs::effects
