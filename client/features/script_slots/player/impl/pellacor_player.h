/*
 * Declares the player that the factory hands out, which serves as the player context, the keyboard
 * canceller and the decoupled bottom bar in one object. Simple state is answered from fields here,
 * and other queries go to the handler that knows the answer. The order of the members matters,
 * since later ones are built from earlier ones.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "base/container.h"
#include "client/features/script_slots/player/pellacor_player_factory.h"
#include "client/features/slots/player/decoupled_bottom_bar.h"
#include "engine/scene/handle.h"

namespace qs::app {
class ICatchUp;
}
namespace qs::slots {
class SlotGameLogger;
}

namespace qs::script_slots {

class BottomBarHandler;
class IPellacorPlatform;
class PellacorBalanceHandler;
class PellacorBetHandler;
class PellacorConnectivityHandler;
class PellacorErrorHandler;
class PellacorFreeSpinHandler;
class PellacorInputHandler;
class PellacorInteractabilityHandler;
class PellacorJackpotsHandler;
class PellacorKeyboardHandler;
class PellacorServerResponseHandler;
class PellacorSpinHandler;

// Owns the handlers that follow the game, and connects them with the client.
class PellacorPlayer final : public Object,
                             public IPellacorPlayerContext,
                             public slots::IKeyboardCanceller,
                             public slots::IDecoupledBottomBar {
 public:
  PellacorPlayer(const PellacorPlayerConfiguration& configuration, std::shared_ptr<slots::ISlotBetConfiguration> bets);

  // The shared pointers are exposed by reference; a caller that needs them beyond the player's
  // lifetime has to copy them. The game behind them is destroyed along with the player's session
  // even so.
  const std::shared_ptr<IPellacorMethods>& PellacorMethods() const override { return _methods; }
  const std::shared_ptr<IPellacorEvents>& PellacorEvents() const override { return _events; }
  void InitializeBottomBar(script_rendering::IGameStatusManager& buttons) override;

  Rectangle RenderRect() const override { return _configuration.RenderRect; }
  bool IsAutoPlaying() const override;
  void SetIsAutoPlaying(bool isAutoPlaying) override;
  bool IsPlaying() const override;
  bool IsPlayingFeature() const override { return _isPlayingFeature; }
  bool Interactable() const override;
  void SetInteractable(bool isInteractable) override;
  bool IsPaused() const override { return _isPaused; }
  void SetIsPaused(bool isPaused) override;
  bool IsMuted() const override { return _isMuted; }
  void SetIsMuted(bool isMuted) override;
  // Points to an injected provider that the player does not own.
  slots::IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return &_freeSpinProvider; }
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override;

  void Spin() override;
  void SetBet(std::int64_t totalBet) override;
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override;
  Task<> Destroy() override;
  void TriggerFeature(int featureId) override;
  void SetSpeed(float speed) override;

  void CancelKeyboardInput() override;

  std::shared_ptr<const slots::SlotBottomBarState> TryGetSlotBottomBar() const override;
  void ToggleGameRules(bool enabled) override;
  void IncreaseBet() override;
  void DecreaseBet() override;
  void SetMaxBet() override;

 private:
  // Called once, at the end of construction, when the handlers exist.
  void Subscribe();
  // Reached through Destroy, which guards against a second run.
  void Dispose();

  // A copy, so the caller's configuration need not outlive the constructor.
  const PellacorPlayerConfiguration _configuration;
  // The same ladder that the bet handler uses, so BetConfiguration shows the bets it reports.
  const std::shared_ptr<slots::ISlotBetConfiguration> _bets;
  const std::shared_ptr<slots::SlotGameLogger> _logger = InjectShared<slots::SlotGameLogger>();
  slots::IFreeSpinProvider& _freeSpinProvider = Inject<slots::IFreeSpinProvider>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();

  // Has to stay above _methods and _events, as does _logger: members are initialized in the order
  // of declaration, and both are created from these two.
  const std::shared_ptr<IPellacorPlatform> _platform = InjectShared<IPellacorPlatform>();
  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<IPellacorEvents> _events;

  // The handlers are filled in by the constructor body and stay set until the player is gone;
  // Dispose stops them but does not reset the pointers.
  std::shared_ptr<PellacorBetHandler> _betHandler;
  std::shared_ptr<PellacorJackpotsHandler> _jackpotsHandler;
  std::shared_ptr<PellacorServerResponseHandler> _serverResponseHandler;
  std::shared_ptr<PellacorFreeSpinHandler> _freeSpinHandler;
  std::shared_ptr<PellacorSpinHandler> _spinHandler;
  std::shared_ptr<PellacorBalanceHandler> _balanceHandler;
  std::shared_ptr<PellacorConnectivityHandler> _connectivityHandler;
  std::shared_ptr<PellacorErrorHandler> _errorHandler;
  std::shared_ptr<PellacorInteractabilityHandler> _interactabilityHandler;
  std::shared_ptr<PellacorKeyboardHandler> _keyboardHandler;
  std::shared_ptr<BottomBarHandler> _bottomBarHandler;  // null until InitializeBottomBar
  // A handle instead of ownership: the component belongs to a game object, which Dispose destroys
  // if the handle is still set.
  Handle<PellacorInputHandler> _inputHandler;

  // Follows the start and end events of the game, while the two flags below hold what the client
  // last asked for.
  bool _isPlayingFeature = false;
  bool _isPaused = false;
  bool _isMuted = false;
  // Set before Dispose runs, so a call of Destroy made during the teardown does not start it
  // again.
  bool _isDisposed = false;
};

}  // namespace qs::script_slots
