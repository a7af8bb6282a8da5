/*
 * Opens the onboarding intro if the home model is initialised, V2 is available, the first-steps
 * feature is off and the onboarding model agrees; the result tells whether it was opened.
 */
#include "client/features/starscapes/impl/starscapes_on_boarding_handler.h"

#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

bool StarscapesOnBoardingHandler::TryExecuteAction() {
  if (!_home.IsInitialised().Value() || !_home.IsV2Available() || _firstSteps.IsFeatureEnabled()) return false;
  if (!_onBoarding.CanShowOnboardingPopup()) return false;  // last, because it logs a missing flag each time
  _viewManager.OpenView(views::ViewDefinitions::StarscapesOnBoadingIntro);
  // Marked as seen on opening, without waiting for the player to close it.
  _onBoarding.SetOnBoardingScreenHasBeenSeen();
  return true;
}

}  // namespace qs::starscapes
