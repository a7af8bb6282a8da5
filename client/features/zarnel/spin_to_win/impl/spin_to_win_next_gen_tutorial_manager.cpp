/*
 * Starts the tutorial only if the feature is on at Startup, and opens its journey view with the
 * event that the base class holds as current.
 */
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_tutorial_manager.h"

#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

void SpinToWinNextGenTutorialManager::Startup() {
  if (_spinToWin.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}

void SpinToWinNextGenTutorialManager::OpenExpectedTutorial() {
  OpenJourneyView(views::ViewDefinitions::SpinToWinNextGenJourneyView, CurrentTutorialEvent().Value());
}

}  // namespace qs::zarnel
