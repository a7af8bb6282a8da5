#pragma once

#include <cstdint>

#include "client/features/script_rendering/frames/transformable.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {

class SkeletonMaterial;

// Stands in for skeletal animation, which the layer does not have: its objects are empty.
struct SkeletonFactory {
  static GameObject& InitialFactoryConstruction(const SkeletonMaterial& material);
  static GameObject& CreateRuntimeInstance(Vector3 position, Vector2 scale, std::uint32_t skinHash,
                                           std::uint32_t animationHash);
};

// The place of a skeletal animation in the draw order.
class SkeletonInstance final : public Object, public ITranformable {
 public:
  explicit SkeletonInstance(GameObject& object) : _engineRef(&object) {}

  GameObject* EngineRef() const override { return _engineRef.Get(); }
  void SetZDepth(float depth) override;
  void CheckMaskUpdates() override {}
  void FinalizeFrame() override {}
  void CleanUp();

 private:
  const Handle<GameObject> _engineRef;
};

}  // namespace qs::script_rendering
