#include "client/features/preloader/impl/trigger_asset_downloads_command.h"

namespace qs::preloader {

void TriggerAssetDownloadsCommand::Execute() {
  try {
    _order.AssetDownloads.ForEachFilled([this](const LoadingWork& work) { work(_container, nullptr).Ignore(); });
  } catch (...) {
    // Ignored: the lobby can open without these downloads.
  }
}

}  // namespace qs::preloader
