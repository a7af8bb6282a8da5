#pragma once

#include <optional>
#include <vector>

#include "client/core/utils/motion/bezier_path.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::utils {

// The constraint between the two tangents of a joint.
enum class BezierControlPointMode {
  Free,
  Aligned,   // collinear
  Mirrored,  // collinear and of equal length
};

// A path of cubic curves. Control points are in the local space of the spline's object, points on the path in world
// space.
class BezierSpline : public Component {
 public:
  // t is the curve parameter over the whole spline: 0 is the first point, 1 the last.
  Vector3 GetPoint(float t) const;
  Vector3 GetVelocity(float t) const;
  Vector3 GetDirection(float t) const;

  // Converts a fraction of the length to the curve parameter, for movement at constant speed. The length is measured
  // once.
  float GetBezierFraction(float lengthFraction);
  Vector3 GetNormalizedPoint(float lengthFraction) { return GetPoint(GetBezierFraction(lengthFraction)); }

  int ControlPointCount() const { return static_cast<int>(_points->size()); }
  int CurveCount() const { return (ControlPointCount() - 1) / 3; }

  Vector3 GetControlPoint(int index) const { return _points->at(static_cast<std::size_t>(index)); }
  // Moving a joint also moves its tangents. Moving a tangent adjusts the opposite one according to the joint's mode.
  void SetControlPoint(int index, Vector3 point);
  BezierControlPointMode GetControlPointMode(int index) const;
  void SetControlPointMode(int index, BezierControlPointMode mode);

  // Whether the last point is the first one too.
  bool Loop() const { return _loop; }
  void SetLoop(bool loop);

  void AddCurve();
  void Reset();

 private:
  Vector3& Point(int index) { return _points.Edit().at(static_cast<std::size_t>(index)); }
  BezierControlPointMode& ModeOfJoint(int joint) { return _modes.Edit().at(static_cast<std::size_t>(joint)); }
  int LastJoint() const { return static_cast<int>(_modes->size()) - 1; }
  void MoveTangents(int joint, Vector3 by);
  void EnforceMode(int index);

  Setting<std::vector<Vector3>> _points{"_points", {{1, 0}, {50, 0}, {75, 0}, {100, 0}}};
  Setting<std::vector<BezierControlPointMode>> _modes{"_modes", {{}, {}}};
  Setting<bool> _loop{"_loop"};
  std::optional<BezierPathLength> _length;
};

}  // namespace qs::utils
