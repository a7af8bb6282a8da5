#pragma once

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The chase of data/golden_cases.json. Each stage wins the prize that the file names, which the next stage no longer
// has. After the jackpot the chase starts anew.
class GoldenCases final : public Feature {
 public:
  explicit GoldenCases(Backend& backend);

  // The client learns of it with the next response.
  void EndIn(double seconds) { _end = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds); }

 private:
  JsonObject Chase() const;
  ScriptedAnswer Collect(const Request& request);

  const Json _data = _backend.File("data/golden_cases.json");
  DateTime _end;
  JsonArray _prizes = _data["rewards"].Items();
  int _stage = 1;
};

}  // namespace qs::sandbox
