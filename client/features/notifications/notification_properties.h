/*
 * Describes banners as classes whose members name the labels, images and settings they are filled
 * from. The classes add no methods to NotificationBaseProperties. The string given to each member
 * equals the member's own name, so keep the two in step when renaming.
 */
#pragma once

#include "client/core/app/configuration/tier_type_configuration.h"
#include "client/features/notifications/notification_base_properties.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

// The banners that NotificationFactory fills.
namespace qs::notifications {

class ZarnelEarnedNotificationProperties : public NotificationBaseProperties {
 public:
  Ref<Text> ZarnelAmount{"ZarnelAmount"};
};

class BoostedZarnelNotificationProperties : public NotificationBaseProperties {
 public:
  Ref<Text> BoostPercentage{"BoostPercentage"};
  Ref<Text> ZarnelAmount{"ZarnelAmount"};
};

class CrashGameWinNotificationProperties : public NotificationBaseProperties {
 public:
  Ref<Text> WinAmount{"WinAmount"};
};

// The template gives both labels a key whose text has a placeholder for the name.
class NotificationBaseJackpotWinProperties : public NotificationBaseProperties {
 public:
  Ref<widgets::Localizable> UserNameText{"UserNameText"};
  Ref<Text> JackpotValueText{"JackpotValueText"};
  Ref<widgets::Localizable> GameNameText{"GameNameText"};
};

// Inherits the jackpot labels, so code that fills a NotificationBaseJackpotWinProperties can fill
// this banner too and then add the tier.
class NotificationJackpotWinWithTierProperties : public NotificationBaseJackpotWinProperties {
 public:
  RefList<Image> TierTypeImages{"TierTypeImages"};
  Asset<app::TierTypeConfiguration> TierTypeConfiguration{"TierTypeConfiguration"};
};

}  // namespace qs::notifications
