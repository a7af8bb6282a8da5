#pragma once

#include <memory>

#include "engine/assets/data_asset.h"

namespace qs {
class GameObject;
}
namespace qs::notifications {
class INotification;
class NotificationBaseProperties;
}  // namespace qs::notifications

namespace qs::piggybank {

// Creates the piggy bank banners under their own parent object.
class PiggyBankNotificationFactory {
 public:
  virtual ~PiggyBankNotificationFactory() = default;
  // Logs a warning and returns null if the notification is not a piggy bank notification.
  virtual notifications::NotificationBaseProperties* CreateNotification(
      const notifications::INotification& notification) = 0;
};

// The templates of the piggy bank banners.
class PiggyBankNotificationTemplateSource : public DataAsset {
 public:
  // Without a costume, the Zarnel piggy wears the default one.
  virtual std::shared_ptr<PiggyBankNotificationFactory> CreateFactory(
      GameObject& parent, std::shared_ptr<GameObject> zarnelCostume) const = 0;
};

}  // namespace qs::piggybank
