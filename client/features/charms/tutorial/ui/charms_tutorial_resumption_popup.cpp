/*
 * Ends an abandoned tutorial when the player presses the button. The loading state spans the whole
 * request: it blocks the button, and goes away only if the request fails, as success closes the
 * popup.
 */
#include "client/features/charms/tutorial/ui/charms_tutorial_resumption_popup.h"

#include "base/promise_bridge.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsTutorialResumptionPopupView::ShowLoading(bool isLoading) {
  CancelButton->Interactable = !isLoading;
  LoadingPanel->SetActive(isLoading);
}

void CharmsTutorialResumptionPopupPresenter::Initialize() {
  View().ShowLoading(false);
  View().CancelButton->Clicked += {this, &CharmsTutorialResumptionPopupPresenter::OnCancelled};
}

Task<> CharmsTutorialResumptionPopupPresenter::FinishTutorial() {
  View().ShowLoading(true);
  try {
    // If an earlier answer was lost, the tutorial may have ended already.
    if (_tutorial.ShouldOpenResumptionPopup()) co_await ToTask(_tutorial.FinishTutorial(), Token());
    CloseView();
  } catch (...) {
    // The failure may arrive after the popup has gone, so the view is checked first. The button
    // then works again for another try.
    if (HasView()) View().ShowLoading(false);
  }
}

}  // namespace qs::charms
