#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::utils {

// What holds between the two tangents of a joint.
enum class BezierControlPointMode {
  Free,
  Aligned,   // one line
  Mirrored,  // and of one length
};

// A path of cubic curves. Neighbours share a joint: the first curve has the points 0 to 3, the next one 3 to 6. Points
// are set in the space of the spline's object, and read back as places in the world.
class BezierSpline : public Component {
 public:
  // After a share of the curves: 0 is the first point, 1 the last.
  Vector3 GetPoint(float t) const;
  Vector3 GetVelocity(float t) const;
  Vector3 GetDirection(float t) const;

  // The same share for a share of the length, so that a steady movement looks steady. The length is measured once.
  float GetBezierFraction(float lengthFraction);
  Vector3 GetNormalizedPoint(float lengthFraction) { return GetPoint(GetBezierFraction(lengthFraction)); }

  int ControlPointCount() const { return static_cast<int>(_points->size()); }
  int CurveCount() const { return (ControlPointCount() - 1) / 3; }

  Vector3 GetControlPoint(int index) const { return _points->at(static_cast<std::size_t>(index)); }
  // A joint takes its tangents along; a tangent moves the other one as its joint's mode wants it.
  void SetControlPoint(int index, Vector3 point);
  BezierControlPointMode GetControlPointMode(int index) const;
  void SetControlPointMode(int index, BezierControlPointMode mode);

  // Whether the last point is the first one too.
  bool Loop() const { return _loop; }
  void SetLoop(bool loop);

  void AddCurve();
  void Reset();

 private:
  struct Place {
    int First;  // of the curve's four points
    float T;    // on that curve
  };
  struct Measure {
    float Length = 0;  // as a share of the whole
    float T = 0;
  };

  Place Find(float t) const;
  void MeasureLength();

  Vector3& Point(int index) { return _points.Edit().at(static_cast<std::size_t>(index)); }
  BezierControlPointMode& ModeOfJoint(int joint) { return _modes.Edit().at(static_cast<std::size_t>(joint)); }
  int LastJoint() const { return static_cast<int>(_modes->size()) - 1; }
  void MoveTangents(int joint, Vector3 by);
  void EnforceMode(int index);

  Setting<std::vector<Vector3>> _points{"_points", {{1, 0}, {50, 0}, {75, 0}, {100, 0}}};
  Setting<std::vector<BezierControlPointMode>> _modes{"_modes", {{}, {}}};
  Setting<bool> _loop{"_loop"};
  std::vector<Measure> _fractionToBezierFraction;
};

}  // namespace qs::utils
