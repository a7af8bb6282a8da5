/*
 * Runs one session of a script game behind a single player object. The constructor builds the
 * bridge to the game, then the handlers, and then forwards their events as the player's own.
 * Commands of the client go straight to the game, through a handler, or as button clicks once the
 * bottom bar is set up. Destroy takes it all down at most once, with the game itself last. The
 * factory sets the analytics ids before it creates a player.
 */
#include "client/features/script_slots/player/impl/pellacor_player.h"

#include <utility>

#include "client/core/app/catch_up.h"
#include "client/features/script_rendering/button_deck/events.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/bridge/pellacor_platform.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"
#include "client/features/script_slots/connection/pellacor_connectivity_handler.h"
#include "client/features/script_slots/connection/pellacor_keyboard_handler.h"
#include "client/features/script_slots/connection/pellacor_server_response_handler.h"
#include "client/features/script_slots/pellacor_connection_retry_policy.h"
#include "client/features/script_slots/pellacor_input_transform_provider.h"
#include "client/features/script_slots/player/impl/bottom_bar_handler.h"
#include "client/features/script_slots/player/impl/pellacor_balance_handler.h"
#include "client/features/script_slots/player/impl/pellacor_bet_handler.h"
#include "client/features/script_slots/player/impl/pellacor_error_handler.h"
#include "client/features/script_slots/player/impl/pellacor_free_spin_handler.h"
#include "client/features/script_slots/player/impl/pellacor_interactability_handler.h"
#include "client/features/script_slots/player/impl/pellacor_jackpots_handler.h"
#include "client/features/script_slots/player/impl/pellacor_spin_handler.h"
#include "client/features/script_slots/player/ui/pellacor_input_handler.h"
#include "client/features/slots/game_screen/slot_bottom_bar.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/input_validation.h"

namespace qs::script_slots {

using script_rendering::ButtonId;

// The bridge objects are built from _platform and _logger, which have initializers in the class
// and are declared earlier, so they are ready by then. The handlers share these bridge objects and
// must be created after them.
PellacorPlayer::PellacorPlayer(const PellacorPlayerConfiguration& configuration,
                               std::shared_ptr<slots::ISlotBetConfiguration> bets)
    : _configuration(configuration),
      _bets(std::move(bets)),
      _methods(MakePellacorMethods(_platform, _logger)),
      _events(MakePellacorEvents(*_platform, _logger)) {
  const auto analytics = InjectShared<IPellacorAnalyticsService>();
  GameObject& inputRoot = *Inject<IPellacorInputTransformProvider>().GetInputTransformRoot();

  // The order of creation is the order in which the handlers hear of an event.
  _betHandler = Make<PellacorBetHandler>(*_events, _methods, _bets);
  // Created before the free spin handler, so on a change of bet the jackpots are refreshed before
  // the free spin offer is renewed. Both need the bet handler to exist.
  _jackpotsHandler = Make<PellacorJackpotsHandler>(*_events, _methods, _betHandler);
  _serverResponseHandler = Make<PellacorServerResponseHandler>(_events, InjectShared<slots::IPublisher>(), _logger);
  _freeSpinHandler = Make<PellacorFreeSpinHandler>(*_events, _methods, _betHandler, configuration.GameCategory);
  // Takes the free spin handler, which therefore has to be created first.
  _spinHandler = Make<PellacorSpinHandler>(*_events, _methods, _serverResponseHandler, _freeSpinHandler);
  _balanceHandler = Make<PellacorBalanceHandler>(*_events, _methods);
  _connectivityHandler =
      Make<PellacorConnectivityHandler>(_events, _methods, InjectShared<IPellacorConnectionRetryPolicy>(), analytics,
                                        InjectShared<IPellacorConnectionStatusListener>());
  // Binds to the connection status in its constructor and keeps no reference to the connectivity
  // handler, unlike the interactability handler below, which shares ownership of it.
  _errorHandler = Make<PellacorErrorHandler>(*_events, analytics, *_connectivityHandler);
  _interactabilityHandler = Make<PellacorInteractabilityHandler>(_methods, _connectivityHandler);
  _keyboardHandler = Make<PellacorKeyboardHandler>(
      _events, _methods, InjectShared<IPellacorKeyboardProvider>(),
      std::make_shared<slots::SlotMetaInputValidator>(InjectShared<slots::SlotMetaInputValidationCollection>()),
      inputRoot);

  // Must follow the creation of the handlers, as it dereferences the spin and error handlers. For
  // the game's own events it also puts the player after the handlers that subscribed in their
  // constructors.
  Subscribe();
  _inputHandler = &PellacorInputHandler::Create(inputRoot, _platform);
}

// Ties the subscriptions to this object, so that one Retire in Dispose ends them together.
void PellacorPlayer::Subscribe() {
  _spinHandler->PlayStarted += {this, [this] { PlayStarted(); }};
  _spinHandler->PlayEnded += {this, [this] { PlayEnded(); }};
  _spinHandler->SpinStarted += {this, [this](slots::SpinStartedPayload spin) { SpinStarted(spin); }};
  _spinHandler->SpinEnded += {this, [this](slots::SpinEndedPayload spin) { SpinEnded(spin); }};
  _spinHandler->AutoPlayToggled += {this, [this](bool isOn) { AutoPlayToggled(isOn); }};
  _errorHandler->ErrorOccured += {this, [this](const std::exception_ptr& failure) { ErrorOccured(failure); }};

  _events->PlayFeatureStarted += {this, [this] {
                                    // Set before the event is raised, so a listener that asks
                                    // IsPlayingFeature gets true; the end of the feature works the
                                    // same way with false.
                                    _isPlayingFeature = true;
                                    PlayFeatureStarted();
                                  }};
  _events->PlayFeatureEnded += {this, [this] {
                                  _isPlayingFeature = false;
                                  PlayFeatureEnded();
                                }};
  _events->BalanceInsufficient += {this, [this](const BalanceInsufficientPayload& bet) {
                                     // If the game had enough, its server refused the bet: it knows a lower balance.
                                     if (bet.Balance >= bet.Stake) _catchUp.Fetch("/game_updates");
                                     BalanceInsufficient();
                                   }};
  _events->RequestExitGame += {this, [this] { HomeButtonPressed(); }};
  _events->NotifyGameRulesActive +=
      {this, [this](const NotifyGameRulesActivePayload& rules) { GameRulesToggled(rules.IsActive); }};
}

// From here on Spin goes through the button deck, and the bet and rules commands, which do nothing
// before this call, start to work.
void PellacorPlayer::InitializeBottomBar(script_rendering::IGameStatusManager& buttons) {
  _bottomBarHandler = Make<BottomBarHandler>(buttons, _configuration.SlotBottomBar);
}

bool PellacorPlayer::IsAutoPlaying() const { return _spinHandler->IsAutoPlaying(); }
void PellacorPlayer::SetIsAutoPlaying(bool isAutoPlaying) { _spinHandler->SetIsAutoPlaying(isAutoPlaying); }
bool PellacorPlayer::IsPlaying() const { return _spinHandler->IsPlaying(); }
bool PellacorPlayer::Interactable() const { return _interactabilityHandler->Interactable(); }
void PellacorPlayer::SetInteractable(bool isInteractable) { _interactabilityHandler->SetInteractable(isInteractable); }

// The flag records the last request of the client, and the game is told even if the value is
// unchanged. IsPaused does not ask the game.
void PellacorPlayer::SetIsPaused(bool isPaused) {
  _isPaused = isPaused;
  _methods->SetPaused(isPaused);
}

void PellacorPlayer::SetIsMuted(bool isMuted) {
  _isMuted = isMuted;
  _methods->SetMuted(isMuted);
}

std::shared_ptr<slots::IBetConfiguration> PellacorPlayer::BetConfiguration() const { return _bets; }

// With a bottom bar the spin is a press of the game's button, so the button deck handles it like
// one; without it the game is asked directly.
void PellacorPlayer::Spin() { _bottomBarHandler ? _bottomBarHandler->Click(ButtonId::Spin) : _methods->Spin(); }
// The request does not change the bet by itself: the ladder follows when the game reports its
// stake.
void PellacorPlayer::SetBet(std::int64_t totalBet) { _betHandler->SetBet(totalBet); }
void PellacorPlayer::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  _betHandler->SetMinMaxBets(minBet, maxBet);
}
void PellacorPlayer::TriggerFeature(int featureId) { _methods->TriggerFeature(featureId); }
// Leaves the game's speed as it is and logs a warning, so callers need not check for support.
void PellacorPlayer::SetSpeed(float) {
  _logger->Log("PellacorPlayer", slots::LogLevel::Warning, "SetSpeed: method is not supported, skipped");
}

void PellacorPlayer::CancelKeyboardInput() { _keyboardHandler->CancelKeyboardInput(); }

std::shared_ptr<const slots::SlotBottomBarState> PellacorPlayer::TryGetSlotBottomBar() const {
  return _configuration.SlotBottomBar;
}
// Entering and leaving the rules are two different buttons, so the flag picks the button instead
// of being passed on. GameRulesToggled is raised by the game's own notification, not here.
void PellacorPlayer::ToggleGameRules(bool enabled) {
  if (_bottomBarHandler) _bottomBarHandler->Click(enabled ? ButtonId::GameRulesEnter : ButtonId::GameRulesExit);
}
void PellacorPlayer::IncreaseBet() {
  if (_bottomBarHandler) _bottomBarHandler->Click(ButtonId::BetIncrement);
}
void PellacorPlayer::DecreaseBet() {
  if (_bottomBarHandler) _bottomBarHandler->Click(ButtonId::BetDecrement);
}
void PellacorPlayer::SetMaxBet() {
  if (_bottomBarHandler) _bottomBarHandler->Click(ButtonId::MaxBet);
}

// The exchange makes a second call harmless: it skips Dispose and returns a finished task again.
// The work is done synchronously, so there is nothing left to wait for.
Task<> PellacorPlayer::Destroy() {
  if (!std::exchange(_isDisposed, true)) Dispose();
  return Task<>::FromResult();
}

// The question whether a round is running has to come first, while the spin handler is still
// active. The player retires before the handlers are disposed, so nothing they raise on the way
// down reaches its listeners. The events and the game go last, after the handlers that use them.
void PellacorPlayer::Dispose() {
  // Nobody hears how the round ends, and whether it has used up a free spin.
  if (IsPlaying()) _catchUp.Fetch("/game_updates");
  // The qualified name is needed, because the member Destroy hides the free function. It removes
  // the owner of the input handler, not just the handler.
  if (_inputHandler) qs::Destroy(_inputHandler->Owner());
  Retire();  // ends the player's subscriptions
  if (_bottomBarHandler) _bottomBarHandler->Dispose();
  _serverResponseHandler->Dispose();
  _betHandler->Dispose();
  _spinHandler->Dispose();
  _jackpotsHandler->Dispose();
  _balanceHandler->Dispose();
  _freeSpinHandler->Dispose();
  _errorHandler->Dispose();
  _interactabilityHandler->Dispose();
  _connectivityHandler->Dispose();
  _keyboardHandler->Dispose();
  _events->Dispose();
  _methods->DestroyGame();
}

std::shared_ptr<IPellacorPlayerContext> PellacorPlayerFactory::CreatePlayer(
    const PellacorPlayerConfiguration& configuration, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration) {
  // Set before the player is created, because its constructor hands this service to the
  // connectivity and error handlers, and what they log should belong to this game and session.
  _container.Get<IPellacorAnalyticsService>().GameAnalyticsData = {configuration.GameId, configuration.GameSessionId};
  const auto player = _container.Create<PellacorPlayer>(configuration, std::move(betConfiguration));
  _current = player;
  return player;
}

}  // namespace qs::script_slots
