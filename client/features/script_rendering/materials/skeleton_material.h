#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/scene/handle.h"

namespace qs {
class GameObject;
class Json;
}  // namespace qs

namespace qs::script_rendering {

class DeserializerAttributePack;

// The files of a skeletal animation. The layer cannot play it, so an empty engine object takes its place.
class SkeletonMaterial final : public Object {
 public:
  // From a node of a scene file or an entry of a native manifest. Both log a warning and return null if it has no hash
  // or does not name the files.
  static std::shared_ptr<SkeletonMaterial> Create(const DeserializerAttributePack& node, GameObject* factoryRoot,
                                                  const std::string& sceneFilePath);
  static std::shared_ptr<SkeletonMaterial> Create(const Json& manifestEntry, GameObject* factoryRoot,
                                                  const std::string& sceneFilePath);

  std::uint32_t Hash = 0;
  std::string SkeletonFilename;
  std::string SheetFilename;
  std::string RootFolder;  // of the scene file

  std::string ToString() const;
  void Dispose();

 private:
  static std::shared_ptr<SkeletonMaterial> Create(std::uint32_t hash, const Json& resources, GameObject* factoryRoot,
                                                  const std::string& sceneFilePath);

  Handle<GameObject> _placeholder;
};

}  // namespace qs::script_rendering
