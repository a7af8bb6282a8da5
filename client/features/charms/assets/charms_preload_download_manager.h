#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/cached_task.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::charms {

// Loads a bundle that all charms screens need. Screens then read its assets without waiting.
class CharmsPreloadDownloadManager : public Model {
 public:
  void Reset() override;

  bool IsBundleLoaded() const { return _operation && _operation->IsDone() && !_operation->IsFailed(); }

 protected:
  // The callers share one download. If it fails, every later call fails too, until the next restart. Once all callers
  // have cancelled it, the next call starts a new one.
  Task<> LoadBundle(std::string bundle, std::vector<std::string> spriteSheets, ProgressSink progress,
                    CancellationToken token);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();

 private:
  Task<> Download(std::string bundle, std::vector<std::string> spriteSheets, ProgressSink progress,
                  CancellationToken token);
  void OnDownloadEnded();

  std::optional<Task<>> _operation;
  std::shared_ptr<CachedTask<>> _download;  // null unless the operation runs
};

}  // namespace qs::charms
