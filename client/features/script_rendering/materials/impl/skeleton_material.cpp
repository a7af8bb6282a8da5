/*
 * Builds the description of a skeleton (hash, file names and folder) from a scene node or a
 * manifest entry, and puts a placeholder object into the scene for it. Two of the Create overloads
 * only extract the hash and the resources and pass them to the third, which checks them. Dispose
 * takes the placeholder out of the scene again.
 */
#include "client/features/script_rendering/materials/skeleton_material.h"

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "engine/engine.h"
#include "engine/files/path.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {

std::shared_ptr<SkeletonMaterial> SkeletonMaterial::Create(const DeserializerAttributePack& node,
                                                           GameObject* factoryRoot, const std::string& sceneFilePath) {
  // In a scene node the resources are JSON text inside an attribute and must be parsed first. A
  // manifest entry has them as nested JSON already.
  return Create(node.Uint32("Hash"), Json::Parse(node.Require("Resources").AsString()), factoryRoot, sceneFilePath);
}

std::shared_ptr<SkeletonMaterial> SkeletonMaterial::Create(const Json& manifestEntry, GameObject* factoryRoot,
                                                           const std::string& sceneFilePath) {
  return Create(HashOf(manifestEntry["Hash"]), manifestEntry["Resources"], factoryRoot, sceneFilePath);
}

std::shared_ptr<SkeletonMaterial> SkeletonMaterial::Create(std::uint32_t hash, const Json& resources,
                                                           GameObject* factoryRoot, const std::string& sceneFilePath) {
  // Callers must expect null. The check comes before the placeholder is created, so a rejected
  // entry leaves no object behind in the scene.
  if (hash == 0 || !resources.Members().contains("skel") || !resources.Members().contains("atlas")) {
    Log::Warn(nullptr, "Invalid SkeletonMaterial found");
    return nullptr;
  }
  auto made = Make<SkeletonMaterial>();
  made->Hash = hash;
  made->SkeletonFilename = TextOf(resources["skel"]);
  made->SheetFilename = TextOf(resources["atlas"]);
  made->RootFolder = FolderOf(sceneFilePath);
  made->_placeholder = &Engine::Current().GetScene().Create("SkeletonDisabledInBuild", factoryRoot);
  return made;
}

std::string SkeletonMaterial::ToString() const { return Format("{0} {1} {2}", Hash, SkeletonFilename, SheetFilename); }

void SkeletonMaterial::Dispose() {
  if (_placeholder) Destroy(*_placeholder);
}

}  // namespace qs::script_rendering
