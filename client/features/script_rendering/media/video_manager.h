#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

namespace qs {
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

// Shows videos on sprites. Sprites that show the same frame of a video share its textures.
class VideoManager final : public LayerPart<VideoManager> {
 public:
  VideoManager();
  ~VideoManager() override;

  // The materials that its own are copied from.
  std::shared_ptr<Material> YuvaMaterialTemplate;
  std::shared_ptr<Material> YuvMaterialTemplate;
  std::shared_ptr<Material> YuvaStencilMaterialTemplate;
  std::shared_ptr<Material> YuvStencilMaterialTemplate;

  void UploadVideoTextureMaterial(const std::vector<std::uint8_t>& encoded, std::uint32_t hash);
  void UnloadVideoTextureMaterial(std::uint32_t hash);

  // A sprite starts to show a video. Returns what it is drawn with.
  std::shared_ptr<MaterialAndTexturePack> CreateMaterialAndTexturePackForMaterialHash(std::uint32_t materialHash,
                                                                                      std::uint32_t spriteId, int frame,
                                                                                      int stencilRef);
  // Requests a frame for the sprite, in every frame of the game.
  void SetFrame(std::uint32_t spriteId, int frame, std::uint32_t materialHash, const std::shared_ptr<Sprite2d>& sprite,
                int stencilRef);
  void UnregisterVideoRecord(std::uint32_t spriteId);
  // Returns the new material, or null if the sprite can keep its own.
  std::shared_ptr<Material> MoveToStencil(std::uint32_t spriteId, int stencilRef);

  void PrepareFrameRender();
  void NotifyEndFrame();
  void CleanUp();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
