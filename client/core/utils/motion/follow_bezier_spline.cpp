#include "client/core/utils/motion/follow_bezier_spline.h"

template class qs::KnownComponent<qs::utils::FollowBezierSpline>;

namespace qs::utils {

void FollowBezierSpline::Follow() {
  if (!_bezierSpline) return;
  Rect().SetPosition(_bezierSpline->GetNormalizedPoint(_relativePosition));
  // The share of the length counts as one of the curves here, so in between it looks a little ahead or back.
  if (_lookForward) Rect().LookAt(Rect().Position() + _bezierSpline->GetDirection(_relativePosition));
}

void FollowBezierSpline::Reset() {
  _relativePosition = 0;
  Follow();
}

}  // namespace qs::utils
