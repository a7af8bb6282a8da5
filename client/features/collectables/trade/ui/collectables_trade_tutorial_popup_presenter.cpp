/*
 * Records that the trading tutorial was shown and holds the Tutorial UI state while its popup is
 * up. SetPayload does the bookkeeping and switches the state on. EndTutorial switches it off,
 * either when the closing transition starts or at disposal, whichever comes first.
 */
#include "client/features/collectables/trade/ui/collectables_trade_tutorial_popup_presenter.h"

#include <utility>

#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/features/tutorials/tutorial_location.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::collectables {

using app::UIState;
using tutorials::TutorialEvent;

void CollectablesTradeTutorialPopupPresenter::SetPayload(tutorials::CreateTutorialViewPayload payload) {
  constexpr auto event = TutorialEvent::CollectablesTrade;
  // The location is worked out from the UI state, so it is logged before that state is changed to
  // Tutorial below.
  _analytics.LogTutorialShownEvent(event, tutorials::TutorialLocation(_uiState, _session));
  if (payload.Configuration && payload.Configuration->MarkPopupSeen) _tutorials.SetTutorialEventIsSeen(event);
  _tutorialsV3.SetCollectablesTutorialSeenFlag(event);
  _uiState.UpdateState(UIState::Tutorial, true);
  _isActive = true;
  _tutorials.DequeueTutorialPopup(event);
}

void CollectablesTradeTutorialPopupPresenter::Initialize() {
  View().CloseClicked += {this, &CollectablesTradeTutorialPopupPresenter::CloseView};
}

// Another tutorial can replace this one, and is active before this view is disposed.
void CollectablesTradeTutorialPopupPresenter::OnTransitionOutStarted() { EndTutorial(); }

void CollectablesTradeTutorialPopupPresenter::EndTutorial() {
  // A second call finds false and does nothing, so it does not switch off the state of a tutorial
  // that has followed.
  if (std::exchange(_isActive, false)) _uiState.UpdateState(UIState::Tutorial, false);
}

}  // namespace qs::collectables
