#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/input/screen.h"

namespace qs::device {

// Turns the device's screen. Views and games don't ask it themselves: views::IQuellstarOrientationManager knows what
// all of them need together.
class IOrientationManager {
 public:
  virtual ~IOrientationManager() = default;

  // False while the player may turn it as he likes.
  virtual bool IsCurrentlyPortrait() const = 0;
  // Portrait or LandscapeLeft; from then on the screen follows the player's hand within that. Ends once it has turned.
  // One change waits for the other.
  virtual Task<> ChangeOrientation(ScreenOrientation orientation, CancellationToken token = {}) = 0;
  // Any way that the player holds it.
  virtual Task<> EnableAutoRotate(CancellationToken token = {}) = 0;
  // Back to how it was before that.
  virtual Task<> RestoreLockedOrientation(CancellationToken token = {}) = 0;
};

}  // namespace qs::device
