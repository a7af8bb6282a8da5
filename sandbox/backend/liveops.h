#pragma once

#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The live-ops server, with the player's events and a push channel of its own.
class LiveOps final : public Feature {
 public:
  static constexpr const char* kChannel = "live_ops_player";

  explicit LiveOps(Backend& backend);

  // The server lists the event until then.
  void EndAt(const std::string& internalName, DateTime end);

 private:
  ScriptedAnswer List(const Request& request) const;
  void Change(const Json& changes);

  std::vector<Json> _events;
};

}  // namespace qs::sandbox
