#include "client/features/jackpot_tower/impl/load_jackpot_tower_expired_bundle_command.h"

#include <utility>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {

Task<> LoadJackpotTowerExpiredBundleCommand::Execute() {
  const CancellationToken token = _disposed.Token();
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _bundles.LoadBundle(assets::AssetGroups::JackpotTower, "jackpot_tower_expired", {}, token);
    token.ThrowIfCancelled();
    _viewManager.OpenView(views::ViewDefinitions::JackpotTowerEventEndConversionPopup);
  } catch (...) {
    const auto failure = std::current_exception();
    if (token.IsCancelled()) co_return;
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
}

void LoadJackpotTowerExpiredBundleCommand::Dispose() {
  std::exchange(_disposed, {}).Cancel();
  DisposableCommand::Dispose();
}

}  // namespace qs::jackpot_tower
