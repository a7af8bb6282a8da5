/*
 * Moves one item through its life, with each stage started by the end of the one before. The
 * animator's events begin the flight and the completion, and the end of the tween triggers the
 * disappearance.
 */
#include "client/features/fly_ins/collection_animation_component.h"

#include "client/core/utils/timing/timer.h"
#include "client/features/fly_ins/collection_animation_source_component.h"
#include "engine/motion/rect_tweens.h"
#include "engine/scene/game_object.h"

namespace qs::effects {

void CollectionAnimationComponent::OnCreated() {
  _animator->AddListener("AppearCompleted", {this, &CollectionAnimationComponent::Fly});
  _animator->AddListener("DisappearCompleted", {this, &CollectionAnimationComponent::Complete});
}

void CollectionAnimationComponent::Fly() {
  // The start is fixed here, but the destination is read at each step, so a target set during the
  // flight still counts.
  const auto path = [this, start = Rect().Position()](float share) { return Lerp(start, _destinationPoint, share); };
  TweenPath(Rect(), path, TweenDuration).SetEase(Ease).OnComplete({this, &CollectionAnimationComponent::Disappear});
}

void CollectionAnimationComponent::Disappear() { _animator->SetTrigger("Disappear"); }

void CollectionAnimationComponent::Complete() {
  // Listeners are told before the delay, so they need not wait for the object's removal.
  AnimationCompleted();
  utils::SetTimeout(*this, {this, &CollectionAnimationComponent::Remove}, DelayInSeconds);
}

void CollectionAnimationComponent::Remove() { Destroy(Owner()); }

}  // namespace qs::effects

template class qs::KnownComponent<qs::effects::CollectionAnimationComponent>;
template class qs::KnownComponent<qs::effects::CollectionAnimationSourceComponent>;
