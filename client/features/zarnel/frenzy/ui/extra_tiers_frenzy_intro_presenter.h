/*
 * Declares the presenter that handles the ticket popup from its opening to its closing. The view
 * raises TicketRedeemed once, and all further work runs in spawned tasks that outlast the event.
 * Those tasks check the token after waiting, because the popup may have closed meanwhile. The
 * services are only declared here and arrive by injection, which keeps their headers out of this
 * one.
 */
#pragma once

#include "client/features/zarnel/frenzy/ui/extra_tiers_frenzy_intro_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::views {
class IInteractionManager;
class IRootViewManager;
}  // namespace qs::views

namespace qs::zarnel {

class FrenzySparkTutorialManager;
class ICollectFrenzyTicketCommand;
class IExtraTiersFrenzyModel;
class IExtraTiersFrenzyTutorialManager;
class IFrenzyMissionTutorialManager;

// Redeems the ticket and then, in the lobby, leads to the rewards of the tiers. A player's first ticket is collected
// only after the tutorial.
class ExtraTiersFrenzyIntroPresenter final : public views::BasePresenter<ExtraTiersFrenzyIntroView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  // An event handler cannot wait, so the task is spawned and deals with failures itself.
  void OnTicketRedeemed() { Spawn(Redeem()); }
  Task<> Redeem();
  Task<> AdvanceTutorial();
  Task<> CollectTicket();
  // For failures that must not disturb the player: they are logged with the lowest-key severity,
  // Silent.
  void ReportSilently(const std::exception_ptr& failure);
  // Asked anew at each decision rather than stored, since the place can change during a wait.
  bool IsInLobby() const;

  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  ICollectFrenzyTicketCommand& _collectTicket = Inject<ICollectFrenzyTicketCommand>();
  IExtraTiersFrenzyTutorialManager& _tutorial = Inject<IExtraTiersFrenzyTutorialManager>();
  IFrenzyMissionTutorialManager& _missionTutorial = Inject<IFrenzyMissionTutorialManager>();
  FrenzySparkTutorialManager& _sparkTutorial = Inject<FrenzySparkTutorialManager>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IRootViewManager& _rootViews = Inject<views::IRootViewManager>();
};

}  // namespace qs::zarnel
