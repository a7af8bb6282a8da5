#include "client/core/assets/delivery/impl/localization_asset_service.h"

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/delivery/impl/asset_bundles_analytics.h"
#include "client/core/assets/delivery/impl/cached_group.h"

namespace qs::assets {

void LocalizationAssetService::Reset() { _webCacheLoader.CancelAll(); }

Task<std::string> LocalizationAssetService::RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                                              CancellationToken cancellation) {
  const CachedGroup folder(_caching, group);
  const CacheEntry entry = folder.EntryOf(url);
  if (clearOldAssets) folder.DeleteFilesExcept({entry});
  _analytics.ReportDownloadStarted(url);
  try {
    const std::string text = co_await _webCacheLoader.DownloadAndLoad<std::string>(entry, {}, cancellation);
    if (Trim(text).empty()) {
      Log::Warn(this, "LoadFromCacheOrDownloadAsync => {0} failed", url);
      _analytics.ReportDownloadFail(url);
    } else {
      _analytics.ReportDownloadEnded(group, url);
    }
    co_return text;
  } catch (...) {
    Log::Warn(this, "LoadFromCacheOrDownloadAsync => {0} failed: {1}", url, std::current_exception());
    _analytics.ReportDownloadFail(url);
    throw;
  }
}

}  // namespace qs::assets
