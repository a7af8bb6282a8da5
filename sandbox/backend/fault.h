#pragma once

#include <optional>
#include <span>
#include <string_view>

namespace qs::sandbox {

// How the first start fails. The next start succeeds, so that the recovery can be tried too.
enum class Fault {
  None,
  Maintenance,
  UpdateRequired,
  Blocked,
  Unavailable,
  Silence,
  BrokenJson,
  Slow,
  DroppedSocket,
  DroppedPush,
};

struct NamedFault {
  std::string_view Name;
  Fault Value;
  std::string_view Meaning;
};

std::span<const NamedFault> AllFaults();
std::optional<Fault> FindFault(std::string_view name);

}  // namespace qs::sandbox
