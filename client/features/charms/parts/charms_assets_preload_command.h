#pragma once

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/features/charms/charms_assets_preload_command.h"

namespace qs::charms {

class CharmsIconsDownloadManager;
class CharmsMainAssetDownloadManager;
class CharmsModel;

// Loads the bundles that all charms screens share.
class CharmsAssetsPreloadCommand final : public Object, public ICharmsAssetsPreloadCommand {
 public:
  // Throws CharmsDisabledException while charms are switched off. After a failed download it fails until the next
  // restart.
  Task<> Execute(ProgressSink progress = {}, CancellationToken token = {});
  void ExecuteAndForget() override;

 private:
  CharmsMainAssetDownloadManager& _main = Inject<CharmsMainAssetDownloadManager>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  CharmsModel& _charms = Inject<CharmsModel>();
};

}  // namespace qs::charms
