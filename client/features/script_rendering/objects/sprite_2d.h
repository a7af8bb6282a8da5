#pragma once

#include <cstdint>
#include <memory>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/objects/base_poolable.h"

namespace qs::script_rendering {

class IMaskInstance;
class TextureMaterial;
class VideoTextureMaterial;
struct ImageSequence;
struct MaterialAndTexturePack;

// A rectangle that shows a texture, a frame of an image sequence or a video.
class Sprite2d final : public BasePoolable {
 public:
  Sprite2d();

  void Assign(const Sprite2dCommand& command, GameObject& root);
  void Update(const Sprite2dCommand& command);

  std::uint32_t TextureHash() const { return _textureHash; }
  // The next update looks the texture up again.
  void ForceUpdate() { _awaitingTexture = true; }
  void ForceMaskingRebuild();
  // The video manager has moved the sprite to textures of its own.
  void BindNewTexturePack(const MaterialAndTexturePack& pack);
  // For a video player that draws on the sprite: shows the whole picture, upside down, with the template material.
  void ShowExternalVideo();
  MeshRenderer* GetRenderer() const { return _meshRenderer.Get(); }

  void CheckMaskUpdates() override;
  void FinalizeFrame() override;
  void Sleep() override;
  void Dispose() override;

 private:
  std::uint32_t _textureHash = 0;
  bool _awaitingTexture = false;
};

}  // namespace qs::script_rendering
