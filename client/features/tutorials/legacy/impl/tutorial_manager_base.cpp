/*
 * Watches the UI state and opens tutorial popups by rule. A change leads to Evaluate, which hands
 * the state to the derived class; that one picks a rule with FindDue and passes it to Open. Reset
 * stops the evaluation until the next Startup, but the subscriptions from Initialize and the
 * number of lobby visits stay.
 */
#include "client/features/tutorials/legacy/impl/tutorial_manager_base.h"

#include <algorithm>

#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_model.h"
#include "client/features/tutorials/tutorial_service.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::tutorials {

using app::UIState;

void TutorialManagerBase::Initialize() {
  _uiState.State().OnChange += {this, [this](const auto&) { Evaluate(); }};
  _uiState.StateChanged += {this, &TutorialManagerBase::OnStateChanged};
  // The models are reset later, when all views have closed. Until then, the player seems to be back in the lobby.
  _restarts.RestartOccured += {this, &TutorialManagerBase::Reset};
}

void TutorialManagerBase::Startup() {
  _isStarted = true;
  Evaluate();
}

void TutorialManagerBase::Evaluate() {
  const auto state = _uiState.State().Value();
  if (_isStarted && state) OpenDueTutorial(*state);
}

void TutorialManagerBase::OnStateChanged(UIState from, UIState to) {
  if (!_isStarted) return;
  // Raised once, on the first change to the lobby after Startup, and before Evaluate, since the
  // derived classes open lobby tutorials only when it is above 0.
  if (to == UIState::Lobby && _lobbyVisits == 0) _lobbyVisits = _service.GetIncrementedSessionCount();
  if (from == UIState::Game) OnGameLeft();
  Evaluate();
}

const TutorialManagerBase::Rule* TutorialManagerBase::FindDue(const std::vector<Rule>& rules,
                                                              const app::StateProperties& state) const {
  // Earlier rules win. The result points into the list, which must therefore stay unchanged while
  // the rule is in use.
  const auto found =
      std::ranges::find_if(rules, [&](const Rule& each) { return each.Condition.Check(_tutorials, state); });
  return found == rules.end() ? nullptr : &*found;
}

void TutorialManagerBase::Open(const Rule& rule) {
  const TutorialEvent event = rule.Condition.Event;
  // Refuses a tutorial that is seen or already pending, so repeated evaluations do not open a
  // second popup. Without MarkPopupSeen, the last call below changes nothing, and the pending flag
  // alone holds the popup back.
  if (!_tutorials.SetTutorialPending(event)) return;
  _viewManager.OpenView(rule.Popup,
                        {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(event, nullptr, nullptr))});
  _tutorials.SetTutorialEventIsSeen(event);
}

bool TutorialManagerBase::IsOnLegacyLayer() const {
  return _viewManager.HasViewOnLayer(views::ViewLayerNames::LegacyTutorial);
}

}  // namespace qs::tutorials
