#pragma once

#include <memory>

#include "client/features/notifications/notification.h"
#include "client/features/notifications/notification_base_properties.h"

namespace qs::notifications {

struct NotificationEventArgs {
  std::shared_ptr<INotification> Payload;
};

// A banner that slides in and out by itself, without a container.
class INotificationBehaviour {
 public:
  using NotificationEvent = Event<INotificationBehaviour&, const NotificationEventArgs&>;

  virtual ~INotificationBehaviour() = default;

  NotificationEvent NotificationTransitionInFinished;
  NotificationEvent NotificationTransitionOutStarted;
  NotificationEvent TransitionOutFinished;  // the banner is then destroyed

  virtual void TransitIn() = 0;
  virtual void TransitOut() = 0;
  virtual void SetContainer(GameObject& parent) = 0;
};

class IDismissableNotificationBehaviour : public virtual INotificationBehaviour {
 public:
  NotificationEvent Dismissed;

  virtual void Dismiss() = 0;
};

// The part that does not depend on the payload's type.
class BaseNotificationBehaviour : public NotificationBaseProperties, public virtual INotificationBehaviour {
 public:
  void TransitIn() override;
  void TransitOut() override;
  void SetContainer(GameObject& parent) override;

  // An override must call this base method.
  void OnStart() override;

 private:
  virtual NotificationEventArgs Arguments() const = 0;
  void OnTransitionInEnded();
  void OnTransitionOutEnded();
};

template <class TPayload>
class NotificationBehaviour : public BaseNotificationBehaviour {
 public:
  std::shared_ptr<TPayload> Payload;

 private:
  NotificationEventArgs Arguments() const override { return {Payload}; }
};

}  // namespace qs::notifications
