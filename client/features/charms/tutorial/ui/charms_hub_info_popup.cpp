/*
 * Links the popup's close event to the inherited back handling, and lets its animator run only if
 * the welcome step of the tutorial is active at setup.
 */
#include "client/features/charms/tutorial/ui/charms_hub_info_popup.h"

#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"

namespace qs::charms {

void CharmsHubInfoPopupPresenter::Initialize() {
  View().CloseClicked += {this, &CharmsHubInfoPopupPresenter::OnBackButtonPressed};
  View().Motion->SetEnabled(_tutorial.IsTutorialStepActive(tutorials::TutorialEvent::CharmsWelcomePopup));
}

}  // namespace qs::charms
