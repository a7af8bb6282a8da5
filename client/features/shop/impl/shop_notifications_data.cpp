/*
 * Parses the notifications text into messages, then judges from the lines left over whether the
 * text was intact.
 */
#include "client/features/shop/impl/shop_notifications_data.h"

#include <algorithm>

#include "base/text.h"

namespace qs::shop {
namespace {

constexpr char kValuesSeparator = '-';

// Leading white space stays. Trim has to return a view into text, because its end marks the place
// to cut.
std::string_view TrimEnd(std::string_view text) {
  const std::string_view trimmed = Trim(text);
  return trimmed.empty() ? trimmed : text.substr(0, trimmed.end() - text.begin());
}

// Some networks answer every request with a page of their own.
bool IsHtml(std::string_view line) { return Trim(line).starts_with('<'); }

}  // namespace

ShopNotificationsData ShopNotificationsData::Parse(std::string_view text) {
  ShopNotificationsData data;
  const std::vector<std::string> lines = Split(text, '\n');
  auto line = lines.begin();
  for (; line != lines.end(); ++line) {
    // Only the first comma separates: "SHOP:A,1,5-2" has the values "1,5" and "2".
    const std::size_t comma = line->find(',');
    if (comma == std::string::npos || IsHtml(*line)) break;
    ShopNotificationMessage message{line->substr(0, comma), {}};
    for (const std::string& value : Split(line->substr(comma + 1), kValuesSeparator)) {
      message.MessageValues.emplace_back(TrimEnd(value));
    }
    data.ShopNotificationMessages.push_back(std::move(message));
  }
  const auto isBlank = [](const std::string& each) { return Trim(each).empty(); };
  // line now stands at the first line not taken, or at the end, where all_of is true.
  data.IsIntact = !data.ShopNotificationMessages.empty() && std::all_of(line, lines.end(), isBlank);
  return data;
}

}  // namespace qs::shop
