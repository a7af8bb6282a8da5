#pragma once

#include <optional>

#include "base/container.h"
#include "client/core/device/orientation_manager.h"

namespace qs::device {

class DeviceOrientationManager final : public Object, public IOrientationManager {
 public:
  bool IsCurrentlyPortrait() const override { return _currentOrientation == ScreenOrientation::Portrait; }
  Task<> ChangeOrientation(ScreenOrientation orientation, CancellationToken token) override;
  Task<> EnableAutoRotate(CancellationToken token) override;
  Task<> RestoreLockedOrientation(CancellationToken token) override;

 private:
  void Apply(ScreenOrientation orientation);
  bool HasTurned(int formerWidth) const;

  IScreen& _screen = Inject<IScreen>();
  std::optional<ScreenOrientation> _currentOrientation;
  std::optional<ScreenOrientation> _lastOrientation;  // the orientation before auto-rotation was enabled
  int _lastKnownScreenWidth = 0;                      // 0: unknown
  bool _operationInProgress = false;
};

}  // namespace qs::device
