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

  // What came with the application, in its folder "Resources".
  Bundle& BuiltIn();

  // Opens the bundle in a folder or an archive. None when it cannot be read, is no bundle, or has another checksum
  // (CRC-32; 0 is not checked; that of a folder is its list's): the log then says why.
  std::shared_ptr<Bundle> Open(const std::string& path, std::uint32_t checksum = 0);
  // The same over several frames, with the share that is done, from 0 to 1.
  Task<std::shared_ptr<Bundle>> OpenAsync(std::string path, std::uint32_t checksum = 0, Bundle::Progress progress = {},
                                          CancellationToken token = {});
  // An empty one, for assets that code makes.
  std::shared_ptr<Bundle> Create(std::string name);

  // In the open bundles, the first first, then among what is built in.
  std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) override;

  // A record by its name or path; where there is no such file, one that grew from its class. Everybody gets the same.
  template <class T>
  std::shared_ptr<T> LoadOrGrow(const std::string& name) {
    return std::static_pointer_cast<T>(LoadOrGrow(name, AssetType::Of<T>()));
  }
  std::shared_ptr<Object> LoadOrGrow(const std::string& name, const AssetType& type);

  // Frees the memory of one asset, for everybody who holds it; it is loaded anew when asked for again. Leaves templates
  // and components alone.
  void Unload(Object& asset);

  // Lets go of all assets that only their bundles hold. Takes some frames.
  Task<> UnloadUnused();

 private:
  std::shared_ptr<Bundle> Keep(std::shared_ptr<Bundle> bundle);
  // Those that are open, and what is built in at the end.
  std::vector<std::shared_ptr<Bundle>> Bundles();

  std::shared_ptr<Bundle> _builtIn;
  std::vector<std::weak_ptr<Bundle>> _opened;
};

// Frees what an asset holds outside the program's memory. Those who still name it find it destroyed.
void DestroyAsset(Object& asset);

}  // namespace qs
