#pragma once

#include <string>

#include "api/journeys/records.h"
#include "base/container.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/popups/handler.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

// Shows the hint over the bottom bar, and ends the hint's journey so that it is shown only once.
class LobbyBottomBarTutorialPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    const auto journey = _journeys.GetJourney(kJourney);
    if (!journey || journey->Completed || journey == _ending) return false;
    _ending = journey;
    _viewManager.OpenView(views::ViewDefinitions::LobbyBottomBarTutorialView);
    _journeys.AdvanceFinalStepAndEndJourney(kJourney);
    return true;
  }

 private:
  // A string, so that the poll in every frame does not allocate one.
  static inline const std::string kJourney = "bottom_bar_tutorial_journey";

  std::shared_ptr<api::journeys::IJourney> _ending;  // the player can close the hint before the backend answers
  tutorials::IJourneysModel& _journeys = Inject<tutorials::IJourneysModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::lobby
