#pragma once

#include <optional>

#include "engine/graphics/camera.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// An anchor of a curve, with its two handles. It is pinned to a rectangle, so that the curve follows the layout. All
// positions are in world space. A null camera stands for a screen overlay.
class CurvePathPoint {
 public:
  static constexpr float kDefaultControlPointDistance = 10;

  static CurvePathPoint AtOffset(Camera* camera, RectTransform& anchor, Vector2 offset);
  static CurvePathPoint AtPosition(Camera* camera, Vector2 position, RectTransform& anchor);

  Setting<Vector2> AbsolutePosition{"AbsolutePosition"};
  Ref<RectTransform> AnchorTransform{"AnchorTransform"};
  Setting<Vector2> AnchorPivotPoint{"AnchorPivotPoint", {0.5f, 0.5f}};  // fractions of the rectangle's size
  Setting<Vector2> OffsetFromAnchor{"OffsetFromAnchor"};
  Setting<Vector2> LeftControlPoint{"LeftControlPoint"};    // the handle towards the previous anchor
  Setting<Vector2> RightControlPoint{"RightControlPoint"};  // the handle towards the next anchor

  void SetDefaultLeftControlPoint();
  void SetDefaultRightControlPoint();
  // Pins the point to the centre of a rectangle.
  void InitialiseAnchor(RectTransform& anchor);
  void SetAnchorPivotPoint(Vector2 point) { AnchorPivotPoint = point; }
  void UpdateCameraReference(Camera* camera) { _camera = camera; }

  // The place in the rectangle that the point is pinned to.
  Vector2 AnchorTransformPosition() const;
  // Moves the point and its handles after its rectangle.
  void UpdatePosition();
  void UpdateControlPositions(Vector2 offset);
  // If the point was pinned to another rectangle, changes the offset so that the point keeps its place.
  void UpdateAnchor();
  void ForceUpdateAnchor();

 private:
  std::optional<Handle<RectTransform>> _lastAnchorTransform;  // empty until a point from a template is first updated
  Handle<Camera> _camera;
};

}  // namespace qs::effects
