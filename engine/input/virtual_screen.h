#pragma once

#include <set>

#include "engine/input/screen.h"

namespace qs {

// An invisible screen, for running without a window and for tests, which can rotate and resize it.
class VirtualScreen final : public IScreen {
 public:
  explicit VirtualScreen(int width = 1920, int height = 1080);

  int Width() const override { return _width; }
  int Height() const override { return _height; }
  Rectangle SafeArea() const override;
  ScreenOrientation Orientation() const override { return _orientation; }
  void RequestOrientation(ScreenOrientation orientation) override;
  bool MayRotateTo(ScreenOrientation orientation) const override { return _allowed.contains(orientation); }
  void SetMayRotateTo(ScreenOrientation orientation, bool allowed) override;
  std::vector<Resolution> Resolutions() const override { return {{_width, _height}}; }
  void SetResolution(int width, int height, bool fullScreen) override { Resize(width, height); }

  // The orientation follows from the size.
  void Resize(int width, int height);
  // Keeps the orientation, whatever the shape: a player can drag a desktop window to any size.
  void Reshape(int width, int height);

  // How far a notch or a system bar reaches in from each edge, in pixels.
  void SetInsets(float left, float bottom, float right, float top);

  // The player turns the device. The screen follows where that is allowed and no orientation is locked.
  void TurnDevice(ScreenOrientation orientation);

  // After this call, rotating does not swap width and height, as for a desktop window.
  void KeepShape() { _keepsShape = true; }

  // If set, an orientation request takes effect only in Settle, to simulate the delay of a real device.
  void SettleByHand(bool byHand) { _settlesByHand = byHand; }
  void Settle();

 private:
  void Show(ScreenOrientation orientation);

  int _width;
  int _height;
  Vector4 _insets;
  ScreenOrientation _orientation;
  ScreenOrientation _requested = ScreenOrientation::AutoRotation;
  bool _keepsShape = false;
  bool _settlesByHand = false;
  std::set<ScreenOrientation> _allowed{ScreenOrientation::Portrait, ScreenOrientation::PortraitUpsideDown,
                                       ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeRight};
};

}  // namespace qs
