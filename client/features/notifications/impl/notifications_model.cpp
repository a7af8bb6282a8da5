/*
 * Keeps pending notifications in one policy per type and hands them to the subscribers of that
 * type on request. Queue only stores; nothing reaches a subscriber until ProcessPending or
 * ProcessAllPendingNotifications empties the policies and passes the result to Publish. The
 * policies and the callbacks are looked up separately, both by the notification's exact type.
 */
#include "client/features/notifications/impl/notifications_model.h"

#include <algorithm>

#include "base/log/log.h"

namespace qs::notifications {

void NotificationsModel::OnUserChanged() {
  // The returned lists are discarded, which drops the notifications without publishing them.
  for (const Registered& each : _policies) each.Policy->DequeueAll();
}

void NotificationsModel::Queue(std::shared_ptr<INotification> notification) {
  // Read before the pointer is moved into the policy; the warning below needs it too.
  const TypeKey type = notification->Type();
  if (INotificationPolicy* policy = PolicyOf(type)) return policy->Queue(std::move(notification));
  Log::Warn(this, "Warning: Attempted to add notification {0} however policy is not added.", type.Name());
}

void NotificationsModel::UnsubscribeAll() {
  // The policies go as well, so each type needs AddPolicy again before Queue accepts it.
  _policies.clear();
  _callbacks.clear();
}

void NotificationsModel::ProcessAllPendingNotifications() {
  // With no subscriber at all, everything stays pending for a later call.
  if (!HasSubscribers()) return;
  // Collected in full before publishing, so a notification that a handler queues meanwhile waits
  // for the next call.
  INotificationPolicy::List all;
  for (const Registered& each : _policies) std::ranges::move(each.Policy->DequeueAll(), std::back_inserter(all));
  Publish(all);
}

bool NotificationsModel::AreAnyNotificationsPending() const {
  return std::ranges::any_of(_policies, [](const Registered& each) { return each.Policy->HasNotifications(); });
}

void NotificationsModel::ProcessPending(TypeKey type) {
  if (INotificationPolicy* policy = PolicyOf(type)) Publish(policy->DequeueAll());
}

void NotificationsModel::DropPending(TypeKey type) {
  if (INotificationPolicy* policy = PolicyOf(type)) policy->DequeueAll();
}

bool NotificationsModel::AreNotificationsPending(TypeKey type) const {
  const INotificationPolicy* policy = PolicyOf(type);
  return policy && policy->HasNotifications();
}

void NotificationsModel::AddPolicy(TypeKey type, std::shared_ptr<INotificationPolicy> policy) {
  // The first policy of a type wins; a second one is ignored with a warning, and pending
  // notifications are kept.
  if (!PolicyOf(type)) return _policies.push_back({type, std::move(policy)});
  Log::Warn(this, "Warning: A policy is already added to notification type {0}!", type.Name());
}

void NotificationsModel::RemovePolicy(TypeKey type) {
  if (std::erase_if(_policies, [&](const Registered& each) { return each.Type == type; }) > 0) return;
  Log::Warn(this, "Warning: Attempted to remove a non existing policy for type {0}!", type.Name());
}

// The result is borrowed from _policies and must not be kept beyond a removal of the policy.
INotificationPolicy* NotificationsModel::PolicyOf(TypeKey type) const {
  const auto found = std::ranges::find(_policies, type, &Registered::Type);
  return found == _policies.end() ? nullptr : found->Policy.get();
}

bool NotificationsModel::HasSubscribers() const {
  return std::ranges::any_of(_callbacks, [](const auto& each) { return each.second->HasSubscribers(); });
}

void NotificationsModel::Publish(const INotificationPolicy::List& notifications) const {
  for (const auto& notification : notifications) {
    const auto found = _callbacks.find(notification->Type());
    if (found != _callbacks.end()) found->second->Publish(notification);
  }
}

}  // namespace qs::notifications
