#pragma once

#include "client/features/script_rendering/layer_part.h"
#include "engine/graphics/camera.h"
#include "engine/input/screen.h"

namespace qs::script_rendering {

// Fits the game's surface into the part of the screen that the game was given.
class TessalineCamera final : public LayerPart<TessalineCamera> {
 public:
  // The game's surface in landscape. Touches are scaled to it in either orientation.
  static constexpr float kInternalRenderWidth = 1680;
  static constexpr float kInternalRenderHeight = 1050;
  static constexpr float kAspectRatioLandscape = 1.6f;
  static constexpr float kAspectRatioPortrait = 0.625f;

  struct GameTouchInfo {
    bool Process = false;         // the touch is inside the game
    Vector2 GameSurfacePosition;  // from the top left corner
  };

  void SetCamera(Camera& camera) { _camera = &camera; }
  Camera* GetCamera() const { return _camera.Get(); }

  // In screen pixels from the top left corner.
  void SetGameViewRectangle(float xMin, float yMin, float width, float height);
  const Rectangle& RequestedGameRectangle() const { return _requested; }
  // Screen pixels for each unit of the game.
  Vector2 CameraScale() const { return _scale; }
  // The parent of everything that the game draws.
  void RegisterRenderRoot(GameObject& renderRoot);
  // From a point in screen pixels, from the bottom left corner.
  GameTouchInfo ScreenToGamePosition(Vector2 screenPosition) const;

  static bool IsPortrait();
  static bool IsPhone();
  static bool IsPhoneFromDimensions(float width, float height);

  // The largest area with these proportions in the middle of the safe area, in whole pixels. invertY counts the area's
  // Y from the top of the screen.
  static Rectangle GetCanvasSettingsWithAspectRatio(const Rectangle& safeArea, bool invertY, float targetAspectRatio);
  static Rectangle GetCanvasSettingsForSafeArea(const Rectangle& safeArea, ScreenOrientation orientation, bool invertY);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void Reposition();

  Handle<Camera> _camera;
  Handle<GameObject> _renderRoot;
  Rectangle _requested;
  Rectangle _internalCameraFrame;  // the same, from the bottom left corner
  Vector2 _scale{1, 1};
  Vector2 _cachedScreenSize;
};

}  // namespace qs::script_rendering
