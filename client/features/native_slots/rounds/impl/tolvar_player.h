/*
 * Declares the player that the client holds for one running game, and the factory that makes it.
 * The getters answer from the player's own fields or from a handler, and the setters pass the wish
 * on to the engine. A player is used until Destroy, whose task completes when the handlers and the
 * engine's game have been taken down or that has failed.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/native_slots/rounds/tolvar_player_factory.h"
#include "engine/scene/handle.h"

namespace qs::utils {
class IMainThreadScheduler;
}
namespace qs::slots {
class SlotGameLogger;
}

namespace qs::native_slots {

class ITolvarPlatformFactory;
class PersistentDataHandler;
class TolvarBalanceHandler;
class TolvarBetHandler;
class TolvarInteractivityHandler;
class TolvarJackpotsHandler;
class TolvarSpinHandler;
class TolvarSpinServerHandler;
class TolvarView;
struct ErrorPayload;

// Owns the handlers that do the work of a round, and connects them with the client.
class TolvarPlayer final : public Object, public ITolvarPlayerContext {
 public:
  TolvarPlayer(const TolvarPlayerConfiguration& configuration, std::shared_ptr<slots::ISlotBetConfiguration> bets,
               std::shared_ptr<ITolvarMethods> methods, std::shared_ptr<ITolvarEvents> events);

  // The player shares the methods and events with its caller, so a caller that keeps a copy of the
  // pointer can hold them longer than the player lives. Destroy still disposes the events.
  const std::shared_ptr<ITolvarMethods>& TolvarMethods() const override { return _methods; }
  const std::shared_ptr<ITolvarEvents>& TolvarEvents() const override { return _events; }

  Rectangle RenderRect() const override { return _renderRect; }
  bool IsAutoPlaying() const override;
  void SetIsAutoPlaying(bool isAutoPlaying) override;
  bool IsPlaying() const override;
  // Follows the engine's FeatureStarted and FeatureEnded. TriggerFeature does not change it
  // directly.
  bool IsPlayingFeature() const override { return _isPlayingFeature; }
  // Gives the client's permission alone. It can be true while the engine is disabled because a
  // presented round is not settled yet.
  bool Interactable() const override;
  void SetInteractable(bool isInteractable) override;
  bool IsPaused() const override { return _isPaused; }
  void SetIsPaused(bool isPaused) override;
  bool IsMuted() const override { return _isMuted; }
  void SetIsMuted(bool isMuted) override;
  // Never null, as it is the address of an injected reference. The caller does not own it.
  slots::IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return &_freeSpins; }
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override;

  void Spin() override;
  void SetBet(std::int64_t totalBet) override;
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override;
  // May be called more than once; the destruction runs a single time.
  Task<> Destroy() override;
  void TriggerFeature(int featureId) override;
  void SetSpeed(float speed) override;

 private:
  void Subscribe();
  void OnError(const ErrorPayload* error);

  Task<> RunDestruction();
  Task<> DestroyGame();

  const Rectangle _renderRect;
  const std::shared_ptr<slots::ISlotBetConfiguration> _bets;
  const std::shared_ptr<ITolvarMethods> _methods;
  const std::shared_ptr<ITolvarEvents> _events;
  slots::IFreeSpinProvider& _freeSpins = Inject<slots::IFreeSpinProvider>();

  // Created by the view factory. DestroyGame destroys its owner, not the view by itself.
  Handle<TolvarView> _view;
  // The handlers are filled in the constructor's body, where their order matters, and not in its
  // initializer list. Until then they are null.
  std::shared_ptr<TolvarBetHandler> _betHandler;
  std::shared_ptr<TolvarSpinHandler> _spinHandler;
  std::shared_ptr<TolvarSpinServerHandler> _spinServerHandler;
  std::shared_ptr<TolvarJackpotsHandler> _jackpotsHandler;
  std::shared_ptr<TolvarInteractivityHandler> _interactivityHandler;
  std::shared_ptr<TolvarBalanceHandler> _balanceHandler;
  std::shared_ptr<PersistentDataHandler> _persistentDataHandler;

  bool _isPlayingFeature = false;
  bool _isPaused = false;
  bool _isMuted = false;
  // Empty until the first call of Destroy, which makes it the sign that destruction has begun. It
  // is not cleared afterwards.
  std::optional<CompletionSource<>> _destruction;
};

// Gathers what players have in common, such as the logger and the scheduler, and adds a platform
// of its own to each player it creates.
class TolvarPlayerFactory final : public Object, public ITolvarPlayerFactory {
 public:
  std::shared_ptr<ITolvarPlayerContext> Create(const TolvarPlayerConfiguration& configuration,
                                               std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration) override;

 private:
  Container& _container = Inject<Container>();
  ITolvarPlatformFactory& _platformFactory = Inject<ITolvarPlatformFactory>();
  const std::shared_ptr<slots::SlotGameLogger> _logger = InjectShared<slots::SlotGameLogger>();
  const std::shared_ptr<utils::IMainThreadScheduler> _scheduler = InjectShared<utils::IMainThreadScheduler>();
};

}  // namespace qs::native_slots
