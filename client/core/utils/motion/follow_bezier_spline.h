#pragma once

#include "client/core/utils/motion/bezier_spline.h"

namespace qs::utils {

// Keeps its object on a spline, at a given fraction of the spline's length.
class FollowBezierSpline final : public Component {
 public:
  float GetRelativePosition() const { return _relativePosition; }
  // The object follows in the next frame.
  void SetRelativePosition(float position) { _relativePosition = position; }
  void UpdateSpline(BezierSpline* spline) { _bezierSpline = spline; }
  void Reset();

  void OnUpdate(float) override { Follow(); }

 private:
  void Follow();

  Setting<float> _relativePosition{"_relativePosition"};
  Setting<bool> _lookForward{"lookForward"};
  Ref<BezierSpline> _bezierSpline{"_bezierSpline", Presence::Optional};
};

}  // namespace qs::utils
