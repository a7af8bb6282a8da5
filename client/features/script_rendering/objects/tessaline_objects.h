#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/frames/transformable.h"
#include "client/features/script_rendering/layer_part.h"

namespace qs::script_rendering {

class Sprite2d;
class TessalineSoundManager;
class Text2d;
struct SkeletonCommand;
struct SoundCommand;
struct Sprite2dCommand;
struct Text2dCommand;
struct UpdateMaskCommand;
struct UpdateMaskExCommand;

// The elements of a script game's scene. The render pipeline calls it for each frame, in the order of the methods.
class TessalineObjects final : public LayerPart<TessalineObjects> {
 public:
  TessalineObjects();
  ~TessalineObjects() override;

  void SetSoundManager(TessalineSoundManager* soundManager);
  // Makes the scene's root objects and its pools, for each game and after a lost page.
  void Init();

  void BeginFrame(bool diffRenderMode);
  void ProcessSoundCommand(const SoundCommand& command);
  void ProcessRemoveList(const std::vector<std::uint32_t>& elementIds);
  void ProcessUpdateMaskCommand(const UpdateMaskCommand& command);
  void ProcessUpdateMaskExCommand(const UpdateMaskExCommand& command);
  void ProcessSpriteCommand(Sprite2dCommand& command);
  void ProcessText2dCommand(const Text2dCommand& command);
  void ProcessSkeletonCommand(const SkeletonCommand&) {}  // the layer has no skeletal animation
  void EndFrame();

  // Null if there is no such element.
  Sprite2d* FindSprite(std::uint32_t elementId) const;
  Text2d* FindText(std::uint32_t elementId) const;
  std::shared_ptr<ITranformable> Find(std::uint32_t elementId, ObjectType type) const;

  // Removes what uses an asset that was unloaded.
  void UnloadObjectsReferencingMaterialId(std::uint32_t hash);
  // A skin was changed: every sprite looks its texture up again.
  void DynamicAssetSwitching();
  void HandleScreenOrientationChange();

  // The parents of masks and of external video players. Null before Init.
  GameObject* MaskRoot() const;
  GameObject* PellacorVideoRoot() const;

  // A lost page is replaced: the next frame starts with an empty scene.
  void SetFastReloadPending();
  // Safe to call twice.
  void CleanUp();

 private:
  void OnCreated() override;
  void SetUpRoots();
  void DisposeElements();

  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
