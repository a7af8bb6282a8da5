/*
 * Declares the model that holds the state of the fly-ins between the screens that request them and
 * the controller that shows them. Payloads held for an orientation change move to the pending
 * queue, from there one by one to the active list, and leave it when they finish. Two maps record
 * where each item type lands and which counter shows it, while the injected services handle
 * balances, sound and changes of screen state.
 */
#pragma once

#include <deque>
#include <map>
#include <set>

#include "base/container.h"
#include "base/task.h"
#include "client/core/app/ui_state.h"
#include "client/core/wiring/model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "engine/scene/handle.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::audio {
class IAudioManager;
}
namespace qs::views {
class IQuellstarOrientationManager;
}
namespace qs::wallet {
class IUncollectedOrbWalletModel;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::effects {

class CollectionAnimationModel final : public Model, public ICollectionAnimationModel {
 public:
  void Initialize() override;
  void Reset() override;

  collections::IBindableProperty<Payload>& FlyThroughPayload() override { return _flyThroughPayload; }
  bool HasActiveCollectionAnimation() const override;
  bool CanCreateAnimation() const override { return _canCreateAnimation; }
  void SetCanCreateAnimation(bool canCreate) override;

  RectTransform* GetTarget(CollectionItemType type) const override;
  void RegisterTarget(CollectionItemType type, RectTransform& target) override;
  void RegisterTargets(const RecordList<AnimationTargetDefinition>& targets) override;
  void RemoveTarget(CollectionItemType type, RectTransform& target) override;
  void RegisterIncrementalCurrencyComponent(CollectionItemType type,
                                            widgets::BaseIncrementalCurrencyComponent& display) override;
  void RemoveIncrementalCurrencyComponent(CollectionItemType type,
                                          widgets::BaseIncrementalCurrencyComponent& display) override;
  void OnAnimationTargetsRemoved() override { AnimationTargetsRemoved(); }

  void CreateCollectionAnimation(Payload payload, std::int64_t amount) override;
  void CreateCollectionAnimations(const std::vector<Payload>& payloads) override;
  void CreateCollectionAnimationsWithOrientationChange(const std::vector<Payload>& payloads) override;
  void CompleteCollectionAnimation(Payload payload) override;

  void SynchronizeAllWalletsDisplayBalances() override;
  std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) override;

 private:
  using Counter = widgets::BaseIncrementalCurrencyComponent;

  // Returns false if the payload has no known destination.
  bool FindDestination(CollectionAnimationPayload& payload) const;
  // Completes a payload that cannot fly.
  void Skip(const CollectionAnimationPayload& payload);
  // Call this once the payload is no longer in _activeAnimations. Otherwise it finds itself there
  // and keeps its own balance locked.
  void UnlockWithoutLanding(const CollectionAnimationPayload& payload);
  // Null if no counter is registered or if it has been destroyed. In both cases there is nothing
  // to wait for.
  Counter* GetCounter(CollectionItemType type) const;
  bool MustWaitForCounter(const CollectionAnimationPayload& payload) const;
  void SetDisplayBalanceUpdateLocked(CollectionItemType type, bool isLocked, std::int64_t amount = 0);

  // Takes the payload by value, because the coroutine can outlive the call that spawned it, and a
  // reference might dangle after the first suspension.
  Task<> FinishAfterCounting(Payload payload);
  void Finish(const Payload& payload);
  void CreateNextPendingAnimation();

  void OnOrientationChanged(bool isPortrait);
  void OnUiStateChanged(app::UIState from, app::UIState to);

  // Handles rather than pointers: a target destroyed without being removed reads as null, as if
  // none were registered.
  std::map<CollectionItemType, Handle<RectTransform>> _targets;
  std::map<CollectionItemType, Handle<Counter>> _counters;
  // Reset when flights are dropped, so that a listener added later is not handed a payload that
  // will never land.
  collections::ResettableMutableBindableProperty<Payload> _flyThroughPayload;
  // Includes items that have landed but whose counter is still counting, so the queue does not
  // move on before Finish.
  std::vector<Payload> _activeAnimations;
  std::deque<Payload> _pendingAnimations;
  std::vector<Payload> _waitingForOrientationChange;
  bool _canCreateAnimation = true;
  // A set, so that several landings of one type lead to a single unlock.
  std::set<CollectionItemType> _landedUncounted;  // while that was false

  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  wallet::IUncollectedOrbWalletModel& _orbWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
};

}  // namespace qs::effects
