#include "client/features/daily_spin/impl/open_daily_supreme_spin_command.h"

#include "base/promise_bridge.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {

using views::ViewDefinitions;

void OpenDailySupremeSpinCommand::Execute() {
  // During a purchase, the former price has to do.
  if (_catalogReloads.IsCatalogReloadBlocked()) return _viewManager.OpenView(ViewDefinitions::DailySupremeSpinPopup);
  Spawn(Open(Token()));
}

Task<> OpenDailySupremeSpinCommand::Open(CancellationToken disposed) {
  try {
    const views::LoadingProcess loading(_interactionManager, false);
    co_await ToTask(_store.ReloadSupremeSpinCatalog(), disposed);
  } catch (...) {
    // The daily wheel works without the catalog. Only the supreme wheel may not be for sale.
  }
  if (!disposed.IsCancelled()) _viewManager.OpenView(ViewDefinitions::DailySupremeSpinPopup);
}

}  // namespace qs::daily_spin
