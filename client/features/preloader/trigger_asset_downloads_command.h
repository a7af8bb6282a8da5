#pragma once

namespace qs::preloader {

// Starts the downloads that nothing waits for. Never fails.
class ITriggerAssetDownloadsCommand {
 public:
  virtual ~ITriggerAssetDownloadsCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::preloader
