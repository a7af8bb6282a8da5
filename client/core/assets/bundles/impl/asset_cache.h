#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/bundles/asset_location.h"
#include "client/core/wiring/model.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

class AssetRepository;
class IBundle;
class IBundleCache;
class ISpriteSheetResolver;
class RegularSpriteSheetRequestRepository;

// Loads assets, and the sprite sheets they need, from bundles that are in memory. The repository decides whether an
// asset is remembered and whether its running load can be joined. A result always fits the requested type.
class AssetCache final : public Object, public IDisposable {
 public:
  using Interfaces = TypeList<IDisposable>;

  bool IsCached(const AssetKey& key) const;
  std::vector<std::pair<std::string, std::shared_ptr<Object>>> GetLoadedAssets(const std::string& bundleName) const;
  // Throws AssetNotCachedException.
  std::shared_ptr<Object> Get(const AssetKey& key, const AssetType& type) const;
  std::shared_ptr<Object> Load(const AssetKey& key, const AssetType& type);
  Task<std::shared_ptr<Object>> LoadAsync(AssetKey key, AssetType type, ProgressSink progress, CancellationToken token);

  // These leave alone what the repository does not hold.
  void UnloadAsset(const Object* asset);
  void UnloadAsset(const AssetKey& key);
  void UnloadBundleAssets(const std::string& bundleName, bool isUnloadingBundle);

  void Dispose() override;

 private:
  Task<std::shared_ptr<Object>> JoinOrStartLoad(const AssetKey& key, const AssetType& type, ProgressSink progress,
                                                const CancellationToken& token);
  Task<std::shared_ptr<Object>> RunLoad(std::shared_ptr<IBundle> bundle, AssetKey key, AssetType type,
                                        ProgressSink progress, CancellationToken token);
  void Release(const AssetKey& key);

  AssetKey LocateSheet(const std::string& sheetName) const;
  void LoadSpriteSheets(const AssetKey& key);
  Task<> LoadSpriteSheetsAsync(AssetKey key, CancellationToken token);
  Task<> LoadSpriteSheetAsync(std::string sheetName, CancellationToken token);

  CancellationSource _disposeTokenSource;
  IBundleCache& _bundleCache = Inject<IBundleCache>();
  ISpriteSheetResolver& _sheetResolver = Inject<ISpriteSheetResolver>();
  RegularSpriteSheetRequestRepository& _sheetRequests = Inject<RegularSpriteSheetRequestRepository>();
  AssetRepository& _repository = Inject<AssetRepository>();
};

}  // namespace qs::assets
