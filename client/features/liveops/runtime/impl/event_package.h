#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "engine/assets/bundle.h"
#include "engine/assets/late_sprites.h"

namespace qs {
class GameObject;
}
namespace qs::assets {
class ICacheEntry;
class ICaching;
class IWebCacheLoader;
}  // namespace qs::assets

namespace qs::liveops {

// What an event shows: a small configuration and up to three bundles, downloaded from the event's own address. The
// methods are called in the order of their declarations.
class EventPackage final : public Object {
 public:
  explicit EventPackage(CancellationToken closed);

  // Also deletes what earlier packages have left in the cache.
  Task<> LoadConfig(std::string baseUrl);
  Task<> LoadStyle();
  Task<std::shared_ptr<GameObject>> LoadPreloader();
  Task<std::shared_ptr<GameObject>> LoadHome();
  // For a package that cannot be shown. The server may mend it without renaming its bundles.
  void DeleteFromCache();
  void Unload();

 private:
  using BundlePointer = std::shared_ptr<Bundle>;

  Task<BundlePointer> Load(std::string url);
  // Keeps the bundle's sprite sheets at hand for the templates that ask for them.
  Task<std::shared_ptr<GameObject>> LoadTemplate(std::string bundleUrl, std::string name);
  void DeleteOthers(const std::vector<std::string>& keptUrls);
  void OnSheetRequested(const std::string& name, const LateSprites::UseSheet& useSheet);

  const CancellationToken _closed;
  std::string _styleUrl;  // empty without a style
  std::string _preloaderUrl;
  std::string _mainUrl;
  std::string _preloaderName;
  std::string _homeName;
  std::vector<BundlePointer> _bundles;
  std::vector<BundlePointer> _sheetBundles;

  assets::ICaching& _caching = Inject<assets::ICaching>();
  assets::IWebCacheLoader& _cache = Inject<assets::IWebCacheLoader>();
};

}  // namespace qs::liveops
