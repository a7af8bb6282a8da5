#pragma once

#include <optional>
#include <string>

#include "base/event.h"

namespace qs::shop {

struct ShopNotificationMessagePayload {
  std::string MessageFormat;  // a localisation key
  std::string MessageValue;   // the argument of its text
};

// The short messages at the top of the shop.
class IShopNotificationsModel {
 public:
  virtual ~IShopNotificationsModel() = default;

  Event<> ShopItemInteracted;
  Event<bool> ShopNotificationVisibilityStatusUpdated;

  virtual bool AreNotificationsEnabled() const = 0;
  // Call when the player does something in the shop. It hides the message.
  void NotifyShopInteraction() { ShopItemInteracted(); }
  void SetNotificationStatus(bool show) { ShopNotificationVisibilityStatusUpdated(show); }
  // A random one.
  virtual std::optional<ShopNotificationMessagePayload> GetNotificationMessage() = 0;
};

}  // namespace qs::shop
