#pragma once

#include "engine/scene/component.h"

namespace qs::offers {

// The reel strip on a deal button. It does not draw the reels yet.
class DealButtonReelAnimationView final : public Component {
 public:
  void ToggleReelsAnimation(bool isOn) { _canUpdateReels = isOn; }
  bool CanUpdateReels() const { return _canUpdateReels; }

 private:
  bool _canUpdateReels = false;
};

}  // namespace qs::offers
