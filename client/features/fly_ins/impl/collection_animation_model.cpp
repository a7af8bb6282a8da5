/*
 * Runs the flights and their queue, and holds back displayed balances until the items land.
 * CreateCollectionAnimation finds a destination, lists the payload as active, locks its balance
 * and publishes it. The listener answers with CompleteCollectionAnimation, which unlocks the
 * balance and leads to Finish, at once or after the counter has stopped. Finish raises the events
 * and starts the next pending payload, so each landing moves the queue on. A payload without a
 * destination goes through Skip, which raises the same events.
 */
#include "client/features/fly_ins/impl/collection_animation_model.h"

#include <algorithm>
#include <optional>

#include "base/container.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_manager.h"
#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"

namespace qs::effects {
namespace {

using app::UIState;
using wallet::CurrencyType;
using widgets::BaseIncrementalCurrencyComponent;

// Item types that have a balance in the wallets model. For a type that is not listed, such as
// Badge, CurrencyOf returns nullopt and no call to that model is made.
constexpr struct {
  CollectionItemType Type;
  CurrencyType Currency;
} kCurrencies[] = {
    {CollectionItemType::Coins, CurrencyType::Coins},
    {CollectionItemType::Zarnel, CurrencyType::Zarnel},
    {CollectionItemType::Gems, CurrencyType::Gems},
    {CollectionItemType::Diamonds, CurrencyType::Diamonds},
    {CollectionItemType::NormalShards, CurrencyType::NormalShards},
    {CollectionItemType::SpecialShards, CurrencyType::SpecialShards},
};

std::optional<CurrencyType> CurrencyOf(CollectionItemType type) {
  for (const auto& each : kCurrencies) {
    if (each.Type == type) return each.Currency;
  }
  return std::nullopt;
}

// Completes when the counter stops counting or is destroyed; at once if it is not counting.
Task<> CountingEnd(Handle<BaseIncrementalCurrencyComponent> counter) {
  if (!counter || !counter->IsAnimationPlaying()) co_return;
  const CompletionSource<> end;
  // Shared by the counter's event and its destroy token. Either may come first, and TrySetResult
  // tolerates the second.
  const Action finish = [end] { end.TrySetResult(); };
  counter->AnimationFinished += finish;
  const auto destroyed = counter->DestroyToken().Register(finish);
  // The handle is tested again because the wait may have ended with the destruction of the
  // counter.
  const ScopeGuard stopListening([&] {
    if (counter) counter->AnimationFinished -= finish;
  });
  co_await end.GetTask();
}

// Erases the entry only if it still holds `one`. If screen A registers a coin target and screen B
// then registers its own, A's later removal finds B's target and leaves it in place.
template <class T>
void RemoveIfSame(std::map<CollectionItemType, Handle<T>>& registered, CollectionItemType type, T& one) {
  const auto found = registered.find(type);
  if (found != registered.end() && found->second == &one) registered.erase(found);
}

}  // namespace

void CollectionAnimationModel::Initialize() {
  _uiState.StateChanged += {this, &CollectionAnimationModel::OnUiStateChanged};
}

// Payloads dropped here get no completion event or callback. A FinishAfterCounting that is still
// waiting finds its payload gone from the active list and does nothing.
void CollectionAnimationModel::Reset() {
  _targets.clear();
  _flyThroughPayload.ResetValue();
  _activeAnimations.clear();
  _pendingAnimations.clear();
  _waitingForOrientationChange.clear();
  _canCreateAnimation = true;
  _landedUncounted.clear();
  _orientation.OrientationChanged -= {this, &CollectionAnimationModel::OnOrientationChanged};
}

void CollectionAnimationModel::SetCanCreateAnimation(bool canCreate) {
  _canCreateAnimation = canCreate;
  if (!canCreate) return;
  // The flag must already be true here. SetDisplayBalanceUpdateLocked reads it, and would
  // otherwise put each type back into the set instead of unlocking it.
  for (const auto each : std::exchange(_landedUncounted, {})) SetDisplayBalanceUpdateLocked(each, false);
}

bool CollectionAnimationModel::HasActiveCollectionAnimation() const {
  return !_activeAnimations.empty() || !_pendingAnimations.empty();
}

RectTransform* CollectionAnimationModel::GetTarget(CollectionItemType type) const {
  const auto found = _targets.find(type);
  return found == _targets.end() ? nullptr : found->second.Get();
}

void CollectionAnimationModel::RegisterTarget(CollectionItemType type, RectTransform& target) {
  _targets[type] = &target;
  for (const Payload& each : _activeAnimations) {
    // FindDestination writes the new position to To, which Redirected then passes on. A payload
    // with a custom destination keeps its To and is sent to the same point again.
    if (each->CollectionItemType == type && FindDestination(*each)) each->Redirected(each->To);
  }
}

void CollectionAnimationModel::RegisterTargets(const RecordList<AnimationTargetDefinition>& targets) {
  for (const auto& each : targets) RegisterTarget(each->CollectionItemType, *each->RectTransform);
  // Raised once after the whole list, so that a listener finds all of these targets in place.
  AnimationTargetsRegistered();
}

void CollectionAnimationModel::RemoveTarget(CollectionItemType type, RectTransform& target) {
  RemoveIfSame(_targets, type, target);
}

void CollectionAnimationModel::RegisterIncrementalCurrencyComponent(CollectionItemType type, Counter& display) {
  _counters[type] = &display;
}

void CollectionAnimationModel::RemoveIncrementalCurrencyComponent(CollectionItemType type, Counter& display) {
  RemoveIfSame(_counters, type, display);
}

BaseIncrementalCurrencyComponent* CollectionAnimationModel::GetCounter(CollectionItemType type) const {
  const auto found = _counters.find(type);
  return found == _counters.end() ? nullptr : found->second.Get();
}

void CollectionAnimationModel::CreateCollectionAnimation(Payload payload, std::int64_t amount) {
  if (payload->AudioClip) _audio.Play(payload->AudioClip);
  if (!FindDestination(*payload)) return Skip(*payload);
  // Finish removes the payload from this list, perhaps while Set below is still running. If it
  // were added after that, it would stay listed and hold up the queue.
  _activeAnimations.push_back(payload);
  // Lock the balance before notifying listeners: a payload without an icon completes during the notification.
  if (!payload->DoNotSyncBalance) SetDisplayBalanceUpdateLocked(payload->CollectionItemType, true, amount);
  _flyThroughPayload.ResetValue();  // so that the same payload can fly again
  _flyThroughPayload.Set(std::move(payload));
}

// Callers may await the callback, and counters must show the reward.
void CollectionAnimationModel::Skip(const CollectionAnimationPayload& payload) {
  Log::Warn(this, "Animation target: {0} is not present on Dict, double-check if OnAnimationTargetsRemoved was called",
            payload.CollectionItemType);
  UnlockWithoutLanding(payload);
  AnimationCompleted(payload.AnimationId, payload.CollectionItemType);
  payload.AnimationCompleteCallback();
  if (!HasActiveCollectionAnimation()) return AllAnimationsCompleted();
  // No landing will follow a skipped payload, so the queue has to move on here. If other items are
  // still flying, their Finish does it. Three queued payloads in a row without a destination are
  // handled by nested calls, each skip starting the next.
  if (_activeAnimations.empty()) CreateNextPendingAnimation();
}

void CollectionAnimationModel::UnlockWithoutLanding(const CollectionAnimationPayload& payload) {
  // While CanCreateAnimation is false, the call below would lock the balance instead.
  if (payload.DoNotSyncBalance || !_canCreateAnimation) return;
  // A lock covers the whole type, not one item. If one of two coin payloads is skipped while the
  // other flies, the coin balance stays locked until the other lands.
  const bool waitsForAnotherItem = std::ranges::any_of(_activeAnimations, [&](const Payload& each) {
    return each->CollectionItemType == payload.CollectionItemType && !each->DoNotSyncBalance;
  });
  if (!waitsForAnotherItem) SetDisplayBalanceUpdateLocked(payload.CollectionItemType, false);
}

bool CollectionAnimationModel::FindDestination(CollectionAnimationPayload& payload) const {
  if (payload.HasCustomDestination) return true;
  if (RectTransform* target = GetTarget(payload.CollectionItemType)) {
    ForceUpdateCanvases();  // the target's screen may have opened in this frame
    payload.To = target->ToWorld(target->LocalRectangle().Center());
    return true;
  }
  // Without a target, a position set by the caller still serves. The squared length is compared,
  // so a vector shorter than about 0.00001 counts as unset: {0, 0, 0} gives 0 and fails, while
  // {0.01, 0, 0} gives 0.0001 and passes.
  return Dot(payload.To, payload.To) >= 1e-10f;
}

void CollectionAnimationModel::CreateCollectionAnimations(const std::vector<Payload>& payloads) {
  _pendingAnimations.insert(_pendingAnimations.end(), payloads.begin(), payloads.end());
  // While something is flying, the new payloads only queue up, and its Finish starts the first of
  // them.
  if (_activeAnimations.empty()) CreateNextPendingAnimation();
}

void CollectionAnimationModel::CreateNextPendingAnimation() {
  if (_pendingAnimations.empty()) return;
  // Taken off the queue before it starts, because a payload that cannot fly re-enters this method
  // before CreateCollectionAnimation returns.
  Payload next = std::move(_pendingAnimations.front());
  _pendingAnimations.pop_front();
  CreateCollectionAnimation(std::move(next), 0);
}

void CollectionAnimationModel::CreateCollectionAnimationsWithOrientationChange(const std::vector<Payload>& payloads) {
  // Removing the listener first keeps it registered once when this is called twice before a turn.
  // The payloads of both calls then wait in the same list.
  _orientation.OrientationChanged -= {this, &CollectionAnimationModel::OnOrientationChanged};
  _orientation.OrientationChanged += {this, &CollectionAnimationModel::OnOrientationChanged};
  _waitingForOrientationChange.insert(_waitingForOrientationChange.end(), payloads.begin(), payloads.end());
}

void CollectionAnimationModel::OnOrientationChanged(bool) {
  _orientation.OrientationChanged -= {this, &CollectionAnimationModel::OnOrientationChanged};
  // The list is emptied before anything starts, so a callback that queues payloads for the
  // following turn does not lose them.
  CreateCollectionAnimations(std::exchange(_waitingForOrientationChange, {}));
}

void CollectionAnimationModel::CompleteCollectionAnimation(Payload payload) {
  // Unlocked before the wait, so that the counter can already be counting when CountingEnd looks
  // at it. A counter at rest ends the wait at once.
  if (!payload->DoNotSyncBalance) SetDisplayBalanceUpdateLocked(payload->CollectionItemType, false);
  if (MustWaitForCounter(*payload)) {
    Spawn(FinishAfterCounting(std::move(payload)));
  } else {
    Finish(payload);
  }
}

// In a sequence of currencies, only the last one waits for its counter.
bool CollectionAnimationModel::MustWaitForCounter(const CollectionAnimationPayload& payload) const {
  if (!payload.IsInSequentialAnimation || !GetCounter(payload.CollectionItemType)) return false;
  if (_pendingAnimations.empty()) return true;
  // In a sequence of coins, gems and a badge, the coins finish at once because gems come next. The
  // gems wait for their counter, because a badge has no currency.
  const CollectionAnimationPayload& next = *_pendingAnimations.front();
  return !next.IsInSequentialAnimation || !CurrencyOf(next.CollectionItemType);
}

Task<> CollectionAnimationModel::FinishAfterCounting(Payload payload) {
  co_await CountingEnd(GetCounter(payload->CollectionItemType));
  // Reset or a change to the preloader may have dropped the payload during the wait. It must then
  // raise no events and start nothing.
  if (std::ranges::count(_activeAnimations, payload) > 0) Finish(payload);
}

void CollectionAnimationModel::Finish(const Payload& payload) {
  // The payload leaves the list before the events go out, so a listener that asks
  // HasActiveCollectionAnimation does not count this entry.
  const auto found = std::ranges::find(_activeAnimations, payload);
  if (found != _activeAnimations.end()) _activeAnimations.erase(found);
  AnimationCompleted(payload->AnimationId, payload->CollectionItemType);
  payload->AnimationCompleteCallback();
  // Checked after the callback, which may have started another animation. In that case
  // AllAnimationsCompleted is left to the later one.
  if (!HasActiveCollectionAnimation()) return AllAnimationsCompleted();
  CreateNextPendingAnimation();
}

void CollectionAnimationModel::SetDisplayBalanceUpdateLocked(CollectionItemType type, bool isLocked,
                                                             std::int64_t amount) {
  // An unlock takes effect only while animations are allowed. Otherwise the balance stays
  // withheld, and the type is remembered until SetCanCreateAnimation(true).
  const bool canSynchronise = !isLocked && _canCreateAnimation;
  if (!isLocked && !canSynchronise) _landedUncounted.insert(type);
  if (type == CollectionItemType::RewardPack) {
    _orbWallet.SetCanSynchronizeDisplayBalance(canSynchronise);
    _orbWallet.SynchronizeDisplayBalance();
  }
  const auto currency = CurrencyOf(type);
  if (!currency) return;
  // An amount of 50 is added to the displayed balance and the synchronising call is left out. With
  // 0 or less, the wallet is only told whether it may synchronise.
  if (amount < 1) return _wallets.SynchroniseDisplayBalance(*currency, canSynchronise);
  _wallets.IncrementDisplayBalance(*currency, amount);
}

void CollectionAnimationModel::SynchronizeAllWalletsDisplayBalances() {
  // Passes true for each currency, whatever is in flight and whether or not animations are
  // allowed.
  for (const auto& each : kCurrencies) _wallets.SynchroniseDisplayBalance(each.Currency, true);
}

std::shared_ptr<IPromise<>> CollectionAnimationModel::SynchronizeWallet(CollectionItemType type) {
  if (type == CollectionItemType::RewardPack) _orbWallet.SynchronizeDisplayBalance();
  const auto currency = CurrencyOf(type);
  if (currency) _wallets.SynchroniseDisplayBalance(*currency);
  // Asked for after the balance calls, so that counting they have started is awaited. Without a
  // counter the wait ends at once.
  return ToPromise(CountingEnd(GetCounter(type)));
}

void CollectionAnimationModel::OnUiStateChanged(UIState from, UIState to) {
  if (to != UIState::Preloader || (from != UIState::Lobby && from != UIState::Game)) return;
  // The list must be empty before the unlocking below, because UnlockWithoutLanding leaves a type
  // locked while an active payload shares it.
  std::vector<Payload> dropped = std::exchange(_activeAnimations, {});
  dropped.insert(dropped.end(), _pendingAnimations.begin(), _pendingAnimations.end());
  _pendingAnimations.clear();
  _flyThroughPayload.ResetValue();  // or it would go on to withhold its reward
  // The dropped items will never land, so unlock their balances: the player still owns the rewards.
  for (const Payload& each : dropped) UnlockWithoutLanding(*each);
}

}  // namespace qs::effects
