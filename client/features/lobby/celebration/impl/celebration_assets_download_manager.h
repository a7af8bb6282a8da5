#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs {
class GameObject;
}
namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::lobby {

// The decorations of the lobby during a celebration, such as a holiday. A feature flag names their bundle.
class CelebrationAssetsDownloadManager final : public Model {
 public:
  // Does not fail: without its decorations the lobby is plain.
  Task<> DownloadAssets(ProgressSink progress);

  // These return null if there is no celebration, or if its bundle lacks the decoration.
  std::shared_ptr<GameObject> GetLobbyAsset() const { return GetAsset("LobbyCelebrationDecorView"); }
  std::shared_ptr<GameObject> GetTopBarAsset() const { return GetAsset("TopBarCelebrationDecorView"); }
  std::shared_ptr<GameObject> GetBottomBarAsset() const { return GetAsset("BottomBarCelebrationDecorView"); }

 private:
  std::string FindBundle() const;
  std::shared_ptr<GameObject> GetAsset(const char* name) const;

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  std::string _bundleName;  // empty if there is no celebration
};

}  // namespace qs::lobby
