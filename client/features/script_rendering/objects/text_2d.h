#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/objects/base_poolable.h"

namespace qs::script_rendering {

// A text, which the game has laid out: a quad for each character.
class Text2d final : public BasePoolable {
 public:
  Text2d();

  void Assign(const Text2dCommand& command, GameObject& root);
  void Update(const Text2dCommand& command);
  void ForceMaskingRebuild() { SetMaskAndColors(); }

  void CheckMaskUpdates() override;

 private:
  void PlaceBy(const Text2dCommand& command);
  // Leaves the old characters if a texture is missing.
  void UpdateMesh(const Text2dCommand& command);
  bool FindMaterials(const Text2dCommand& command);
  std::shared_ptr<IMaskInstance> FindMask();
  void SetMaskAndColors();

  MaskInfo _textMaskInfo;
  Vector3 _cachedPosition;
  Vector3 _cachedScale;
  std::uint32_t _cachedColor = 0;
  bool _hasMask = false;  // when its mask was last looked up
  bool _hasUpdatedOnce = false;

  // Kept for their memory: the distinct textures of the characters, and their materials.
  std::vector<std::uint32_t> _textures;
  std::vector<std::shared_ptr<Material>> _materials;
};

}  // namespace qs::script_rendering
