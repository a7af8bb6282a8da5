#include "client/features/preloader/trigger_asset_downloads_command.h"

#include "client/core/app/disposable_command.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"

namespace qs::preloader {
namespace {

class TriggerAssetDownloadsCommand final : public app::DisposableCommand, public ITriggerAssetDownloadsCommand {
 public:
  void Execute() override {
    try {
      _order.AssetDownloads.ForEachFilled([this](const LoadingWork& work) { work(_container, nullptr).Ignore(); });
    } catch (...) {
      // Ignored: the lobby can open without these downloads.
    }
  }

 private:
  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
};

const CompositionStep kTriggerAssetDownloadsCommandStep(
    "TriggerAssetDownloadsCommand", BindTransient<ITriggerAssetDownloadsCommand, TriggerAssetDownloadsCommand>);

}  // namespace
}  // namespace qs::preloader
