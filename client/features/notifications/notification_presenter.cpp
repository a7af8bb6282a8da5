/*
 * Polls the notifications model on a timer and turns the container's events into shared state and
 * rewards. StartPolling collects the types, and PollAll hands over what is pending for them while
 * CanPoll agrees. The Notification UI state follows whether the container displays a banner. Once
 * a banner has been presented, a milestone is reported to its model, and a currency item may fly
 * from the banner's position.
 */
#include "client/features/notifications/notification_presenter.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/notifications/notifications.h"
#include "engine/engine.h"

namespace qs::notifications {

void BaseNotificationPresenter::Initialize() {
  View().IsDisplayingNotification().Bind(Callback<bool>(this, &BaseNotificationPresenter::OnDisplayingChanged));
  View().NotificationPresented += {this, &BaseNotificationPresenter::OnPresented};
  View().NotificationWithCurrencyPresented += {this, &BaseNotificationPresenter::OnPresentedWithCurrency};
}

void BaseNotificationPresenter::Dispose() {
  _polledTypes.clear();
  // The flag is shared between presenters, so it must not stay set when a screen goes while its
  // banner is still up.
  _uiState.UpdateState(app::UIState::Notification, false);
}

void BaseNotificationPresenter::StartPolling(ProcessType process) {
  _polledTypes.push_back(process);
  // Types added later join the list of the running timer, so one tick serves them all.
  if (_pollTimer.IsRunning()) return;
  _pollTimer = Engine::Current().Get<Timers>().Every(1, {this, &BaseNotificationPresenter::PollAll});
}

// Showing a banner may dispose this presenter, which empties the list.
void BaseNotificationPresenter::PollAll() {
  if (!CanPoll()) return;
  // Comparing with the current size ends the loop once a handler has cleared the list; iterators
  // would be invalid by then.
  for (std::size_t i = 0; i < _polledTypes.size(); ++i) (this->*_polledTypes[i])();
}

bool BaseNotificationPresenter::IsOtherNotificationActive() const {
  return _uiState.GetActiveStatus(app::UIState::Notification);
}

bool BaseNotificationPresenter::AreNotificationsEnabled() const {
  const auto state = _uiState.State().Value();
  // As long as there is no state, notifications count as disabled and stay pending in the model.
  return state && state->AreNotificationsEnabled;
}

void BaseNotificationPresenter::OnDisplayingChanged(bool isDisplaying) {
  _uiState.UpdateState(app::UIState::Notification, isDisplaying);
}

void BaseNotificationPresenter::OnPresented(std::shared_ptr<INotification> notification) {
  const auto milestone = std::dynamic_pointer_cast<MilestoneNotification>(notification);
  if (milestone) _milestones.InvokeNotificationPresented(milestone);
}

void BaseNotificationPresenter::OnPresentedWithCurrency(std::shared_ptr<INotification> notification,
                                                        effects::CollectionItemType item, Vector3 position) {
  OnPresented(std::move(notification));
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = position;
  flight->CollectionItemType = item;
  _collectionAnimations.CreateCollectionAnimation(flight);
}

}  // namespace qs::notifications
