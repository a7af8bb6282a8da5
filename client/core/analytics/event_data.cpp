/*
 * Turns an event into JSON for the backend and into text for the log. Both walk the members
 * through ForEachMember, which passes each one's wire name, display name and value, so a new
 * member needs one line there to appear in both. The Wire overloads choose the JSON form by type.
 */
#include "client/core/analytics/event_data.h"

#include "base/format.h"

namespace qs::analytics {
namespace {

Json Wire(DateTime value) { return value.ToIso(); }
Json Wire(std::int64_t value) { return value; }
Json Wire(const std::string& value) { return value; }
Json Wire(const EventData::Text& value) { return value ? Json(*value) : Json(); }

}  // namespace

// Can be defined here and not in the header, because both of its callers are below.
template <class Use>
void EventData::ForEachMember(Use use) const {
  use("timestamp", "Timestamp", Timestamp);
  use("location", "Location", Location);
  use("action_type", "ActionType", ActionType);
  use("item_id", "ItemId", ItemId);
  use("item_type", "ItemType", ItemType);
  use("argument_type", "ArgumentType", ArgumentType);
  use("argument_change", "ArgumentChange", ArgumentChange);
  use("argument_new_value", "ArgumentNewValue", ArgumentNewValue);
  use("device_os", "DeviceOs", DeviceOs);
  use("network", "Network", Network);
  use("device_high_level", "DeviceHighLevel", DeviceHighLevel);
  use("game_name", "GameName", GameName);
  use("additional_data", "AdditionalData", AdditionalData);
}

Json EventData::ToJson() const {
  JsonObject json;
  ForEachMember([&](const char* wireName, const char*, const auto& value) { json[wireName] = Wire(value); });
  // AddCustomArgument prefixes its keys, as in "arg_session_id", so they can't clash with the wire
  // names above.
  json.insert(CustomArguments.begin(), CustomArguments.end());
  return json;
}

std::string EventData::ToString() const {
  std::string text = "class EventData {\n";
  ForEachMember([&](const char*, const char* name, const auto& value) { text += Format("  {0}: {1}\n", name, value); });
  return text + "}\n";
}

}  // namespace qs::analytics
