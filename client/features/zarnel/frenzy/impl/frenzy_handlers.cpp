/*
 * Decides for three popup handlers whether there is something to show, and shows it. Each returns
 * false without side effects if its condition fails, and true once it has opened the view or
 * started the tutorial.
 */
#include "client/features/zarnel/frenzy/impl/frenzy_handlers.h"

#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/collect_frenzy_ticket_command.h"
#include "client/features/zarnel/frenzy/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

// A ticket stays in the list until the backend has collected it.
bool ExtraTiersFrenzyIntroPopupHandler::TryExecuteAction() {
  if (!_frenzy.IsTicketAvailable() || _collectTicket.IsRunning()) return false;
  _viewManager.OpenView(views::ViewDefinitions::ExtraTiersFrenzyIntroView);
  return true;
}

bool ExtraTiersTutorialStartHandler::TryExecuteAction() {
  if (!_tutorial.CanShowFrenzyTutorial()) return false;
  _tutorial.StartTutorial();
  return true;
}

// The conditions are read anew on each attempt, so the tutorial can still start here if
// StartFrenzy gave up before reaching it.
bool FrenzyMissionTutorialStartHandler::TryExecuteAction() {
  if (!_tutorial.CanShowFrenzyMissionTutorial()) return false;
  _tutorial.StartTutorial();
  return true;
}

}  // namespace qs::zarnel
