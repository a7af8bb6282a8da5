/*
 * Runs the tutorial about the frenzy's mission, which follows the first frenzy tutorial. It is
 * offered while a frenzy with an open mission is active, shows its journey on the missions view
 * and passes on to the spark tutorial at the end.
 */
#include "client/features/zarnel/frenzy/impl/frenzy_mission_tutorial_manager.h"

#include "api/journeys/records.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_spark_tutorial_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

bool FrenzyMissionTutorialManager::CanShowFrenzyMissionTutorial() const {
  if (!_frenzy.IsFrenzyActive().Value() || !_frenzy.IsFrenzyMissionAvailable()) return false;
  // Looked up by name and not through the other manager. That one injects this class, so injecting
  // it here would close a circle.
  const auto first = _journeys.GetJourney(ExtraTiersFrenzyTutorialManager::JourneyName);
  const auto own = _journeys.GetJourney(_name);
  // A journey that is not there gives false, whether it is the first or this one.
  return first && first->Completed && own && !own->Completed;
}

void FrenzyMissionTutorialManager::OpenExpectedTutorial() {
  // If the mission hub is already open, the tutorial is marked as started without opening the tab
  // again.
  if (_viewManager.IsViewOpen(*views::ViewDefinitions::SeasonViewMissionHub)) {
    TutorialStarted();
  } else {
    _openSeasons.Execute(app::UIState::SpecialMissions, true);
  }
  ShowJourneyView();
}

void FrenzyMissionTutorialManager::ExecuteAfterJourneyFinished() {
  if (_sparkTutorial.CanShowSparkTutorial()) _sparkTutorial.ShowTutorial();
}

}  // namespace qs::zarnel
