/*
 * Shows queued banners one at a time. EnqueueNotification and DestroyBanner both end in ShowNext,
 * which takes the front request, creates its banner and slides it in. The timer, the close button
 * and the banner's own trigger lead to Discard, which starts the slide out; the end of that
 * animation calls DestroyBanner, which lets the next banner through. While _currentNotification is
 * set, the place counts as taken and ShowNext does nothing.
 */
#include "client/features/notifications/base_notification_container.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/fly_ins/collection_animation_source_component.h"
#include "client/features/notifications/impl/banner_animation.h"
#include "client/features/notifications/notifications.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "engine/engine.h"

namespace qs::notifications {
namespace {

using namespace banner_animation;

bool Grants(const INotification& notification, effects::CollectionItemType item) {
  const auto* milestone = dynamic_cast<const MilestoneNotification*>(&notification);
  return milestone && std::ranges::any_of(milestone->Rewards, [&](const auto& reward) {
           return rewards::RewardTypeExtensions::ToIconType(reward->Type) == item;
         });
}

}  // namespace

void BaseNotificationContainer::Initialize() {
  SubView::Initialize();
  SetState(BaseNotificationContainerViewState::Ready);
}

void BaseNotificationContainer::Dispose() {
  _displayTimer.Cancel();
  // DropAll does nothing unless the state is Ready, so it has to come before the change to
  // Disposed.
  DropAll();
  SetState(BaseNotificationContainerViewState::Disposed);
  SubView::Dispose();
}

void BaseNotificationContainer::OnDisabled() { DropAll(); }

void BaseNotificationContainer::OnDestroyed() {
  _displayTimer.Cancel();
  SetState(BaseNotificationContainerViewState::Destroyed);
}

void BaseNotificationContainer::SetState(BaseNotificationContainerViewState state) {
  Log::Info(this, "BaseNotificationContainerView old state: {0} new state: {1}", _state, state);
  _state = state;
}

void BaseNotificationContainer::EnqueueNotification(NotificationCreationObject request) {
  _queue.push_back(std::move(request));
  ShowNext();
}

void BaseNotificationContainer::ShowNext() {
  if (_currentNotification || !IsReady()) return;
  _isDisplayingNotification.Set(!_queue.empty());
  // Listeners of that property may have shown a banner or hidden the container.
  if (_currentNotification) return;
  // A listener may have emptied the queue after the property became true, so it is set back here.
  if (_queue.empty()) return _isDisplayingNotification.Set(false);

  const NotificationCreationObject request = std::move(_queue.front());
  _queue.pop_front();
  MakeBanner(request);
  // A factory may return null, which skips that request and moves on to the next.
  if (!_currentNotification) return ShowNext();
  SlideIn(request.Payload);
}

// A banner that cannot be created must not count as shown, or popups and all other banners would wait for it forever.
void BaseNotificationContainer::MakeBanner(const NotificationCreationObject& request) {
  try {
    _currentNotification = request.NotificationFactoryMethod(*request.Payload);
    if (_currentNotification) AddSubView(*_currentNotification);
  } catch (...) {
    if (const auto failed = std::exchange(_currentNotification, nullptr)) Destroy(failed->Owner());
    // The rethrow skips the rest of the calling ShowNext, so the next banner has to be started
    // before it.
    ShowNext();
    throw;
  }
}

void BaseNotificationContainer::SlideIn(std::shared_ptr<INotification> notification) {
  NotificationBaseProperties& banner = *_currentNotification;
  if (!banner.Owner().Parent()) banner.Owner().SetParent(&*Container, Placement::Local);
  _animator->AddListener(kTransitionInFinished, {this, [this, notification] { OnSlidIn(notification); }});
  SetTriggers(kTransitionIn);

  const Action discard{this, &BaseNotificationContainer::Discard};
  banner.DismissTrigger += discard;
  banner.CloseButton->Clicked += discard;
  _displayTimer.Cancel();
  if (banner.AutoDismiss)
    _displayTimer = Engine::Current().Get<Timers>().After(banner.NotificationTimeOutDuration, discard);
}

void BaseNotificationContainer::OnSlidIn(std::shared_ptr<INotification> notification) {
  if (!_currentNotification) return;
  const GameObject& banner = _currentNotification->Owner();
  const auto* source = banner.GetInChildren<effects::CollectionAnimationSourceComponent>();
  if (source && Grants(*notification, source->CollectionItemType)) {
    NotificationWithCurrencyPresented(notification, source->CollectionItemType, banner.Rect().Position());
  } else {
    NotificationPresented(notification);
  }
}

void BaseNotificationContainer::Discard() {
  _displayTimer.Cancel();
  if (!IsReady() || _isWaitingForOutAnimation) return Log::Warn(this, "Trying to discard notification more than once!");
  // A banner dismissed while still sliding in loses its listener here, so it is not reported as
  // presented.
  _animator->RemoveAllListeners(kTransitionInFinished);
  if (!_currentNotification) return;

  _isWaitingForOutAnimation = true;
  _currentNotification->CloseButton->Clicked.Clear();
  _animator->AddListener(kTransitionOutFinished, {this, &BaseNotificationContainer::DestroyBanner});
  SetTriggers(kTransitionOut);
}

void BaseNotificationContainer::DestroyBanner() {
  // Emptying the handle first frees the place for ShowNext and makes a second call return early.
  const auto banner = std::exchange(_currentNotification, nullptr);
  if (!banner) return;
  // The banner lives until the end of the frame, and must not dismiss the next banner.
  banner->DismissTrigger -= {this, &BaseNotificationContainer::Discard};
  Destroy(banner->Owner());
  // Has to be reset before ShowNext, since Discard refuses to act while it is set and the next
  // banner could not be dismissed.
  _isWaitingForOutAnimation = false;
  _animator->RemoveAllListeners(kTransitionOutFinished);
  ShowNext();
}

void BaseNotificationContainer::DropAll() {
  if (!IsReady()) return;
  // Cleared first, because DestroyBanner ends in ShowNext, which would otherwise bring up the next
  // queued banner.
  _queue.clear();
  Discard();
  // Called directly, without waiting for the slide out that Discard has just started.
  DestroyBanner();
  // A hidden animator would keep the trigger for the next banner.
  if (!_animator->IsLive()) _animator->ResetTrigger(kTransitionOut);
}

void BaseNotificationContainer::SetTriggers(AnimatorHash trigger) {
  // The banner's own animator is optional; the container's animator gets the trigger in either
  // case.
  if (auto* own = _currentNotification->Owner().Get<Animator>()) own->SetTrigger(trigger);
  _animator->SetTrigger(trigger);
}

}  // namespace qs::notifications
