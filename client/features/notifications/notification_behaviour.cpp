/*
 * Runs a banner through its life without a container: TransitIn starts the slide-in and the
 * timeout, TransitOut starts the slide-out, and the end of the slide-out destroys the object. The
 * animator reports the end of each transition through the listeners that OnStart adds.
 */
#include "client/features/notifications/notification_behaviour.h"

#include "client/features/notifications/impl/banner_animation.h"
#include "engine/engine.h"
#include "engine/motion/animator.h"
#include "engine/motion/timers.h"

namespace qs::notifications {

using namespace banner_animation;

void BaseNotificationBehaviour::OnStart() {
  auto* animator = Owner().Get<Animator>();
  if (!animator) return;
  animator->AddListener(kTransitionInFinished, {this, &BaseNotificationBehaviour::OnTransitionInEnded});
  animator->AddListener(kTransitionOutFinished, {this, &BaseNotificationBehaviour::OnTransitionOutEnded});
}

void BaseNotificationBehaviour::TransitIn() {
  if (auto* animator = Owner().Get<Animator>()) animator->SetTrigger(kTransitionIn);
  // Without AutoDismiss no timer is started, so the banner stays until something calls TransitOut.
  if (!AutoDismiss) return;
  Engine::Current().Get<Timers>().After(NotificationTimeOutDuration, {this, &BaseNotificationBehaviour::TransitOut});
}

void BaseNotificationBehaviour::TransitOut() {
  auto* animator = Owner().Get<Animator>();
  if (animator) animator->SetTrigger(kTransitionOut);
  NotificationTransitionOutStarted(*this, Arguments());
  if (!animator) OnTransitionOutEnded();  // without an animator, nothing else ends the transition
}

void BaseNotificationBehaviour::SetContainer(GameObject& parent) { Owner().SetParent(&parent, Placement::Local); }

void BaseNotificationBehaviour::OnTransitionInEnded() { NotificationTransitionInFinished(*this, Arguments()); }

void BaseNotificationBehaviour::OnTransitionOutEnded() {
  // Raised before Destroy, so that subscribers can still use the banner and its payload.
  TransitionOutFinished(*this, Arguments());
  Destroy(Owner());
}

}  // namespace qs::notifications
