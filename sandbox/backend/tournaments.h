#pragma once

#include <cstdint>
#include <map>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A tournament that is repeated. The player earns a point for each Zarnel, and from the fifth tier on, he competes with
// the players in data/tournaments.json. When the grace period ends, a prize is announced and waits until the client
// collects it.
class Tournaments final : public Feature {
 public:
  static constexpr int kRunSeconds = 3600, kGraceSeconds = 60, kPauseSeconds = 60;

  explicit Tournaments(Backend& backend);

  void Step(float seconds) override;

  // Moves the current run so that it ends after this time.
  void EndIn(double seconds) { _end = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds); }
  // Announces the player's prize now, while he still has the tier in which he won it.
  void EndWithSeason();

 private:
  Json Updates(const Request& request) const;
  ScriptedAnswer Collect(const Request& request);

  JsonArray Rows() const;
  JsonArray Rows(int firstPlace, int lastPlace) const;
  JsonArray ClosestTier() const;  // those with the player's prize, or with the one closest to his place
  bool TakesPart() const;
  int Place() const;  // 0 if he doesn't take part
  Json Results() const;
  void EndGracePeriod();
  DateTime After(int seconds) const { return _end + TimeSpan::FromSeconds(seconds); }

  const Json _data = _backend.File("data/tournaments.json");
  DateTime _end = DateTime::UtcNow() + TimeSpan::FromSeconds(kRunSeconds);
  std::int64_t _group = 100;
  std::int64_t _zarnelAtStart = _player.Balance("zarnel");
  std::int64_t _points = 0;
  std::map<std::int64_t, Json> _finished;  // the final rows, by group
  std::map<std::int64_t, Json> _wins;      // those to collect, by id
};

}  // namespace qs::sandbox
