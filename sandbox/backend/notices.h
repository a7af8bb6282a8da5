#pragma once

#include <cstdint>
#include <set>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A notice is pending until the player has answered it.
class Notices final : public Feature {
 public:
  explicit Notices(Backend& backend);

  // Where a vendor checks the player's age.
  JsonObject AgeCheck{{"url", _backend.Host() + "/age-check"}, {"os_below_min_supported", false}};

  void Add(Json notice) { _pending.push_back(std::move(notice)); }

 private:
  ScriptedAnswer Answer(std::int64_t id);

  JsonArray _pending = _backend.File("answers/notices/list.json")["notice"].Items();
  std::set<std::int64_t> _answered;
};

}  // namespace qs::sandbox
