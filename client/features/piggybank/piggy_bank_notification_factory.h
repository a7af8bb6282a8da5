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

// Makes the banners of the piggy banks, below a parent of their own.
class PiggyBankNotificationFactory {
 public:
  virtual ~PiggyBankNotificationFactory() = default;
  // None, with a warning, for a notification that is not a piggy bank's.
  virtual notifications::NotificationBaseProperties* CreateNotification(
      const notifications::INotification& notification) = 0;
};

// The templates of those banners.
class PiggyBankNotificationTemplateSource : public DataAsset {
 public:
  // Without a costume, the Zarnel piggy wears the default one.
  virtual std::shared_ptr<PiggyBankNotificationFactory> CreateFactory(
      GameObject& parent, std::shared_ptr<GameObject> zarnelCostume) const = 0;
};

}  // namespace qs::piggybank
