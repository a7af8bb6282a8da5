#include "client/features/shop/impl/shop_notifications_data.h"

#include "base/text.h"

namespace qs::shop {
namespace {

constexpr char kValuesSeparator = '-';

std::string_view TrimEnd(std::string_view text) {
  const std::string_view trimmed = Trim(text);
  return trimmed.empty() ? trimmed : text.substr(0, trimmed.end() - text.begin());
}

}  // namespace

ShopNotificationsData ShopNotificationsData::Parse(std::string_view text) {
  ShopNotificationsData data;
  for (const std::string& line : Split(text, '\n')) {
    const std::size_t comma = line.find(',');
    if (comma == std::string::npos) break;
    ShopNotificationMessage message{line.substr(0, comma), {}};
    for (const std::string& value : Split(line.substr(comma + 1), kValuesSeparator)) {
      message.MessageValues.emplace_back(TrimEnd(value));
    }
    data.ShopNotificationMessages.push_back(std::move(message));
  }
  return data;
}

}  // namespace qs::shop
