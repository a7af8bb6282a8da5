#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/input/screen.h"

namespace qs::device {

// Rotates the device's screen. Views and games must use views::IQuellstarOrientationManager instead, which combines
// their requirements.
class IOrientationManager {
 public:
  virtual ~IOrientationManager() = default;

  // False while auto-rotation is enabled.
  virtual bool IsCurrentlyPortrait() const = 0;
  // Takes Portrait or LandscapeLeft; the screen then auto-rotates only within portrait or landscape. Completes once the
  // screen has rotated. Concurrent changes run one after another.
  virtual Task<> ChangeOrientation(ScreenOrientation orientation, CancellationToken token = {}) = 0;
  // Lets the screen rotate to any orientation.
  virtual Task<> EnableAutoRotate(CancellationToken token = {}) = 0;
  // Restores the orientation that was set before EnableAutoRotate.
  virtual Task<> RestoreLockedOrientation(CancellationToken token = {}) = 0;
};

}  // namespace qs::device
