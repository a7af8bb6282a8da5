/*
 * Holds the table of faults with their names and meanings. AllFaults exposes the same rows that
 * FindFault searches, so a new row is both listed and found.
 */
#include "sandbox/backend/fault.h"

#include <algorithm>

namespace qs::sandbox {
namespace {

constexpr NamedFault kFaults[] = {
    {"maintenance", Fault::Maintenance, "the backend is under maintenance"},
    {"update-required", Fault::UpdateRequired, "this version is too old"},
    {"blocked", Fault::Blocked, "the account is blocked"},
    {"503", Fault::Unavailable, "the backend is too busy"},
    {"silence", Fault::Silence, "no answer at all"},
    {"broken-json", Fault::BrokenJson, "half an answer"},
    {"slow", Fault::Slow, "an answer after five seconds"},
    {"dropped-socket", Fault::DroppedSocket, "the connection ends before the answer"},
    {"dropped-push", Fault::DroppedPush, "the push channel drops right after subscribing"},
};

}  // namespace

std::span<const NamedFault> AllFaults() { return kFaults; }

std::optional<Fault> FindFault(std::string_view name) {
  // Only the names are compared, and case counts. Fault::None has no row, so no name yields it; an
  // unknown name gives nullopt.
  const auto found = std::ranges::find(kFaults, name, &NamedFault::Name);
  return found == std::end(kFaults) ? std::nullopt : std::optional(found->Value);
}

}  // namespace qs::sandbox
