#include "client/gui/widgets/outside_touch_detector.h"

template class qs::KnownComponent<qs::widgets::OutsideTouchDetector>;

namespace qs::widgets {

void OutsideTouchDetector::SetEnabled(bool enabled) {
  _isEnabled = enabled;
  Menu->OnViewDeselected -= {this, &OutsideTouchDetector::OnViewDeselected};
  if (enabled) Menu->OnViewDeselected += {this, &OutsideTouchDetector::OnViewDeselected};
}

void OutsideTouchDetector::SetAsSelected() {
  if (_isEnabled) Menu->SetAsSelectedSceneObject();
}

}  // namespace qs::widgets
