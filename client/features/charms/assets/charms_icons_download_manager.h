#pragma once

#include "client/features/charms/assets/charms_preload_download_manager.h"

namespace qs {
struct Sprite;
}

namespace qs::charms {

// The icons of all charms, in one bundle.
class CharmsIconsDownloadManager final : public CharmsPreloadDownloadManager {
 public:
  static constexpr const char* BundleName = "charms_icons";

  Task<> LoadIconsBundle(ProgressSink progress = {}, CancellationToken token = {}) {
    return LoadBundle(BundleName, {}, std::move(progress), std::move(token));
  }
  // Loads the bundle first. The result is null if there is no such icon.
  Task<std::shared_ptr<const Sprite>> LoadIcon(std::string assetId);
  // Returns null if there is no such icon, or if the bundle is not loaded.
  std::shared_ptr<const Sprite> GetIcon(const std::string& assetId);
};

}  // namespace qs::charms
