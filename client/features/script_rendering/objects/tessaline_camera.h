#pragma once

#include "client/features/script_rendering/layer_part.h"
#include "engine/graphics/camera.h"
#include "engine/input/screen.h"

namespace qs::script_rendering {

// Fits the game's surface into the part of the screen that the game was given.
class TessalineCamera final : public LayerPart<TessalineCamera> {
 public:
  // The game's surface, whatever the orientation.
  static constexpr float kInternalRenderWidth = 1680;
  static constexpr float kInternalRenderHeight = 1050;

  struct GameTouchInfo {
    bool Process = false;         // the touch is inside the game
    Vector2 GameSurfacePosition;  // from the top left corner
  };

  void SetCamera(Camera& camera) { _camera = &camera; }
  Camera* GetCamera() const { return _camera.Get(); }

  // In screen pixels from the top left corner.
  void SetGameViewRectangle(float xMin, float yMin, float width, float height);
  const Rectangle& RequestedGameRectangle() const { return _requested; }
  // The parent of everything that the game draws.
  void RegisterRenderRoot(GameObject& renderRoot);
  // From a point in screen pixels, from the bottom left corner.
  GameTouchInfo ScreenToGamePosition(Vector2 screenPosition) const;

  static bool IsPortrait();
  static bool IsPhone();
  static bool IsPhoneFromDimensions(float width, float height);
  // The largest area with the game's proportions in the middle of the safe area.
  static Rectangle GetCanvasSettingsForSafeArea(const Rectangle& safeArea, ScreenOrientation orientation, bool invertY);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  Handle<Camera> _camera;
  Rectangle _requested;
};

}  // namespace qs::script_rendering
