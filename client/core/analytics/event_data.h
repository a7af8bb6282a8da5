#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>

#include "base/json.h"
#include "base/time.h"

namespace qs::analytics {

// One player action or client event. An absent string is sent as null.
struct EventData {
  using Text = std::optional<std::string>;

  DateTime Timestamp;
  Text Location;  // absent or empty: the player's current location is used
  std::string ActionType;
  Text ItemId;
  Text ItemType;
  Text ArgumentType;
  std::int64_t ArgumentChange = 0;
  std::int64_t ArgumentNewValue = 0;
  Text DeviceOs;
  Text Network;
  Text DeviceHighLevel;
  Text GameName;
  Text AdditionalData;
  JsonObject CustomArguments;

  // Adds a field specific to this kind of event. The backend recognises such arguments by their prefix.
  void AddCustomArgument(const std::string& key, Json value) { CustomArguments["arg_" + key] = std::move(value); }

  Json ToJson() const;
  // For the log, without the custom arguments.
  std::string ToString() const;

 private:
  template <class Use>
  void ForEachMember(Use use) const;
};

}  // namespace qs::analytics
