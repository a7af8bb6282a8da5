/*
 * Builds the parts of one running game, routes their events to the client and takes them down
 * again. Calls from the client go to the engine through _methods, or to the handler in charge of
 * the matter. Events come back from the engine and from the spin handlers, and Subscribe raises
 * them again as the player's own. Destroy ends all this once, however often it is called.
 */
#include "client/features/native_slots/rounds/impl/tolvar_player.h"

#include <exception>
#include <utility>

#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_exception.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"
#include "client/features/native_slots/bridge/tolvar_view.h"
#include "client/features/native_slots/loading/persistent_data_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_balance_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_bet_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_interactivity_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_updater.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_server_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_service.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::native_slots {

TolvarPlayer::TolvarPlayer(const TolvarPlayerConfiguration& configuration,
                           std::shared_ptr<slots::ISlotBetConfiguration> bets, std::shared_ptr<ITolvarMethods> methods,
                           std::shared_ptr<ITolvarEvents> events)
    : _renderRect(configuration.RenderRect),
      _bets(std::move(bets)),
      _methods(std::move(methods)),
      _events(std::move(events)) {
  _view = &Inject<ITolvarViewFactory>().Create();
  // A failure in the view reaches the client by the same ErrorOccured as errors of the engine and
  // of the spin server handler.
  _view->Init(_methods, {this, [this](const std::exception_ptr& failure) { ErrorOccured(failure); }});

  // The order of creation is the order in which the handlers hear of an event.
  const auto spinService = Inject<ITolvarSpinServiceFactory>().Create(configuration.GameId);
  // One updater serves both the bet handler and the jackpots handler. They share its ownership, so
  // the player keeps no pointer to it.
  const auto jackpotsUpdater = Make<TolvarJackpotsUpdater>(_methods);
  _betHandler = Make<TolvarBetHandler>(jackpotsUpdater, *_events, _methods, _bets);
  _spinHandler = Make<TolvarSpinHandler>(_methods, *_events);
  // Needs the spin handler, and is itself needed by the jackpots and interactivity handlers below,
  // so these lines cannot be reordered freely.
  _spinServerHandler = Make<TolvarSpinServerHandler>(*_events, _methods, spinService, _spinHandler);
  _jackpotsHandler = Make<TolvarJackpotsHandler>(jackpotsUpdater, *_spinServerHandler, _bets, *_events);
  _interactivityHandler = Make<TolvarInteractivityHandler>(_spinServerHandler, _methods);
  _balanceHandler = Make<TolvarBalanceHandler>(_methods, *_events);
  // Set afterwards because the dependency is circular: the interactivity handler needs the spin
  // server handler, which needs the spin handler. The pointer from get() carries no ownership; the
  // player keeps the object alive.
  _spinHandler->InteractivityProvider = _interactivityHandler.get();

  // Has to follow the creation of the spin handlers, whose events it uses.
  Subscribe();
  _persistentDataHandler =
      Make<PersistentDataHandler>(*_events, configuration.PersistentGameDataFileName,
                                  configuration.PersistentGlobalDataFileName, InjectShared<slots::SlotGameLogger>());
}

// Passes events on to the client's listeners. BalanceInsufficient has two sources, the engine and
// the spin server handler, and both end in the same event of the player.
void TolvarPlayer::Subscribe() {
  _spinHandler->PlayStarted += {this, [this] { PlayStarted(); }};
  _spinHandler->PlayEnded += {this, [this] { PlayEnded(); }};
  _spinHandler->SpinStarted += {this, [this](slots::SpinStartedPayload spin) { SpinStarted(spin); }};
  _spinHandler->SpinEnded += {this, [this](slots::SpinEndedPayload spin) { SpinEnded(spin); }};
  _spinHandler->AutoPlayToggled += {this, [this](bool isOn) { AutoPlayToggled(isOn); }};

  _events->BalanceInsufficient += {this, [this](const auto*) { BalanceInsufficient(); }};
  _events->RequestExitGame += {this, [this] { HomeButtonPressed(); }};
  _events->Error += {this, &TolvarPlayer::OnError};
  _events->NotifyGameRulesActive +=
      {this, [this](const NotifyGameRulesActivePayload* rules) { GameRulesToggled(Required(rules).ActiveState); }};
  _events->FeatureStarted += {this, [this] {
                                // Set before the event is raised, so that a listener that asks
                                // IsPlayingFeature already gets true. The end of a feature keeps
                                // the same order and gives false.
                                _isPlayingFeature = true;
                                PlayFeatureStarted();
                              }};
  _events->FeatureEnded += {this, [this] {
                              _isPlayingFeature = false;
                              PlayFeatureEnded();
                            }};

  _spinServerHandler->BalanceInsufficient += {this, [this] { BalanceInsufficient(); }};
  _spinServerHandler->ErrorOccured += {this, [this](const std::exception_ptr& failure) { ErrorOccured(failure); }};
}

// Wraps the engine's error in an exception without throwing it. The type tells listeners whether
// the error is fatal, and both types carry the code and the message.
void TolvarPlayer::OnError(const ErrorPayload* payload) {
  const ErrorPayload& error = Required(payload);
  ErrorOccured(error.Fatal ? std::make_exception_ptr(FatalTolvarException(error.Code, error.Message))
                           : std::make_exception_ptr(NonFatalTolvarException(error.Code, error.Message)));
}

bool TolvarPlayer::IsAutoPlaying() const { return _spinHandler->IsAutoPlaying(); }
void TolvarPlayer::SetIsAutoPlaying(bool isAutoPlaying) { _spinHandler->SetIsAutoPlaying(isAutoPlaying); }
bool TolvarPlayer::IsPlaying() const { return _spinHandler->IsPlaying(); }
bool TolvarPlayer::Interactable() const { return _interactivityHandler->Interactable(); }
void TolvarPlayer::SetInteractable(bool isInteractable) { _interactivityHandler->SetInteractable(isInteractable); }

void TolvarPlayer::SetIsPaused(bool isPaused) {
  // Remembers what the client asked for, which is what IsPaused returns; the engine is not asked.
  // Setting the same value twice sends it twice. SetIsMuted works alike.
  _isPaused = isPaused;
  _methods->SetPaused(isPaused);
}

void TolvarPlayer::SetIsMuted(bool isMuted) {
  _isMuted = isMuted;
  _methods->SetMuted(isMuted);
}

std::shared_ptr<slots::IBetConfiguration> TolvarPlayer::BetConfiguration() const { return _bets; }

void TolvarPlayer::Spin() { _methods->Spin(); }
// Sends the bet to the engine only. BetConfiguration reports it once the engine has answered with
// StakeChanged.
void TolvarPlayer::SetBet(std::int64_t totalBet) { _betHandler->SetBet(totalBet); }
void TolvarPlayer::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  _betHandler->SetMinMaxBets(minBet, maxBet);
}
void TolvarPlayer::TriggerFeature(int featureId) { _methods->TriggerFeature(featureId); }
void TolvarPlayer::SetSpeed(float speed) { _methods->SetTimerModifier(speed); }

// The first call starts the destruction, and later calls get a task of the same completion, so
// they share its result or its failure.
Task<> TolvarPlayer::Destroy() {
  if (!_destruction) {
    // Filled before the work starts, so that a call to Destroy made during the work finds it and
    // does not start a second run.
    _destruction.emplace();
    Spawn(RunDestruction());
  }
  return _destruction->GetTask();
}

// Holds back a failure until the events are disposed, and only then completes the task. Whoever
// awaits Destroy therefore goes on after the engine's events have been shut off, whether it
// succeeded or not.
Task<> TolvarPlayer::RunDestruction() {
  std::exception_ptr failure;
  try {
    co_await DestroyGame();
  } catch (...) {
    failure = std::current_exception();
  }
  _events->Dispose();  // even after a failure, or the engine would go on to call a game that is gone
  failure ? _destruction->TrySetException(failure) : _destruction->TrySetResult();
}

Task<> TolvarPlayer::DestroyGame() {
  // The view goes first, and the engine's game is destroyed after the end of the frame at the
  // earliest.
  if (_view) qs::Destroy(_view->Owner());
  co_await EndOfFrame();
  Retire();  // ends the player's subscriptions
  // Comes after Retire, so that events raised while the engine destroys its game no longer reach
  // the client through the player.
  _methods->DestroyGame();
  _betHandler->Dispose();
  _spinHandler->Dispose();
  _spinServerHandler->Dispose();
  _jackpotsHandler->Dispose();
  _balanceHandler->Dispose();
  _persistentDataHandler->Dispose();
  _interactivityHandler->Dispose();
}

// Creates a new platform for each player. The methods and the events are made from that same
// platform, so that calls and events belong to one game. The methods get a shared pointer to it,
// the events only a reference.
std::shared_ptr<ITolvarPlayerContext> TolvarPlayerFactory::Create(
    const TolvarPlayerConfiguration& configuration, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration) {
  const std::shared_ptr<ITolvarPlatform> platform = _platformFactory.Create();
  return _container.Create<TolvarPlayer>(configuration, std::move(betConfiguration),
                                         MakeTolvarMethods(platform, _logger),
                                         MakeTolvarEvents(*platform, _logger, _scheduler));
}

}  // namespace qs::native_slots
