/*
 * Edits a chain of anchors and handles, and samples the curve between them. The edits of points
 * end in FinishEdit, which recomputes all handles if automatic handles are on, and so replaces
 * even those that the edit has just set. New anchors take the camera and the parent stored here,
 * so a path needs a parent before it can grow.
 */
#include "client/gui/effects/graphics/curve_path.h"

#include <algorithm>

#include "client/core/utils/math_utils.h"
#include "client/core/utils/motion/bezier.h"
#include "client/gui/effects/line_element.h"

namespace qs::effects {

// With the first anchor at (0, 0), the second is at (10, 0) and the inner handles are at (-10, 10)
// and (20, -10), which bends the segment into an S. The outer handles stay on their anchors.
// `first` is used after the second Add, so the list must not move its elements when it grows.
CurvePath::CurvePath(RectTransform& parent, Camera* camera) : _mainCamera(camera) {
  _parentTransform = &parent;
  CurvePathPoint& first = CurvePoints.Add() = CurvePathPoint::AtOffset(camera, parent, {});
  CurvePathPoint& second = CurvePoints.Add() = CurvePathPoint::AtOffset(camera, parent, {kDefaultCurveScale, 0});
  const Vector2 handle{-kDefaultCurveScale, kDefaultCurveScale};
  first.RightControlPoint = *first.AbsolutePosition + handle;
  second.LeftControlPoint = *second.AbsolutePosition - handle;
}

// A closed path has one more segment, from the last anchor back to the first: four anchors give 4
// segments if closed and 3 if open. An empty path gives 0, not -1.
int CurvePath::SegmentCount() const { return _isClosed ? PointCount() : std::max(PointCount() - 1, 0); }

// With four anchors, -1 becomes 3 and 4 becomes 0. The 0 for an empty path avoids a modulo by
// zero, but names no anchor.
int CurvePath::LoopIndex(int index) const {
  return CurvePoints.empty() ? 0 : utils::MathUtils::Mod(index, PointCount());
}

// Only the two handles that face each other shape a segment: the right one of its start and the
// left one of its end.
Vector2 CurvePath::Evaluate(int from, int to, float t) const {
  const CurvePathPoint &start = CurvePoints[from], &end = CurvePoints[to];
  return utils::BezierCurveUtil::Cubic(*start.AbsolutePosition, *start.RightControlPoint, *end.LeftControlPoint,
                                       *end.AbsolutePosition, t)
      .Flat();
}

std::vector<Vector2> CurvePath::SplitBezierCurve(int from, int to, int sections) const {
  // `sections` counts samples, not the pieces between them: 20 samples step by 1/19. The lower
  // limit of 1 prevents a division by zero for a single sample, which then lies at the start.
  const auto steps = static_cast<float>(std::max(sections - 1, 1));
  std::vector<Vector2> samples;
  for (int i = 0; i < sections; ++i) samples.push_back(Evaluate(from, to, static_cast<float>(i) / steps));
  return samples;
}

void CurvePath::UpdatePointPositions() {
  for (const auto& each : CurvePoints) each->UpdatePosition();
}

void CurvePath::SetCurvePathCamera(Camera* camera) {
  _mainCamera = camera;
  for (const auto& each : CurvePoints) each->UpdateCameraReference(camera);
}

void CurvePath::SetIsClosed(bool isClosed) {
  // Without this return, closing a closed path again would reset its outer handles.
  if (isClosed == _isClosed) return;
  _isClosed = isClosed;
  if (isClosed) {
    // The closing segment uses the two handles that an open path ignores, so they get defined
    // places first.
    CurvePoints[PointCount() - 1].SetDefaultRightControlPoint();
    CurvePoints[0].SetDefaultLeftControlPoint();
  }
  FinishEdit();
}

void CurvePath::SetAutoSetControlPointsBool(bool isOn) {
  _autoSetControlPoints = isOn;
  FinishEdit();
}

void CurvePath::AddSegment(Vector2 position) {
  CurvePathPoint added = CurvePathPoint::AtPosition(_mainCamera.Get(), position, *_parentTransform);
  added.RightControlPoint = position;
  added.SetDefaultLeftControlPoint();
  // The old last anchor now starts a segment, so its right handle is replaced. From (0, 0) to a
  // new anchor at (100, 0), the facing handles are at (10, 0) and (90, 0).
  CurvePoints[PointCount() - 1].SetDefaultRightControlPoint();
  CurvePoints.Add() = added;
  FinishEdit();
}

void CurvePath::SplitSegment(Vector2 position, int index) {
  if (index < 0 || index > PointCount()) throw ArgumentOutOfRangeException("index");
  CurvePathPoint added = CurvePathPoint::AtPosition(_mainCamera.Get(), position, *_parentTransform);
  added.SetDefaultLeftControlPoint();
  added.SetDefaultRightControlPoint();
  CurvePoints.Add();
  // Shifts from the back, so that no anchor is overwritten before it is copied. Inserting at 2
  // among four anchors moves 3 to 4, then 2 to 3. An index equal to the old count appends.
  for (int i = PointCount() - 1; i > index; --i) CurvePoints[i] = CurvePoints[i - 1];
  CurvePoints[index] = added;
  FinishEdit();
}

void CurvePath::DeleteSegment(int index) {
  if (PointCount() <= 2) return;
  if (index < 0 || index >= PointCount()) throw ArgumentOutOfRangeException("index");
  // Holds on to the elements, which are still read after the list is cleared.
  std::vector kept(CurvePoints.begin(), CurvePoints.end());
  kept.erase(kept.begin() + index);
  CurvePoints.Clear();
  for (const auto& each : kept) CurvePoints.Add() = *each;
  FinishEdit();
}

void CurvePath::MoveAnchorPoint(int index, Vector2 position) {
  CurvePathPoint& point = CurvePoints[index];
  // The position is derived from the offset, so the offset has to change: with 5 from the pin at
  // 100, a move from 105 to 120 makes it 20. This hits the target exactly if the rectangle has not
  // moved since the last update.
  point.OffsetFromAnchor = *point.OffsetFromAnchor + position - *point.AbsolutePosition;
  point.UpdatePosition();
  FinishEdit();
}

void CurvePath::MoveControlPoint(int index, Vector2 position, bool isRight) {
  CurvePathPoint& point = CurvePoints[index];
  (isRight ? point.RightControlPoint : point.LeftControlPoint) = position;
  if (_connectedHandles) OffsetCounterpartHandle(index, position, isRight);
  FinishEdit();
}

void CurvePath::OffsetCounterpartHandle(int index, Vector2 position, bool isRight) {
  CurvePathPoint& point = CurvePoints[index];
  const Vector2 anchor = point.AbsolutePosition;
  Setting<Vector2>& other = isRight ? point.LeftControlPoint : point.RightControlPoint;
  // With the anchor at (0, 0), a handle moved to (3, 4) and a counterpart of length 10, the
  // counterpart goes to (-6, -8).
  other = anchor + DirectionBetween(position, anchor) * (anchor - *other).Length();
}

void CurvePath::AutoSetAnchorControlPoints(int index) {
  CurvePathPoint& point = CurvePoints[index];
  const Vector2 here = point.AbsolutePosition;
  const Vector2 previous = CurvePoints[LoopIndex(index - 1)].AbsolutePosition;
  const Vector2 next = CurvePoints[LoopIndex(index + 1)].AbsolutePosition;
  // The difference of the two unit directions gives one line for both handles, so the curve passes
  // the anchor without a kink. For neighbours at (-10, 0) and (20, 0) around (0, 0), it is (-1,
  // 0), and the handles land at (-5, 0) and (10, 0), half way to each neighbour.
  const Vector2 backwards = DirectionBetween(DirectionBetween(here, next), DirectionBetween(here, previous));
  point.LeftControlPoint = here + backwards * ((previous - here).Length() / 2);
  point.RightControlPoint = here - backwards * ((next - here).Length() / 2);
}

void CurvePath::AutoSetAllControlPoints() {
  for (int i = 0; i < PointCount(); ++i) AutoSetAnchorControlPoints(i);
}

void CurvePath::FinishEdit() {
  if (_autoSetControlPoints) AutoSetAllControlPoints();
}

}  // namespace qs::effects
