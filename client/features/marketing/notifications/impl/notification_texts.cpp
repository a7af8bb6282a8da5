/*
 * Turns the JSON that the phone's Java side sends into a PushRegistration or a NotificationData.
 * For a notification, the simple members of "user_data" go into a flat map, and then those of its
 * "defaultAction" are laid over them, so the action wins where both have a name.
 * IterableNotificationProvider later picks its action from the "type" in that map.
 */
#include "client/features/marketing/notifications/impl/notification_texts.h"

#include <algorithm>
#include <optional>

#include "base/json.h"
#include "base/log/log.h"

namespace qs::marketing {
namespace {

using PushData = OrderedMap<std::string, std::string>;

constexpr const char* kType = "type";
constexpr const char* kDefaultAction = "defaultAction";

// Numbers are texts too, as written.
std::optional<std::string> FindText(const Json& value) {
  if (value.IsNull() || value.IsObject() || value.IsArray()) return std::nullopt;
  return value.IsText() ? value.As<std::string>() : value.ToString();
}

std::string GetText(const Json& notification, std::string_view member) {
  const Json& value = notification[member];
  // A missing member reads as null, so {"id": 1} is a valid notification with an empty title and
  // text. An object or array throws.
  if (value.IsNull()) return {};
  const auto text = FindText(value);
  if (!text) throw JsonException("The notification's " + std::string(member) + " is no text.");
  return *text;
}

// Adds the link's parameters, not decoded, except those that the data already has. A name reaches up to the next "=".
void AddParameters(const std::string& link, PushData& to) {
  // With "?a=1&b=2" the first round adds a=1 and leaves at on the "&", the second adds b=2 and
  // leaves it at the end, where the search finds nothing more.
  for (std::size_t at = link.find_first_of("?&"); at != link.npos; at = link.find_first_of("?&", at)) {
    const std::size_t name = at + 1, equals = link.find('=', name);
    if (equals == link.npos) return;
    at = name;
    if (equals == name) continue;
    at = std::min(link.find('&', equals), link.size());
    to.try_emplace(link.substr(name, equals - name), link.substr(equals + 1, at - equals - 1));
  }
}

void AddDefaultAction(const JsonObject& action, PushData& to) {
  for (const auto& [name, value] : action) {
    const auto text = FindText(value);
    if (!text) {
      Log::Info(nullptr, "defaultActionJSonObject with key: {0} doesn't have a string value", name);
    } else if (name == kType && text->find("action://") != text->npos) {
      // Set before the link is read, so that a parameter named "type" cannot replace it.
      to[kType] = "openURLWebview";
      AddParameters(*text, to);
    } else {
      // Assigns, so a member of the action beats a link parameter of the same name, whether it
      // comes before or after "type".
      to[name] = *text;
    }
  }
}

PushData ReadPushData(const JsonObject& userData) {
  PushData data;
  for (const auto& [name, value] : userData) {
    if (const auto text = FindText(value)) {
      data[name] = *text;
    } else {
      Log::Info(nullptr, "jsonObject with key: {0} doesn't have a string value", name);
    }
  }
  const auto action = userData.find(kDefaultAction);
  if (action == userData.end()) {
    // Replaces a "type" that the user data may have brought itself.
    data[kType] = "openApp";
  } else {
    AddDefaultAction(action->second.Members(), data);
  }
  return data;
}

}  // namespace

PushRegistration ReadRegistration(const std::string& json) {
  const Json registration = Json::Parse(json);
  const int provider = registration["provider"].Or(-1);
  const Json& id = registration["registration_id"];
  if (provider < 0 || !id.IsText()) return {};
  return {static_cast<PushProvider>(provider), id.As<std::string>()};
}

std::shared_ptr<const NotificationData> ReadNotification(const std::string& json) {
  const Json notification = Json::Parse(json);
  if (!notification.IsObject()) return nullptr;
  const Json &id = notification["id"], &userData = notification["user_data"];
  // Without an id it is -1. Without an object as user data the map stays empty, so a click on it
  // starts no action.
  return std::make_shared<NotificationData>(NotificationData{
      .Title = GetText(notification, "title"),
      .Text = GetText(notification, "text"),
      .Id = id.IsNull() ? -1 : id.As<int>(),
      .PushData = userData.IsObject() ? ReadPushData(userData.Members()) : PushData(),
      .Profile = GetText(notification, "notification_profile"),
  });
}

}  // namespace qs::marketing
