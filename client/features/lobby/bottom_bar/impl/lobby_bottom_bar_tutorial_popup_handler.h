#pragma once

#include <string>

#include "api/journeys/records.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/popups/handler.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

// Remembers that the hint was shown. Otherwise every new lobby would show it again if the backend failed to end its
// journey.
class LobbyBottomBarHint final : public Model {
 public:
  void Reset() override { IsShown = false; }

  bool IsShown = false;
};

// Shows the hint over the bottom bar, and ends the hint's journey so that it is shown only once.
class LobbyBottomBarTutorialPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    if (_hint.IsShown) return false;
    const auto journey = _journeys.GetJourney(kJourney);
    if (!journey || journey->Completed) return false;
    _hint.IsShown = true;
    _viewManager.OpenView(views::ViewDefinitions::LobbyBottomBarTutorialView);
    _journeys.AdvanceFinalStepAndEndJourney(kJourney);
    return true;
  }

 private:
  // A string, so that the poll in every frame does not allocate one.
  static inline const std::string kJourney = "bottom_bar_tutorial_journey";

  LobbyBottomBarHint& _hint = Inject<LobbyBottomBarHint>();
  tutorials::IJourneysModel& _journeys = Inject<tutorials::IJourneysModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::lobby
