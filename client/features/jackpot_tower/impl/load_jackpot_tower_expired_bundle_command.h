#pragma once

#include "base/task.h"
#include "client/core/app/disposable_command.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::jackpot_tower {

// Opens the popup that converts the keys of an ended tower. It is bound as transient.
class LoadJackpotTowerExpiredBundleCommand final : public app::DisposableCommand {
 public:
  Task<> Execute();

 private:
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::jackpot_tower
