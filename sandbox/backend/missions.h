#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The missions of answers/missions.json. They run for a day, and their objectives are completed one after the other.
class Missions final : public Feature {
 public:
  explicit Missions(Backend& backend);

  // Counts something that the player did, and pushes the progress: Advance("total_spins", 1, gameId). It counts for the
  // current objective of every mission that is for this game or for all games. Completing an objective grants its
  // rewards, which the client still has to collect.
  void Advance(const std::string& objectiveType, std::int64_t amount, int gameId = 0);

 private:
  ScriptedAnswer Retry(const Json& mission);
  ScriptedAnswer Replay(const Json& mission);

  Json Find(const Request& request) const;
  JsonArray CurrentMissions() const;
  Json WithProgress(const Json& objective) const;

  const JsonArray _missions = _backend.File("answers/missions.json")["missions"].Items();
  const DateTime _startTime = DateTime::UtcNow();
  std::map<std::string, std::int64_t> _progress;  // by objective
  std::map<std::string, DateTime> _retryTimes;    // by mission
};

}  // namespace qs::sandbox
