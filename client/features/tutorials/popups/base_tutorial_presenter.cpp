/*
 * Takes a tutorial popup from its payload to its end. SetPayload logs and records the tutorial,
 * raises the Tutorial state, and then pauses the game or listens to it. Clicks, game events, state
 * changes, the manager and restarts lead to ClosePopup, while a replaced or disposed view goes
 * through Leave. As long as _payload is set, the popup still has something to give back; both ways
 * out empty it through Release, so this happens once per payload.
 */
#include "client/features/tutorials/popups/base_tutorial_presenter.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/tutorial_location.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::tutorials {

using app::UIState;

namespace {

// These explain the running game, and close when the player follows them.
bool IsInGame(TutorialEvent event) {
  return event == TutorialEvent::LetsSpin || event == TutorialEvent::BonusReady || event == TutorialEvent::BetUp;
}

}  // namespace

void BaseTutorialPresenter::SetPayload(CreateTutorialViewPayload payload) {
  payload.TolvarRect = _player.RenderRect();
  _payload = std::move(payload);
  SetUpTutorial();
  View().Configure(*_payload);
}

void BaseTutorialPresenter::Initialize() {
  IgnoreBackButton = true;
  View().TutorialButtonClicked += {this, &BaseTutorialPresenter::OnInteraction};
  View().TutorialCloseRequested += {this, &BaseTutorialPresenter::OnInteraction};
  View().SubjectNotFound += {this, &BaseTutorialPresenter::CloseView};
  View().TutorialContainerReset += {this, &BaseTutorialPresenter::OnDismissed};
  _manager.RequestClose += {this, &BaseTutorialPresenter::OnCloseRequest};
  _restarts.RestartOccured += {this, &BaseTutorialPresenter::ClosePopup};
  _uiState.State().OnChange += {this, &BaseTutorialPresenter::OnStateChanged};
}

// Another tutorial popup can replace this one. It pauses the game before this view is disposed, so don't wait for that.
void BaseTutorialPresenter::OnTransitionOutStarted() { Leave(); }

void BaseTutorialPresenter::Leave() {
  if (!_payload) return;
  Release();
  _uiState.UpdateState(UIState::Tutorial, false);
}

void BaseTutorialPresenter::SetUpTutorial() {
  // Kept apart from _payload, which Release empties, so that OnDismissed can still report the
  // tutorial after the popup has closed.
  _event = _payload->TutorialEvent;
  _analytics.LogTutorialShownEvent(*_event, TutorialLocation(_uiState, _session));
  // Without a configuration, nothing is recorded as seen at this point and no other popup follows.
  if (const auto& configuration = _payload->Configuration) {
    if (configuration->MarkPopupSeen) _tutorials.SetTutorialEventIsSeen(*_event);
    if (configuration->Category == TutorialCategory::Collectables) {
      _tutorialsV3.SetCollectablesTutorialSeenFlag(*_event);
    }
    if (configuration->Event == TutorialEvent::PiggyBankStampsIntro) _tutorialsV3.SetPigletBankIntroSeenFlag();
    _popupAfterClose = configuration->InvokeAfterClose;
  }
  _uiState.UpdateState(UIState::Tutorial, true);
  // In-game tutorials need a running game, as its events close them. UnlockZarnelStrikes neither
  // pauses the game nor listens to it.
  if (IsInGame(*_event)) {
    ListenToGame();
  } else if (_event != TutorialEvent::UnlockZarnelStrikes) {
    _player.SetIsPaused(true);
  }
  _tutorials.DequeueTutorialPopup(*_event);
}

void BaseTutorialPresenter::ListenToGame() {
  _player.PlayStarted += {this, &BaseTutorialPresenter::ClosePopup};
  _player.BalanceInsufficient += {this, &BaseTutorialPresenter::ClosePopup};
  _player.GameRulesToggled += {this, &BaseTutorialPresenter::OnGameRulesToggled};
  _bets = _player.BetConfiguration();
  // There may be no bet configuration; the other three signals still close the popup then.
  if (_bets) _bets->TotalBetChanged += {this, &BaseTutorialPresenter::ClosePopup};
}

void BaseTutorialPresenter::ClosePopup() {
  if (!_payload) return CloseView();  // it was opened by a screen, not as a tutorial
  Log::Info(this, "Tutorial popup closed");
  // Read now, because Release empties the payload.
  const TutorialEvent event = _payload->TutorialEvent;
  // Comes before CloseView and UpdateState. If they lead back to Leave or OnStateChanged, these
  // find no payload and return.
  Release();
  // Closing either of the two marks both, after which CanOpenOutOfCoinsTutorial refuses.
  if (event == TutorialEvent::OutOfCoins || event == TutorialEvent::BonusReady) {
    _tutorials.SetTutorialEventIsSeen(TutorialEvent::OutOfCoins);
    _tutorials.SetTutorialEventIsSeen(TutorialEvent::BonusReady);
  }
  CloseView();
  _uiState.UpdateState(UIState::Tutorial, false);
}

void BaseTutorialPresenter::Release() {
  // Needs a payload, which both callers check. It is taken out before CloseAction runs, so a call
  // back into Leave does nothing.
  const auto payload = std::exchange(_payload, std::nullopt);
  if (payload->CloseAction) payload->CloseAction();
  _player.SetIsPaused(false);
}

void BaseTutorialPresenter::OnInteraction() {
  // Only a click or a close request from the view opens the following popup. When the game, a
  // state or a restart closes this one, nothing follows.
  InvokePopupAfterClose();
  ClosePopup();
}

void BaseTutorialPresenter::InvokePopupAfterClose() {
  // Taken out on reading, so a second click can't open it again.
  switch (const PopupType popup = std::exchange(_popupAfterClose, PopupType::None)) {
    case PopupType::None:
      return;
    case PopupType::CollectablesHome:
      return _openCollectables.Execute(true, "");
    default:
      Log::Warn(this, "Unsupported PopupType: {0}", EnumName(popup));
  }
}

void BaseTutorialPresenter::OnDismissed(bool isSkipped) {
  // Also taken out, so a tutorial is logged as dismissed at most once.
  const auto event = std::exchange(_event, std::nullopt);
  if (!event) return;
  _analytics.LogTutorialDismissed(*event, TutorialLocation(_uiState, _session), isSkipped);
  if (isSkipped) _tutorials.SkipTutorial(*event);
}

void BaseTutorialPresenter::OnCloseRequest(TutorialEvent event) {
  // An empty _event equals no event, so a request without a tutorial set up here is ignored.
  if (_event == event) ClosePopup();
}

void BaseTutorialPresenter::OnGameRulesToggled(bool areShown) {
  if (areShown) ClosePopup();
}

void BaseTutorialPresenter::OnStateChanged(const std::shared_ptr<const app::StateProperties>&) {
  if (!_payload || !_payload->Configuration) return;
  const auto& states = std::views::reverse(_uiState.States());
  // Searches from the end of the list and passes over the Tutorial layer, so that tutorials don't
  // close each other through this rule.
  const auto latest = std::ranges::find_if(
      states, [](const auto& each) { return each.IsActive && each.Layer != app::UILayer::Tutorial; });
  if (latest == states.end()) return;
  const UIState closesOnEnter = _payload->Configuration->CloseOnStateEnter;
  const UIState closesOnExit = _payload->Configuration->CloseOnStateExit;
  // None switches a rule off. With Lobby as the state to enter, the popup closes once Lobby is the
  // latest; with Game as the state to exit, it closes once the latest is anything else.
  if (closesOnEnter != UIState::None && closesOnEnter == latest->State) {
    ClosePopup();
  } else if (closesOnExit != UIState::None && closesOnExit != latest->State) {
    ClosePopup();
  }
}

}  // namespace qs::tutorials
