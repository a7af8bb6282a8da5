/*
 * Loads the main bundle and then the icons bundle, each with half of the progress. The second
 * download starts only after the first has succeeded.
 */
#include "client/features/charms/parts/charms_assets_preload_command.h"

#include <utility>

#include "base/progress/progress_aggregator.h"
#include "base/task_utils.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/parts/charms_disabled_exception.h"

namespace qs::charms {

Task<> CharmsAssetsPreloadCommand::Execute(ProgressSink progress, CancellationToken token) {
  // Execute is a coroutine, so the exception comes out through its task, where ExecuteAndForget
  // can have it ignored.
  if (!_charms.IsFeatureEnabled()) throw CharmsDisabledException("Charms are switched off.");
  ProgressAggregator steps(std::move(progress));
  co_await _main.LoadMainBundle(steps.Add(0.5f), token);
  co_await _icons.LoadIconsBundle(steps.Add(0.5f), token);
}

void CharmsAssetsPreloadCommand::ExecuteAndForget() {
  TaskUtils::ForgetAndIgnoreExceptions<CharmsDisabledException>(Execute());
}

}  // namespace qs::charms
