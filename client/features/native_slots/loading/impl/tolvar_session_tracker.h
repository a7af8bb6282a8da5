#pragma once

#include <string>
#include <utility>
#include <vector>

namespace qs::native_slots {

// Not used yet. Remembers which games were played last, as one file a game.
class TolvarSessionTracker {
 public:
  explicit TolvarSessionTracker(std::string sessionsFolder) : _sessionsFolder(std::move(sessionsFolder)) {}

  int MaxUnzippedGames = 1;

  // Returns the games to keep, the latest first, and forgets the others.
  std::vector<std::string> StartNewSession(const std::string& gameName) const;

 private:
  const std::string _sessionsFolder;
};

}  // namespace qs::native_slots
