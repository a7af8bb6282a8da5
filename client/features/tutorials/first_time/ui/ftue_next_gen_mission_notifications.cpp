/*
 * Turns a published mission notification into a queued banner. The asset is loaded first, and then
 * the notification is enqueued with a callback that instantiates it. That callback also records
 * the banner, so that the start of a spin can dismiss it.
 */
#include "client/features/tutorials/first_time/ui/ftue_next_gen_mission_notifications.h"

#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/features/slots/unified_player.h"

template class qs::KnownComponent<qs::tutorials::FtueNextGenNotificationView>;

namespace qs::tutorials {

using notifications::INotification;
using notifications::NotificationDefinitions;

void FtueNextGenMissionNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  _player.SpinStarted += {this, [this](const auto&) { DismissBanner(); }};
  // Each notification gets a task of its own, so two that arrive close together are enqueued in
  // the order in which their loads finish.
  Subscribe<FtueNextGenMissionNotification>(
      {this, [this](std::shared_ptr<FtueNextGenMissionNotification> each) { Spawn(ShowBanner(std::move(each))); }});
}

Task<> FtueNextGenMissionNotificationPresenter::ShowBanner(
    std::shared_ptr<FtueNextGenMissionNotification> notification) {
  const auto type = notification->NotificationType;
  const auto& definition = type == FtueNextGenMissionNotificationType::FirstMission
                               ? NotificationDefinitions::FtueNextGenFirstMission
                               : NotificationDefinitions::FtueNextGenFirstMissionCompleted;
  const auto original =
      co_await NotificationFactory.LoadNotificationAsset<FtueNextGenNotificationView>(definition, {}, Token());
  if (!original) {
    Log::Warn(this, "Ftue Mission Notification asset is not found for notification : {0}", EnumName(type));
    co_return;
  }
  // The callback holds its own copy of the asset handle because it may run after this coroutine
  // has ended. A banner still waiting in the queue is not in _current yet, so a spin does not
  // dismiss it.
  View().EnqueueNotification({std::move(notification), [this, original](const INotification&) {
                                auto& banner = Instantiate(*original, nullptr);
                                _current = &banner;
                                return &banner;
                              }});
}

void FtueNextGenMissionNotificationPresenter::DismissBanner() {
  if (_current) _current->Dismiss();
}

}  // namespace qs::tutorials
