/*
 * Leads the player from the ticket into the frenzy. The journey opens on the rewards tab, and its
 * end spawns StartFrenzy, which collects the ticket, refreshes missions and items and then shows
 * the next tutorial that applies. A flag covers that whole sequence, so that it does not run twice
 * at once.
 */
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_tutorial_manager.h"

#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/collect_frenzy_ticket_command.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_spark_tutorial_manager.h"

namespace qs::zarnel {

using tutorials::TutorialEvent;

bool ExtraTiersFrenzyTutorialManager::CanShowFrenzyTutorial() const {
  return _frenzy.IsTicketAvailable() && IsTutorialStepActive(TutorialEvent::FrenzyLRVSequence);
}

// Does nothing unless the journey stands at the ticket step, so a repeated call cannot skip a
// later step.
Task<> ExtraTiersFrenzyTutorialManager::TicketSequenceSeen() {
  if (IsTutorialStepActive(TutorialEvent::FrenzyTicketSequence)) co_await ToTask(AdvanceNextJourneyStep());
}

void ExtraTiersFrenzyTutorialManager::OpenExpectedTutorial() {
  _openSeasons.Execute(app::UIState::Rewards, true);
  ShowJourneyView();
}

// FinishTutorial reports the end twice.
void ExtraTiersFrenzyTutorialManager::ExecuteAfterJourneyFinished() {
  if (!_isStartingFrenzy) Spawn(StartFrenzy());
}

Task<> ExtraTiersFrenzyTutorialManager::StartFrenzy() {
  _isStartingFrenzy = true;
  // Lowers the flag on each way out, including the early return after a failure.
  const ScopeGuard finish([this] { _isStartingFrenzy = false; });
  try {
    // The order matters: the refreshes must come after the collection to show its effect. The
    // mission tutorial needs an active frenzy and a mission with an objective, which the frenzy
    // model takes from the items and missions.
    co_await _collectTicket.Execute();
    co_await _missions.GetMissions();
    co_await ToTask(_items.UpdateAllocatedItems());
  } catch (...) {
    // If the ticket was not collected, the player has been told, and the lobby offers it again.
    _errors.ReportNewRelicHandledException(errors::Error::GenericError().CloneWithException(std::current_exception()),
                                           errors::ErrorSeverity::Silent);
    co_return;
  }
  // At most one tutorial starts here. The mission tutorial leads on to the spark tutorial when it
  // finishes.
  if (_missionTutorial.CanShowFrenzyMissionTutorial()) {
    _missionTutorial.StartTutorial();
  } else if (_sparkTutorial.CanShowSparkTutorial()) {
    _sparkTutorial.ShowTutorial();
  }
}

}  // namespace qs::zarnel
