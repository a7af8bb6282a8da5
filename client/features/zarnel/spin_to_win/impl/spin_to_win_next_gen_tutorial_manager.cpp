#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_tutorial_manager.h"

#include <memory>

#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

void SpinToWinNextGenTutorialManager::Startup() {
  if (_spinToWin.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}

void SpinToWinNextGenTutorialManager::OpenExpectedTutorial() {
  _viewManager.OpenView(views::ViewDefinitions::SpinToWinNextGenJourneyView,
                        {.Payload = views::Payload(std::make_shared<const tutorials::JourneyTutorialPayload>(
                             tutorials::JourneyTutorialPayload{_name, CurrentTutorialEvent().Value()}))});
}

}  // namespace qs::zarnel
