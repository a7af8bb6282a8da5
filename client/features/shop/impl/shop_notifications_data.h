#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qs::shop {

struct ShopNotificationMessage {
  std::string NotificationMessageFormat;   // the key of a text with one placeholder
  std::vector<std::string> MessageValues;  // what the placeholder can be
};

// The backend's file has one message a line: "SHOP:SOLD_TODAY,120-135-150".
struct ShopNotificationsData {
  std::vector<ShopNotificationMessage> ShopNotificationMessages;
  bool IsIntact = false;  // has messages, and nothing else but blank lines at the end

  // Reads up to the first line that is no message.
  static ShopNotificationsData Parse(std::string_view text);
};

}  // namespace qs::shop
