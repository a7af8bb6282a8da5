#pragma once

#include "client/features/charms/assets/charms_preload_download_manager.h"

namespace qs {
class GameObject;
}

namespace qs::charms {

class CharmFragmentBuilder;

// What the charms screens share, in one bundle.
class CharmsMainAssetDownloadManager final : public CharmsPreloadDownloadManager {
 public:
  static constexpr const char* BundleName = "charms_main";
  static constexpr const char* CompressedSpriteSheet = "CharmsUICompressed";

  Task<> LoadMainBundle(ProgressSink progress = {}, CancellationToken token = {}) {
    return LoadBundle(BundleName, {CompressedSpriteSheet}, std::move(progress), std::move(token));
  }
  // These return null if the bundle is not loaded.
  std::shared_ptr<CharmFragmentBuilder> GetCharmFragmentBuilder();
  std::shared_ptr<GameObject> GetInGameWidgetTemplate();
};

}  // namespace qs::charms
