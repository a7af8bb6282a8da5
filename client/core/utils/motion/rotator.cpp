/*
 * Turns the object about its local z axis, whatever time the frame took.
 */
#include "client/core/utils/motion/rotator.h"

template class qs::KnownComponent<qs::utils::Rotator>;

namespace qs::utils {

void Rotator::OnUpdate(float) {
  Rect().SetLocalRotation(Rect().LocalRotation() * Quaternion::AxisAngle({0, 0, 1}, _zSpeed));
}

}  // namespace qs::utils
