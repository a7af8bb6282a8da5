/*
 * Declares the premium mission banner and the data asset that holds its templates. The asset
 * selects a template by notification type, and Configure selects the banner's text by the same
 * type, so a new type has to be handled in both places.
 */
#pragma once

#include "client/features/missions/mission_notifications.h"
#include "client/features/notifications/notification_base_properties.h"
#include "client/gui/widgets/localizable.h"
#include "engine/assets/data_asset.h"

namespace qs::missions {

// A press anywhere on the screen dismisses this banner.
class PremiumMissionNotificationView : public notifications::NotificationBaseProperties {
 public:
  // These are localization keys to pass to Translate, not text to display.
  static constexpr const char* PremiumMissionUnlockedNotificationKey =
      "PREMIUMMISSIONS:MISSION_UNLOCKED_NOTIFICATION_DESCRIPTION";
  static constexpr const char* PremiumMissionAvailableNotificationKey =
      "PREMIUMMISSIONS:MISSION_AVAILABLE_NOTIFICATION_DESCRIPTION";
  static constexpr const char* PreRequisiteObjectiveProgressNotificationKey =
      "PREMIUMMISSIONS:PREREQOBJECTIVE_PROGRESS_NOTIFICATION_DESCRIPTION";

  void Configure(const PremiumMissionBaseNotification& notification) { SetDescription(notification.NotificationType); }
  void SetDescription(PremiumMissionNotificationType type);

  void OnUpdate(float seconds) override;

 private:
  Ref<widgets::Localizable> _descriptionText{"_descriptionText"};
};

// Adds no behaviour. Being a separate type, it keeps the template for available missions apart
// from the other two, which both use the base class.
class PremiumMissionAvailableNotificationView final : public PremiumMissionNotificationView {};

class PremiumMissionsNotificationTemplateSource final : public DataAsset {
 public:
  // Returns the template as const, so Configure, which is not const, cannot be called on it
  // directly but needs an instance of the caller's own.
  const PremiumMissionNotificationView& GetPremiumMissionNotificationTemplate(
      PremiumMissionNotificationType type) const;

 private:
  TemplateRef<PremiumMissionAvailableNotificationView> _premiumMissionAvailableNotificationView{
      "_premiumMissionAvailableNotificationView"};
  TemplateRef<PremiumMissionNotificationView> _premiumMissionUnlockedNotificationView{
      "_premiumMissionUnlockedNotificationView"};
  TemplateRef<PremiumMissionNotificationView> _premiumMissionProgressNotificationView{
      "_premiumMissionProgressNotificationView"};
};

}  // namespace qs::missions
