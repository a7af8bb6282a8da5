/*
 * Evaluates and edits a chain of cubic curves in which the points 0, 3, 6 and so on are joints and
 * their neighbours are tangents. An edit writes the point, carries a joint's tangents along and
 * then lets EnforceMode restore the joint's constraint. In a loop the first and last point are one
 * joint stored twice, so edits to either are copied to the other. Finish the shape before the
 * first GetBezierFraction, which measures the length and keeps the result.
 */
#include "client/core/utils/motion/bezier_spline.h"

template class qs::KnownComponent<qs::utils::BezierSpline>;

namespace qs::utils {

Vector3 BezierSpline::GetPoint(float t) const { return Rect().ToWorld(BezierPath::GetPoint(*_points, t)); }

Vector3 BezierSpline::GetVelocity(float t) const {
  // ToWorld treats the derivative as a point and adds the object's position, which must come off
  // again to leave a direction.
  return Rect().ToWorld(BezierPath::GetFirstDerivative(*_points, t)) - Rect().Position();
}

Vector3 BezierSpline::GetDirection(float t) const { return GetVelocity(t).Normalised(); }

float BezierSpline::GetBezierFraction(float lengthFraction) {
  if (!_length) _length.emplace([this](float t) { return GetPoint(t); });
  return _length->GetParameter(lengthFraction);
}

// Here joint is a control point index, not the joint number that ModeOfJoint takes.
void BezierSpline::MoveTangents(int joint, Vector3 by) {
  const int last = ControlPointCount() - 1;
  const bool isEnd = joint == 0 || joint == last;
  if (_loop && isEnd) {
    Point(1) = Point(1) + by;
    Point(last - 1) = Point(last - 1) + by;
    return;
  }
  if (joint > 0) Point(joint - 1) = Point(joint - 1) + by;
  if (joint < last) Point(joint + 1) = Point(joint + 1) + by;
}

void BezierSpline::SetControlPoint(int index, Vector3 point) {
  if (index % 3 == 0) {
    const int last = ControlPointCount() - 1;
    // Must run before the point is overwritten, because the shift is measured from its old
    // position.
    MoveTangents(index, point - GetControlPoint(index));
    if (_loop && index == 0) Point(last) = point;
    if (_loop && index == last) Point(0) = point;
  }
  Point(index) = point;
  EnforceMode(index);
}

BezierControlPointMode BezierSpline::GetControlPointMode(int index) const {
  // A joint shares its mode with both tangents: the indices 2, 3 and 4 all give 1.
  return _modes->at(static_cast<std::size_t>((index + 1) / 3));
}

void BezierSpline::SetControlPointMode(int index, BezierControlPointMode mode) {
  const int joint = (index + 1) / 3;
  ModeOfJoint(joint) = mode;
  if (_loop && joint == 0) ModeOfJoint(LastJoint()) = mode;
  if (_loop && joint == LastJoint()) ModeOfJoint(0) = mode;
  EnforceMode(index);
}

// Keeps the tangent on the given point's side and adjusts the opposite one.
void BezierSpline::EnforceMode(int index) {
  const int joint = (index + 1) / 3;
  const BezierControlPointMode mode = GetControlPointMode(index);
  // The ends of an open spline have a single tangent, so there is nothing to match.
  if (mode == BezierControlPointMode::Free || (!_loop && (joint == 0 || joint == LastJoint()))) return;

  const int middle = joint * 3;
  // In a loop, the tangent before point 0 is the second to last point, and the one after the last
  // point is point 1.
  const int before = middle > 0 ? middle - 1 : ControlPointCount() - 2;
  const int after = middle + 1 < ControlPointCount() ? middle + 1 : 1;
  const int fixed = index <= middle ? before : after;
  const int enforced = index <= middle ? after : before;

  const Vector3 center = Point(middle);
  Vector3 tangent = center - Point(fixed);
  if (mode == BezierControlPointMode::Aligned) {
    // Takes the new direction but keeps the enforced tangent's length: with the fixed one 3 away
    // and the enforced one 5 away, it stays at 5. Mirrored would make it 3.
    tangent = tangent.Normalised() * (center - Point(enforced)).Length();
  }
  Point(enforced) = center + tangent;
}

void BezierSpline::SetLoop(bool loop) {
  _loop = loop;
  if (!loop) return;
  ModeOfJoint(LastJoint()) = ModeOfJoint(0);
  // Writing the first point back copies it to the last point and applies the mode across the seam.
  SetControlPoint(0, GetControlPoint(0));
}

void BezierSpline::AddCurve() {
  const Vector3 end = _points->back();
  for (const float x : {25.0f, 50.0f, 75.0f}) _points.Edit().push_back(end + Vector3(x, 0));
  _modes.Edit().push_back(_modes->back());
  // This is the joint between the old and the new curve: index 3 when 4 points have grown to 7.
  EnforceMode(ControlPointCount() - 4);
  if (!_loop) return;
  Point(ControlPointCount() - 1) = Point(0);
  ModeOfJoint(LastJoint()) = ModeOfJoint(0);
  EnforceMode(0);
}

void BezierSpline::Reset() {
  _points = {{1, 0}, {50, 0}, {75, 0}, {100, 0}};
  _modes = {{}, {}};
}

}  // namespace qs::utils
