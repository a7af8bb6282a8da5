/*
 * Converts between a point's stored offset and its position, both measured against a place in a
 * rectangle. UpdatePosition derives the position from the offset and carries the handles along;
 * ForceUpdateAnchor does the reverse. Both need the rectangle, and the camera if there is one, to
 * be set beforehand.
 */
#include "client/gui/effects/graphics/curve_path_point.h"

namespace qs::effects {

CurvePathPoint CurvePathPoint::AtOffset(Camera* camera, RectTransform& anchor, Vector2 offset) {
  CurvePathPoint point;
  point.UpdateCameraReference(camera);
  point.InitialiseAnchor(anchor);
  point.OffsetFromAnchor = offset;
  // The handles have not been placed yet, so this shift by the whole position puts them on the
  // point.
  point.UpdatePosition();
  return point;
}

// Leaves the handles unplaced; the caller has to set both.
CurvePathPoint CurvePathPoint::AtPosition(Camera* camera, Vector2 position, RectTransform& anchor) {
  CurvePathPoint point;
  point.UpdateCameraReference(camera);
  point.InitialiseAnchor(anchor);
  point.AbsolutePosition = position;
  point.ForceUpdateAnchor();
  return point;
}

void CurvePathPoint::SetDefaultLeftControlPoint() {
  LeftControlPoint = *AbsolutePosition - Vector2{kDefaultControlPointDistance, 0};
}

void CurvePathPoint::SetDefaultRightControlPoint() {
  RightControlPoint = *AbsolutePosition + Vector2{kDefaultControlPointDistance, 0};
}

void CurvePathPoint::InitialiseAnchor(RectTransform& anchor) {
  AnchorTransform = &anchor;
  AnchorPivotPoint = {0.5f, 0.5f};
  _lastAnchorTransform = &anchor;
}

Vector2 CurvePathPoint::AnchorTransformPosition() const {
  constexpr Vector2 kCentre{0.5f, 0.5f};
  constexpr Vector2 kPivotCorrection{1.985f, 1.985f};  // in pixels; the offsets in templates include it
  const RectTransform& anchor = *AnchorTransform;
  // The rectangle's position is that of its pivot, so the last term leads back to the centre and
  // the middle one on to the pinned place. For a size of 100 and a pivot of 0, a pin at the centre
  // lies 103.97 / 2 = 51.985 from the pivot; with a centred pivot the correction vanishes.
  const Vector2 screen = WorldToScreen(_camera.Get(), anchor.Position()) +
                         anchor.Size() * (*AnchorPivotPoint - kCentre) -
                         (anchor.Size() + kPivotCorrection * 2) * (anchor.Pivot() - kCentre);
  return _camera ? _camera->ScreenToWorld(screen).Flat() : screen;
}

void CurvePathPoint::UpdatePosition() {
  const Vector2 position = AnchorTransformPosition() + *OffsetFromAnchor;
  // The shift is measured from the old position, so this must run before AbsolutePosition is
  // overwritten.
  UpdateControlPositions(position - *AbsolutePosition);
  UpdateAnchor();
  AbsolutePosition = position;
}

void CurvePathPoint::UpdateControlPositions(Vector2 offset) {
  LeftControlPoint = *LeftControlPoint + offset;
  RightControlPoint = *RightControlPoint + offset;
}

void CurvePathPoint::UpdateAnchor() {
  // A point fresh from a template adopts its rectangle without counting that as a change, which
  // would replace the stored offset.
  if (!_lastAnchorTransform) _lastAnchorTransform = AnchorTransform.Get();
  if (_lastAnchorTransform->Get() != AnchorTransform.Get()) ForceUpdateAnchor();
}

void CurvePathPoint::ForceUpdateAnchor() {
  _lastAnchorTransform = AnchorTransform.Get();
  OffsetFromAnchor = *AbsolutePosition - AnchorTransformPosition();
}

}  // namespace qs::effects
