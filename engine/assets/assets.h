#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset_finder.h"
#include "engine/assets/bundle.h"

namespace qs {

class Engine;

// All assets of the running client: what is built into it, and the bundles that are open.
class Assets final : public Object, public IAssetFinder {
 public:
  explicit Assets(Engine&) {}
  static Assets& Current();

  // The assets shipped in the application's "Resources" folder.
  Bundle& BuiltIn();

  // Opens the bundle in a folder or an archive. Logs the reason and returns null if it is unreadable, is not a bundle,
  // or fails the checksum (CRC-32; 0 skips the check; for a folder, the checksum of its asset list).
  std::shared_ptr<Bundle> Open(const std::string& path, std::uint32_t checksum = 0);
  // Like Open, but spread over several frames. Reports progress from 0 to 1.
  Task<std::shared_ptr<Bundle>> OpenAsync(std::string path, std::uint32_t checksum = 0, Bundle::Progress progress = {},
                                          CancellationToken token = {});
  // Creates an empty bundle for assets made in code.
  std::shared_ptr<Bundle> Create(std::string name);

  // Searches the open bundles, oldest first, then the built-in assets.
  std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) override;

  // Loads a record by name or path, or generates it from its class if it is missing. All callers share one instance.
  template <class T>
  std::shared_ptr<T> LoadOrGrow(const std::string& name) {
    return std::static_pointer_cast<T>(LoadOrGrow(name, AssetType::Of<T>()));
  }
  std::shared_ptr<Object> LoadOrGrow(const std::string& name, const AssetType& type);

  // Frees an asset's memory, even if it is still referenced; the next request loads it again. Ignores templates and
  // components.
  void Unload(Object& asset);

  // Releases all assets that only their bundles reference. Takes several frames.
  Task<> UnloadUnused();

 private:
  std::shared_ptr<Bundle> Keep(std::shared_ptr<Bundle> bundle);
  // The open bundles, followed by the built-in one.
  std::vector<std::shared_ptr<Bundle>> Bundles();

  std::shared_ptr<Bundle> _builtIn;
  std::vector<std::weak_ptr<Bundle>> _opened;
};

// Frees the data of a texture or an audio clip. Remaining references then point to a destroyed asset.
void DestroyAsset(Object& asset);

}  // namespace qs
