/*
 * Represents skeletons by bare named objects: both factory methods ignore their arguments and
 * create one in the current scene. An instance passes a new depth or its destruction on to that
 * object and does nothing if the object is gone.
 */
#include "client/features/script_rendering/objects/skeleton_factory.h"

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

GameObject& MakeDisabledSkeleton() { return Engine::Current().GetScene().Create("SkeletonDisabledInBuild"); }

}  // namespace

GameObject& SkeletonFactory::InitialFactoryConstruction(const SkeletonMaterial&) { return MakeDisabledSkeleton(); }

GameObject& SkeletonFactory::CreateRuntimeInstance(Vector3, Vector2, std::uint32_t, std::uint32_t) {
  return MakeDisabledSkeleton();
}

void SkeletonInstance::SetZDepth(float depth) {
  GameObject* object = EngineRef();
  if (!object) return;
  // The position is set as a whole, so x and y are carried over.
  const Vector3 position = object->Rect().LocalPosition();
  object->Rect().SetLocalPosition({position.X, position.Y, depth});
}

void SkeletonInstance::CleanUp() {
  if (GameObject* object = EngineRef()) Destroy(*object);
}

}  // namespace qs::script_rendering
