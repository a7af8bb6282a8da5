#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/native/native_library.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs {
class Camera;
class Json;
class Scene;
}  // namespace qs

namespace qs::sandbox {

// What a native game of the sandbox draws on. The game's library fills the pixels when the client lets it draw, and the
// picture lies behind the client's game screen.
//
// The named parts of the picture are also objects that draw nothing, so that a test finds "TolvarNativeView/Spin".
class NativeGameScreen final : public Component {
 public:
  Ref<RawImage> Picture{"Picture"};
  TemplateRef<GameObject> Part{"Part"};

  // Games draw nothing before the first call. Call it wherever the scene is painted.
  static void StartDrawing(Scene& scene);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  using DrawFrame = void (*)(int);

  void OnUpdate(float seconds) override;
  void OnRendered(Camera&) { ShowPicture(); }
  void OfferSurface();
  void ShowPicture();
  void PlaceParts();
  void Place(const Json& part, GameObject& object) const;

  NativeFunction<void(std::uint8_t*, std::int32_t, std::int32_t, double, double)> _setSurface{"AndroidHostExtension",
                                                                                              "sandboxSetSurface"};
  NativeFunction<std::int32_t()> _countPictures{"AndroidHostExtension", "sandboxCountPictures"};
  NativeFunction<const char*()> _getParts{"AndroidHostExtension", "sandboxGetParts"};

  Vector2 _screenAtCreation;
  std::vector<std::uint8_t> _pixels;
  std::int32_t _shownPicture = 0;
  std::string _parts;
};

}  // namespace qs::sandbox
