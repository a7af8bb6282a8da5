/*
 * Declares a command that starts the filled asset download slots, hands them the container and
 * does not wait for their tasks.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/trigger_asset_downloads_command.h"

namespace qs::preloader {

class TriggerAssetDownloadsCommand final : public Object, public ITriggerAssetDownloadsCommand {
 public:
  void Execute() override;

 private:
  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
};

}  // namespace qs::preloader
