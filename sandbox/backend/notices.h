#pragma once

#include <cstdint>
#include <set>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A notice is pending until the player's answer lets him play on. The client asks again after each other one.
class Notices final : public Feature {
 public:
  explicit Notices(Backend& backend);

  // Where a vendor checks the player's age.
  JsonObject AgeCheck{{"url", _backend.Host() + "/age-check"}, {"os_below_min_supported", false}};

  // For the vendor's server. The client answers the notice, but does not say how the check has ended.
  void JudgeAge(bool isAdult) { _isMinor = !isAdult; }

  void Add(Json notice) { _pending.push_back(std::move(notice)); }

 private:
  ScriptedAnswer Answer(const Request& request);
  bool LetsPlayerIn(const Request& answer) const;

  JsonArray _pending = _backend.File("answers/notices/list.json")["notice"].Items();
  std::set<std::int64_t> _answered;
  bool _isMinor = false;
};

}  // namespace qs::sandbox
