/*
 * Opens the popup of the daily spin, normally after reloading the supreme wheel's catalog so that
 * the price is fresh. A failed reload does not stop it, and a blocked one is skipped.
 */
#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::daily_spin {

class IDailySupremeSpinStoreModel;

class OpenDailySupremeSpinCommand final : public app::DisposableCommand, public IOpenDailySupremeSpinCommand {
 public:
  void Execute() override;

 private:
  // The token is checked after the wait, so a command disposed meanwhile opens nothing.
  Task<> Open(CancellationToken disposed);

  IDailySupremeSpinStoreModel& _store = Inject<IDailySupremeSpinStoreModel>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  views::IInteractionManager& _interactionManager = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::daily_spin
