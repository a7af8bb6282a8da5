#include "client/core/utils/motion/follow_bezier_spline.h"

template class qs::KnownComponent<qs::utils::FollowBezierSpline>;

namespace qs::utils {

void FollowBezierSpline::Follow() {
  if (!_bezierSpline) return;
  Rect().SetPosition(_bezierSpline->GetNormalizedPoint(_relativePosition));
  // The length fraction is used as the curve parameter here, so the direction may come from slightly ahead or behind.
  if (_lookForward) Rect().LookAt(Rect().Position() + _bezierSpline->GetDirection(_relativePosition));
}

void FollowBezierSpline::Reset() {
  _relativePosition = 0;
  Follow();
}

}  // namespace qs::utils
