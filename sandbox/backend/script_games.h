#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "sandbox/backend/feature.h"
#include "sandbox/backend/reels.h"

namespace qs::sandbox {

struct Game;

// The server of the script games, with which a game talks by itself: it offers the game's files, decides the rounds and
// pays for them.
class ScriptGames final : public Feature {
 public:
  struct Round {
    std::int64_t Wager = 0;
    std::int64_t Win = 0;
    ReelsResult Result;
  };

  explicit ScriptGames(Backend& backend);

  // The folder of the game's files, as Downloads knows it.
  static std::string FolderOf(const Game& game);
  // The member "pellacor_provider" of the response to loading the game. The session may play from now on.
  JsonObject Open(const Game& game, const std::string& session);

  // While this is off, the games' connections break.
  bool IsReachable = true;

  // In the order in which they were played.
  const std::vector<Round>& Rounds() const { return _rounds; }

 private:
  void OfferFiles(const Game& game);
  void AddRoute(const std::string& call, std::function<ScriptedAnswer(const Request&)> handle);
  ScriptedAnswer Play(int gameId, const Json& spin);

  std::map<std::string, int> _sessions;  // the game that each plays
  std::vector<Round> _rounds;
};

}  // namespace qs::sandbox
