#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

namespace qs {
class Camera;
class Material;
class Texture;
}  // namespace qs

namespace qs::script_rendering {

class Sprite2d;

// The planes that a video is decoded into.
struct TexturePack {
  std::shared_ptr<Texture> Lum;
  std::shared_ptr<Texture> Cb;
  std::shared_ptr<Texture> Cr;
  std::shared_ptr<Texture> Alpha;  // null if the video has none
  int TextureWidth = 0;
  int TextureHeight = 0;
};

struct MaterialAndTexturePack {
  script_rendering::TexturePack TexturePack;
  std::shared_ptr<qs::Material> Material;
  int StencilRef = 0;  // 0 if there is no stencil mask
};

// Shows videos on sprites. Sprites that show the same frame of a video share its textures. Without the native decoder,
// videos stay invisible.
class VideoManager final : public LayerPart<VideoManager> {
 public:
  VideoManager();
  ~VideoManager() override;

  // The materials that its own are copied from. Set them before the first video starts.
  std::shared_ptr<Material> YuvaMaterialTemplate;
  std::shared_ptr<Material> YuvMaterialTemplate;
  std::shared_ptr<Material> YuvaStencilMaterialTemplate;
  std::shared_ptr<Material> YuvStencilMaterialTemplate;

  bool ThreadedRender = false;  // lets the decoder work while the camera draws

  void UploadVideoTextureMaterial(const std::vector<std::uint8_t>& encoded, std::uint32_t hash);
  void UnloadVideoTextureMaterial(std::uint32_t hash);

  // A sprite starts to show a video. Returns what it is drawn with, or null if the video cannot be decoded.
  std::shared_ptr<MaterialAndTexturePack> CreateMaterialAndTexturePackForMaterialHash(std::uint32_t materialHash,
                                                                                      std::uint32_t spriteId, int frame,
                                                                                      int stencilRef);
  // Requests a frame for the sprite, in every frame of the game.
  void SetFrame(std::uint32_t spriteId, int frame, std::uint32_t materialHash, const std::shared_ptr<Sprite2d>& sprite,
                int stencilRef);
  void UnregisterVideoRecord(std::uint32_t spriteId);
  // The sprite's stencil mask has changed; 0 means that it has none. Returns the material to draw the video with, or
  // null if the sprite shows no video.
  std::shared_ptr<Material> MoveToStencil(std::uint32_t spriteId, int stencilRef);

  void PrepareFrameRender();
  // Frees the textures that no sprite has used for a few frames.
  void NotifyEndFrame();
  // Forgets all videos, and unloads the materials above.
  void CleanUp();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  void BeforeCamera(Camera& camera);
  void AfterCamera(Camera& camera);
  void RunRenderEvent(const Camera& camera, int event);

  std::shared_ptr<Material> CreateBaseMaterial(const TexturePack& textures, int stencilRef) const;
  // Gives the sprite textures of its own. Returns null if the video cannot be decoded.
  std::shared_ptr<MaterialAndTexturePack> StartRecord(std::uint32_t spriteId, std::uint32_t materialHash, int frame,
                                                      int stencilRef);

  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
