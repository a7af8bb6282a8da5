#include "client/core/device/impl/device_orientation_manager.h"

#include <utility>

#include "base/scope_guard.h"
#include "engine/engine.h"
#include "engine/ui/layout.h"
#include "engine/waits.h"

namespace qs::device {
namespace {

using enum ScreenOrientation;

constexpr TimeSpan kRotationDelay(500 * TimeSpan::kTicksPerMillisecond);
constexpr double kLongestTurn = 3;  // seconds; a square screen or a desktop window never reports a turn

ScreenOrientation FamilyOf(ScreenOrientation orientation) {
  if (orientation == AutoRotation) return AutoRotation;
  return IsPortrait(orientation) ? Portrait : LandscapeLeft;
}

}  // namespace

Task<> DeviceOrientationManager::ChangeOrientation(ScreenOrientation orientation, CancellationToken token) {
  while (_operationInProgress) co_await NextFrame(token);
  if (_currentOrientation == orientation) co_return;

  _operationInProgress = true;
  const ScopeGuard end([this] { _operationInProgress = false; });
  Apply(orientation);
  // Reset the width first, so that it stays unknown if the rotation is cancelled.
  const int formerWidth = std::exchange(_lastKnownScreenWidth, 0);
  const double latest = Engine::Current().Time().RealSinceStart + kLongestTurn;
  while (!HasTurned(formerWidth) && Engine::Current().Time().RealSinceStart < latest) co_await NextFrame(token);
  co_await Delay(kRotationDelay, token);

  _screen.RequestOrientation(AutoRotation);
  ForceUpdateCanvases();
  if (orientation != AutoRotation) _lastKnownScreenWidth = _screen.Width();
}

Task<> DeviceOrientationManager::EnableAutoRotate(CancellationToken token) {
  while (_operationInProgress) co_await NextFrame(token);
  Apply(AutoRotation);
}

Task<> DeviceOrientationManager::RestoreLockedOrientation(CancellationToken token) {
  return _lastOrientation ? ChangeOrientation(*_lastOrientation, std::move(token)) : Task<>::FromResult();
}

void DeviceOrientationManager::Apply(ScreenOrientation orientation) {
  if (_currentOrientation == orientation) return;
  const bool isFree = orientation == AutoRotation;
  if (isFree) {
    _lastKnownScreenWidth = 0;
    _lastOrientation = _currentOrientation;
  }
  for (const auto each : {LandscapeLeft, LandscapeRight, Portrait, PortraitUpsideDown}) {
    _screen.SetMayRotateTo(each, isFree || IsPortrait(each) == IsPortrait(orientation));
  }
  if (!isFree) _screen.RequestOrientation(orientation);
  _currentOrientation = orientation;
}

bool DeviceOrientationManager::HasTurned(int formerWidth) const {
  return FamilyOf(_screen.Orientation()) == _currentOrientation && _screen.Width() != formerWidth;
}

}  // namespace qs::device
