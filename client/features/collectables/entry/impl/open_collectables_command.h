/*
 * Opens the collectables home, either at once or after a loading screen and a short pause. An
 * ended season closes the current view on the home's layer instead, and the loading route checks
 * for that again after the pause.
 */
#pragma once

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/collectables/collectables_home_view_model.h"
#include "client/features/collectables/open_collectables_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesSeasonEndModel;

class OpenCollectablesCommand final : public app::DisposableCommand, public IOpenCollectablesCommand {
 public:
  void Execute(bool shouldShowLoadingScreen, std::string sourceLocation) override;
  void Execute(Action onCollectablesLoadingComplete) override;

 private:
  // Takes the model by value because the coroutine outlives the call that starts it.
  Task<> OpenHomeAfterLoading(CollectablesHomeViewModel home);
  void OpenHome(CollectablesHomeViewModel home);
  bool LeaveIfSeasonEnded();

  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
