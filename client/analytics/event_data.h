#pragma once

#include <cstdint>
#include <string>

#include "base/time.h"

namespace qs::analytics {

// One thing that the player did, or that happened to the client.
struct EventData {
  DateTime Timestamp;
  std::string Location;  // empty: where the player is when it is sent
  std::string ActionType;
  std::string ItemId;
  std::string ItemType;
  std::string ArgumentType;
  std::int64_t ArgumentChange = 0;
  std::int64_t ArgumentNewValue = 0;
  std::string DeviceOs;
  std::string Network;
  std::string DeviceHighLevel;
  std::string GameName;
  std::string AdditionalData;
};

}  // namespace qs::analytics
