#include "client/features/slots/game_screen/ui/game_view_presenter.h"

#include <utility>

#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/meridial_error.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/crash/game_player_audio.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/game_screen/impl/pet_meta_error_handler.h"
#include "client/features/slots/player/slot_exception.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/popups/handler_sets.h"
#include "engine/engine.h"

namespace qs::slots {
namespace {

using app::UIState;

constexpr double kLongSpinSeconds = 60;

bool IsGameRemoved(const std::exception_ptr& failure) {
  const auto saysRemoved = [](const std::exception_ptr& candidate) {
    const auto* refusal = As<network::ApiException>(candidate);
    return refusal && refusal->ErrorCode == network::MeridialError::GameRemoved;
  };
  const auto* outer = As<Exception>(failure);
  return saysRemoved(failure) || (outer && saysRemoved(outer->Inner()));
}

bindings::IBindableProperty<bool>& EffectsMute(const audio::IAudioManager& audio) {
  return audio.GetChannel(audio::AudioChannelType::Sfx).IsMuted();
}

}  // namespace

void GameViewPresenter::Initialize() {
  SubscribeToPlayer();
  _gameHandlers = _container.Create<popups::GameHandlers>();
  _gameHandlers->Start();
  _uiState.UpdateState(UIState::IsPlaying, _player.IsPlaying());
  _uiState.ChangeState(UIState::Preloader, UIState::Game);
  _tutorials.IncrementSlotPlayCount();
  EffectsMute(_audio).Bind(Callback<bool>(this, &GameViewPresenter::OnMuteChanged));
  _engine.OnPause += {this, &GameViewPresenter::OnPause};
  View().BackButtonPressed += {this, &GameViewPresenter::OnBackButtonPressed};
  _uiState.State().OnChange += {this, &GameViewPresenter::OnUiStateChanged};
}

void GameViewPresenter::OnTransitionInFinished() { View().Configure(_player.RenderRect()); }

void GameViewPresenter::Dispose() {
  _gameAudio.StopBackgroundMusic();
  _coins.EndRound(0);
  _zarnel.SetCanSynchronizeDisplayBalance(true);
  _coins.SetCanSynchronizeDisplayBalance(true);
  _zarnel.SynchronizeDisplayBalance();
  _coins.SynchronizeDisplayBalance();
  if (_gameHandlers) _gameHandlers->Dispose();

  // First, or the state changes below would start the crash game's music again.
  _uiState.State().OnChange -= {this, &GameViewPresenter::OnUiStateChanged};
  // A round that the player leaves never reports its end. Game is still on after a reload, and after an exit that
  // skips the lobby's loading screen.
  _uiState.UpdateStates({{UIState::IsPlaying, false}, {UIState::Spinning, false}, {UIState::Game, false}});
}

void GameViewPresenter::SubscribeToPlayer() {
  _player.HomeButtonPressed += {this, &GameViewPresenter::LeaveGame};
  _player.PlayStarted += {this, &GameViewPresenter::OnPlayStarted};
  _player.PlayEnded += {this, &GameViewPresenter::OnPlayEnded};
  _player.SpinStarted += {this, &GameViewPresenter::OnSpinStarted};
  _player.SpinEnded += {this, &GameViewPresenter::OnSpinEnded};
  _player.GameRulesToggled += {this, &GameViewPresenter::OnGameRulesToggled};
  _player.ErrorOccured += {this, &GameViewPresenter::ReloadGameOrRestartApplication};
}

void GameViewPresenter::OnPlayStarted() { _uiState.UpdateState(UIState::IsPlaying, true); }

// In the crash game, a player who has cashed out can already buy coins while the round still runs.
void GameViewPresenter::OnPlayEnded() {
  _coins.SetIsInRound(false);
  _uiState.UpdateState(UIState::IsPlaying, false);
}

void GameViewPresenter::OnSpinStarted(SpinStartedPayload spin) {
  _uiState.UpdateState(UIState::Spinning, true);
  _spinStart = Engine::Current().Time().SinceStart;
  _coins.SetIsInRound(false);
  _coins.SetCanSynchronizeDisplayBalance(true);
  _coins.SynchronizeDisplayBalance();
  _coins.DecrementDisplayBalance(spin.CoinsWithdrawn);
  _coins.SetIsInRound(true);
}

void GameViewPresenter::OnSpinEnded(SpinEndedPayload spin) {
  _uiState.UpdateState(UIState::Spinning, false);
  _coins.EndRound(spin.WinAmount);
}

void GameViewPresenter::OnGameRulesToggled(bool isActive) {
  _areRulesShown = isActive;
  if (isActive) _analytics.LogSlotInfoShown();
}

// The game loader reports a fatal error first, and its popup leads to the lobby. An equal popup is dropped with its
// action, so the actions below run only for an error with a text of its own, or one that the loader ignores.
void GameViewPresenter::ReloadGameOrRestartApplication(std::exception_ptr failure) {
  const auto report = [&](const errors::Error& error, Action afterwards) {
    _errorReporter.Report(error.CloneWithException(failure), std::move(afterwards));
  };
  // Not bound to this presenter: the popup can outlive the screen.
  const Action reload(&_container, [&loader = _gameLoader] { loader.ReloadGame(); });

  if (_petMetaErrors.IsPetMetaReloadException(failure)) return report(*_petMetaErrors.PetMetaReloadError(), reload);
  if (As<INonFatalSlotException>(failure)) return;
  if (IsGameRemoved(failure)) return report(errors::GameError::GameRemovedError(), _restartManager.RestartAction());
  report(errors::GameError::UnhandledGameError(),
         As<SlotException>(failure) ? reload : _restartManager.RestartAction());
}

void GameViewPresenter::OnMuteChanged(bool isMuted) { _player.SetIsMuted(isMuted); }
void GameViewPresenter::OnPause(bool isPaused) { _player.SetIsPaused(isPaused); }

// After so long, a slot game may have stopped to respond. Then its own home button does nothing either. In the crash
// game, a high round takes longer.
void GameViewPresenter::OnBackButtonPressed() {
  // Only a game with the client's bar can be told to close its rules. If it doesn't, the next press leaves it.
  if (std::exchange(_areRulesShown, false) && _player.TryGetSlotBottomBar()) return _player.ToggleGameRules(false);
  const bool isStuck = _player.IsPlaying() && _session.GameProvider() != ProviderEnum::CrashGame &&
                       Engine::Current().Time().SinceStart - _spinStart > kLongSpinSeconds;
  if (_uiState.State().Value()->CanPopupsBeShown || isStuck) LeaveGame();
}

void GameViewPresenter::OnUiStateChanged(std::shared_ptr<const app::StateProperties> state) {
  if (state->Layer != app::UILayer::Root) return;
  if (ShouldStopAudio(_session)) {
    View().StopBackgroundMusic();
  } else {
    _gameAudio.PlayBackgroundMusic();
  }
}

void GameViewPresenter::LeaveGame() { _exitGameCommand.Execute(); }

}  // namespace qs::slots
