#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/objects/base_poolable.h"

namespace qs::script_rendering {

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

 private:
  void PrepareToRender();
  void ApplyUVs(const Rectangle& area);
  void SetMaterial(std::shared_ptr<Material> material);
  void HandleMaskingUpdates(float opacity);
  void ApplyMaterial(const IMaskInstance* mask);
  bool FindTexture();
  void PlaceBy(const Sprite2dCommand& command);

  // Returns false if there is nothing to show for the command's frame.
  bool Animate(const Sprite2dCommand& command);
  bool ShowSequenceFrame(std::uint32_t frame);
  void ShowVideoFrame(const Sprite2dCommand& command);
  void MoveVideoToStencil(int stencilRef);
  void UnregisterVideoTexture();
  void ReleaseInternals() override;

  std::uint32_t _textureHash = 0;
  Vector2 _size;
  Rectangle _uvs;
  bool _awaitingTexture = false;
  std::shared_ptr<TextureMaterial> _currentTextureMaterial;

  MaskInfo _spriteMaskInfo;  // of the last command
  MaskInfo _cachedMaskInfo;  // of the mask that is applied
  float _cachedOpacity = 1;

  std::shared_ptr<ImageSequence> _currentImageSequenceMaterial;
  std::optional<std::uint32_t> _currentFrame;  // of the sequence
  bool _isFrameMissing = false;
  std::shared_ptr<VideoTextureMaterial> _currentVideoTextureMaterial;
  int _videoStencilRef = 0;  // of the material that the video is drawn with
};

}  // namespace qs::script_rendering
