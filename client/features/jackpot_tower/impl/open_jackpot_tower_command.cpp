/*
 * Opens the tower in two downloads. The loading screen's bundle is awaited first; then the load of
 * the main bundle is started and handed, still running, to the loading screen together with the
 * location. Before either, the tower's status and the trade for the orb are checked, and a missing
 * currency or trade is reported with the restart action.
 */
#include "client/features/jackpot_tower/impl/open_jackpot_tower_command.h"

#include <utility>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {

void OpenJackpotTowerCommand::Execute(std::string location) { Spawn(Open(std::move(location))); }

Task<> OpenJackpotTowerCommand::Open(std::string location) {
  if (!ValidateFeatureAvailability()) co_return;
  // Taken before the wait, so that a cancellation during the download is noticed after it and no
  // view opens.
  const CancellationToken token = Token();
  co_await DownloadLoadingScreen();
  if (token.IsCancelled()) co_return;
  const auto loading = Make<TaskReference<>>();
  loading->CancellationTokenSource.emplace();
  // Not awaited here: the screen receives the running task and shows how far it has come.
  loading->Task = _bundles.LoadBundle(assets::AssetGroups::JackpotTower, "jackpot_tower_main");
  _viewManager.OpenView(views::ViewDefinitions::JackpotTowerLoadingScreen,
                        {.Payload = views::Payload(JackpotTowerLoadingScreenPayload{loading, std::move(location)})});
}

bool OpenJackpotTowerCommand::ValidateFeatureAvailability() {
  if (!JackpotTowerExtensions::ShouldShowJackpotTowerFeature(_tower.Status().Value())) return false;
  const std::string currency = _tower.CurrentCollectableCurrency();
  // The currency is tested first, because the trade is looked up by it; which of the two is
  // missing then picks the error below.
  if (!currency.empty() && _trades.GetJackpotTowerOrbTradeAction(currency)) return true;
  ReportAndRestart(currency.empty() ? JackpotTowerErrors::MissingCollectableCurrencyForTower()
                                    : JackpotTowerErrors::RewardTowerMissingTradeActionForOrb());
  return false;
}

// Without its bundle, the loading screen still opens.
Task<> OpenJackpotTowerCommand::DownloadLoadingScreen() {
  const CancellationToken token = Token();
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _bundles.LoadBundle(assets::AssetGroups::JackpotTower, "jackpot_tower_loading_screen");
  } catch (...) {
    // A download that fails after the command was cancelled ends quietly, without a report.
    if (token.IsCancelled()) co_return;
    ReportAndRestart(errors::Error::GenericError().CloneWithException(std::current_exception()));
  }
}

void OpenJackpotTowerCommand::ReportAndRestart(const errors::Error& error) {
  _errors.Report(error, _restarts.RestartAction());
}

}  // namespace qs::jackpot_tower
