/*
 * Declares the places on a screen where mission banners appear, one container class for each kind
 * of mission news. The classes here only hold the templates; a presenter takes the notifications,
 * makes an instance of the matching template and gives it to the container to show.
 */
#pragma once

#include "client/features/missions/notifications/ui/premium_mission_notification_view.h"
#include "client/features/notifications/base_notification_container.h"
#include "client/features/notifications/notification_properties.h"

namespace qs::missions {

class MissionNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  // Needed even for a new player's first milestone, since the downloaded banner may be missing.
  TemplateRef<notifications::NotificationBaseProperties> MilestoneReachedNotification{"_milestoneReachedNotification"};
  TemplateRef<notifications::ZarnelEarnedNotificationProperties> ZarnelNotificationTemplate{
      "_zarnelNotificationTemplate"};
  TemplateRef<notifications::BoostedZarnelNotificationProperties> BoostedZarnelNotificationTemplate{
      "_boostedZarnelNotificationTemplate"};
};

class PremiumMissionNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  // The result is the template itself, so make an instance of it before configuring anything, as
  // the presenter does. The type selects the template, which spares the presenter a case for each.
  const PremiumMissionNotificationView& GetPremiumMissionNotificationView(PremiumMissionNotificationType type) const {
    return _premiumMissionsNotificationTemplateSource->GetPremiumMissionNotificationTemplate(type);
  }

 private:
  Asset<PremiumMissionsNotificationTemplateSource> _premiumMissionsNotificationTemplateSource{
      "_premiumMissionsNotificationTemplateSource"};
};

class FrenzyMissionNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  TemplateRef<notifications::NotificationBaseProperties> FrenzyMissionCompleted{"_frenzyMissionCompletedTemplate"};
};

class MissionChaseNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  TemplateRef<notifications::NotificationBaseProperties> MissionChaseCompletedTemplate{
      "_missionChaseCompletedTemplate"};
};

}  // namespace qs::missions
