#pragma once

#include <memory>
#include <string>

#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/features/rewards/reward_types.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

// What a spin has won.
struct SpinToWinRewardNotificationData {
  std::string SubType;  // of the backend's event
  std::shared_ptr<rewards::IReward> Reward;

  // Of a currency; 0 for any other reward.
  std::int64_t Amount() const;
};

// A banner about one kind of reward.
class SpinToWinNextGenRewardNotificationBaseItem : public Component {
 public:
  Setting<std::string> NotificationType{"_notificationType"};  // the event subtype that it shows
  Ref<Text> NotificationText{"_notificationText"};

  // A banner of another kind than the reward keeps the text of its template.
  virtual void ConfigureNotification(const SpinToWinRewardNotificationData& notification) = 0;
};

class SpinToWinNextGenRewardNotificationZarnel final : public SpinToWinNextGenRewardNotificationBaseItem {
 public:
  void ConfigureNotification(const SpinToWinRewardNotificationData& notification) override;
};

class SpinToWinNextGenRewardNotificationRewardPack final : public SpinToWinNextGenRewardNotificationBaseItem {
 public:
  Ref<Image> RewardIcon{"_rewardIcon"};
  Asset<rewards::RewardPackIconSource> Icons{"_rewardPackIconSource"};

  void ConfigureNotification(const SpinToWinRewardNotificationData& notification) override;
};

class SpinToWinNextGenRewardNotificationItemConfig final : public DataAsset {
 public:
  FieldList<TemplateRef<SpinToWinNextGenRewardNotificationBaseItem>> RewardNotificationItems{
      "_rewardNotificationItems"};

  // Returns null if there is none for this event subtype.
  const TemplateRef<SpinToWinNextGenRewardNotificationBaseItem>* GetRewardNotificationItem(
      const std::string& eventSubtype) const;
};

}  // namespace qs::zarnel
