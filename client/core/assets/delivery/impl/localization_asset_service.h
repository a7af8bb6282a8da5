#pragma once

#include <string>

#include "base/container.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

class AssetBundlesServiceAnalytics;
class ICaching;
class IWebCacheLoader;

class LocalizationAssetService final : public Model, public ILocalizationAssetService {
 public:
  // Cancels every download of the web cache, not only this service's.
  void Reset() override;

  Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                      CancellationToken cancellation) override;

 private:
  IWebCacheLoader& _webCacheLoader = Inject<IWebCacheLoader>();
  ICaching& _caching = Inject<ICaching>();
  AssetBundlesServiceAnalytics& _analytics = Inject<AssetBundlesServiceAnalytics>();
};

}  // namespace qs::assets
