/*
 * Moves a panel beside its target after the frame's other updates, so that it follows a target
 * that moves. Until Configure has given it a target, the panel stays where it is.
 */
#include "client/features/tutorials/journey_view/anchored_tutorial_object.h"

#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::tutorials::AnchoredTutorialObject>;

namespace qs::tutorials {

void AnchoredTutorialObject::OnLateUpdate() {
  if (_targetRectTransform) _mainContainer->SetPosition(FindPosition());
}

Vector3 AnchoredTutorialObject::FindPosition() const {
  const auto [bottomLeft, topLeft, topRight, bottomRight] = _targetRectTransform->WorldCorners();
  // Corners at x 260 and 340 give 260 + 80 / 2 = 300.
  const float middleX = topLeft.X + (topRight.X - topLeft.X) / 2;
  const float middleY = bottomLeft.Y + (topLeft.Y - bottomLeft.Y) / 2;
  const float z = Rect().Position().Z;
  switch (_boundarySide) {
    case BoundarySide::Up:
      return {middleX, topLeft.Y + _offset, z};
    case BoundarySide::Down:
      return {middleX, bottomLeft.Y - _offset, z};
    case BoundarySide::Left:
      return {topLeft.X - _offset, middleY, z};
    case BoundarySide::Right:
      return {topRight.X + _offset, middleY, z};
  }
  // Reached only if the setting holds a value outside the enum.
  return {0, 0, z};
}

}  // namespace qs::tutorials
