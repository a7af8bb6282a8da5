/*
 * Loads the bundle for the expired tower and then opens the conversion popup, which needs those
 * assets. A failed load is reported together with a restart action, while a cancelled command ends
 * silently.
 */
#include "client/features/jackpot_tower/impl/load_jackpot_tower_expired_bundle_command.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {

Task<> LoadJackpotTowerExpiredBundleCommand::Execute() {
  // Kept as a local copy and checked after the load, before the command's members are used again.
  const CancellationToken token = Token();
  // Lives until the coroutine ends, so the loading state covers the whole wait and is also
  // released after an error.
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _bundles.LoadBundle(assets::AssetGroups::JackpotTower, "jackpot_tower_expired");
    if (token.IsCancelled()) co_return;
    _viewManager.OpenView(views::ViewDefinitions::JackpotTowerEventEndConversionPopup);
  } catch (...) {
    if (token.IsCancelled()) co_return;
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
  }
}

}  // namespace qs::jackpot_tower
