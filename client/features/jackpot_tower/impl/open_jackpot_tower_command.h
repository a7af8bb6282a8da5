/*
 * Declares the command that checks the tower, loads its loading screen and passes the main
 * download on to it; its collaborators are injected as references when it is constructed.
 */
#pragma once

#include <string>

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class Error;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::jackpot_tower {

class JackpotTowerModel;
class JackpotTowerTradeModel;

// Opens the loading screen, which leads on as soon as the tower's bundle is loaded.
class OpenJackpotTowerCommand final : public app::DisposableCommand, public IOpenJackpotTowerCommand {
 public:
  void Execute(std::string location) override;

 private:
  Task<> Open(std::string location);
  // A status that hides the tower gives false without a report; a missing currency or orb trade
  // gives false with one.
  bool ValidateFeatureAvailability();
  // Reports a failed download itself instead of throwing, so the caller has only the token to
  // check afterwards.
  Task<> DownloadLoadingScreen();
  void ReportAndRestart(const errors::Error& error);

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::jackpot_tower
