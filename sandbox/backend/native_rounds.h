#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

struct Game;

// The rounds of the native games. The slot engine decides their results and signs them, and this backend pays.
class NativeRounds final : public Feature {
 public:
  struct Round {
    int GameId = 0;
    std::int64_t Token = 0;  // rises from round to round
    std::int64_t Wager = 0;
    std::int64_t Win = 0;
    bool IsSettled = false;
    DateTime Begun;
  };

  explicit NativeRounds(Backend& backend);

  // The archive with the game's own content. Another archive holds what all native games share.
  static std::string ArchiveOf(const Game& game);
  // The member "tolvar_provider" of the response to loading the game.
  JsonObject Open(const Game& game);

  // In the order in which the bets arrived.
  const std::vector<Round>& Rounds() const { return _rounds; }
  // The recovery files of rounds that could not be recovered.
  const std::vector<std::string>& RecoveryLogs() const { return _recoveryLogs; }

 private:
  JsonObject Asset(const std::string& archive);
  bool Place(const Json& request, const Json& round);
  void Settle(const Json& round);
  ScriptedAnswer Paid() const { return Success(JsonObject{{"user", _player.ToJson()}}); }
  ScriptedAnswer Settled() const;

  std::vector<Round> _rounds;
  std::vector<std::string> _recoveryLogs;
};

}  // namespace qs::sandbox
