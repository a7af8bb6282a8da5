/*
 * Starts the filled asset downloads of the loading order without waiting for them. Their tasks are
 * ignored, so the caller goes on while they run.
 */
#include "client/preloader/trigger_asset_downloads_command.h"

#include "client/app/composition.h"
#include "client/app/disposable_command.h"
#include "client/app/installer.h"
#include "client/preloader/loading_order.h"

namespace qs::preloader {
namespace {

class TriggerAssetDownloadsCommand final : public app::DisposableCommand, public ITriggerAssetDownloadsCommand {
 public:
  void Execute() override {
    // Covers what is thrown while the downloads are being started. The first such exception ends
    // the loop, and it does not reach the caller.
    try {
      _order.AssetDownloads.ForEachFilled([this](const LoadingWork& work) { work(_container, nullptr).Ignore(); });
    } catch (...) {
      // The lobby opens without them.
    }
  }

 private:
  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
};

const CompositionStep kStep("TriggerAssetDownloadsCommand",
                            BindTransient<ITriggerAssetDownloadsCommand, TriggerAssetDownloadsCommand>);

}  // namespace
}  // namespace qs::preloader
