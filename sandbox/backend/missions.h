#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The missions of answers/missions.json. The daily ones begin anew each day, the challenges end with the season, and
// those that belong to single games go on for weeks. The rest ends with the first day. Most have their objectives
// completed one after the other.
class Missions final : public Feature {
 public:
  // Something that the player did, named like the type of an objective: {"total_spins", 1}.
  struct Deed {
    std::string Type;
    std::int64_t Amount = 0;
    std::string ProductId = "";  // of a payment
  };

  explicit Missions(Backend& backend);

  // It runs for a day.
  void Add(Json mission);
  void EndAt(const std::string& instanceId, DateTime time) { _ends[instanceId] = time; }
  // If the mission has ended, the player gets another day for it: he has paid for its rewards, or it is offered again.
  void GiveTimeFor(const std::string& instanceId);
  // Its progress is lost.
  void Remove(const std::string& instanceId);

  // Counts the deeds for the current objectives of every mission that is for this game or for all games, and pushes the
  // progress. A completed objective pays its rewards; only orbs, and the rewards of the rolling offer, of persistence
  // missions and of seasonal challenges, wait until the client collects them.
  void Advance(const std::vector<Deed>& deeds, int gameId = 0, std::int64_t wager = 0);
  void CountRound(int gameId, std::int64_t wager, std::int64_t win, DateTime begun = DateTime::UtcNow());
  // The next season begins with the same challenges.
  void RestartSeasonalChallenges();

 private:
  ScriptedAnswer Retry(const Json& mission);
  ScriptedAnswer Replay(const Json& mission);

  bool Count(const Json& objective, const std::vector<Deed>& deeds, std::int64_t wager);
  void OpenOffer();
  void LoseProgress(const Json& mission);
  void CompleteFreeOffers();
  void GrantRewards(const Json& mission, const Json& objective);
  Json Pay(const Json& reward, const std::string& source, const std::string& linkedId);

  Json Find(const Request& request) const;
  JsonArray CurrentMissions() const;
  Json WithState(const Json& mission, int day) const;
  DateTime EndOf(const Json& mission, int day) const;
  bool IsComplete(const Json& mission) const;
  Json WithProgress(const Json& objective) const;
  Json WithWindow(const Json& record) const;
  void StartWindow(const Json& record);
  void RestartExpiredObjectives();

  JsonArray _missions = _backend.File("answers/missions.json")["missions"].Items();
  const DateTime _firstDay = DateTime::UtcNow() - TimeSpan::FromHours(1);
  std::map<std::string, std::int64_t> _progress;  // by objective
  std::map<std::string, int> _replays;            // by mission, if they are limited
  std::map<std::string, DateTime> _ends;          // if something else has set it
  std::map<std::string, DateTime> _windowStarts;  // of missions and objectives that have a time limit
};

}  // namespace qs::sandbox
