/*
 * Parses JSON manifests from files and keeps them by name, so that a later lookup gives the parsed
 * document, or null for an unknown name.
 */
#include "client/features/script_rendering/materials/native_manifest_collection.h"

#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::script_rendering {

void NativeManifestCollection::LoadManifest(const std::string& name, const std::string& path) {
  // A known name keeps its first manifest, and the second path is not read.
  if (_collection.contains(name)) return;
  _collection.emplace(name, Json::Parse(Platform::Get<IFiles>().ReadText(path)));
}

const Json* NativeManifestCollection::RetrieveManifest(const std::string& name) const {
  const auto found = _collection.find(name);
  return found == _collection.end() ? nullptr : &found->second;
}

}  // namespace qs::script_rendering
