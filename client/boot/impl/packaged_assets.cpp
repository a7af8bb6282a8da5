#include "base/container.h"
#include "base/log/log.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/composition.h"
#include "client/gui/views/grown_views.h"
#include "engine/assets/assets.h"
#include "engine/waits.h"

namespace qs::assets {
namespace {

// The assets shipped with the application. A view whose template is not among them opens as a skeleton.
class PackagedAssets final : public Object, public IAssetBundlesService {
 public:
  std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) override {
    try {
      return Find(location, type);
    } catch (...) {
      Log::Warn(this, "Asset has been loading failed {0} {1}", location, std::current_exception());
      return nullptr;
    }
  }

  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token) override {
    co_await NextFrame(std::move(token));
    try {
      co_return Find(location, type);
    } catch (...) {
      Log::Warn(this, "Asset loading failed {0} {1}", location, std::current_exception());
      throw;
    }
  }

 private:
  static std::shared_ptr<Object> Find(std::string_view location, const AssetType& type) {
    if (auto packaged = Assets::Current().FindAsset(location, type)) return packaged;
    const std::shared_ptr<Object> skeleton = views::GrowFromCatalogue(location);
    return skeleton && type.Fits(skeleton) ? skeleton : nullptr;
  }
};

const CompositionStep kPackagedAssetsStep("AssetBundlesService", [](Container& container) {
  if (!container.IsBound<IAssetBundlesService>()) container.Bind<PackagedAssets>().As<IAssetBundlesService>();
});

}  // namespace
}  // namespace qs::assets
