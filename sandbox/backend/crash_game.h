#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The crash game's server. The client decides where a round crashes and what the player wins, and signs it.
class CrashRounds final : public Feature {
 public:
  struct Bet {
    std::int64_t Token = 0;  // identifies the bet; rises
    std::int64_t Wager = 0;
    bool IsFree = false;
    bool IsSettled = false;
    std::int64_t Win = 0;
    DateTime Placed = DateTime::UtcNow();
  };

  explicit CrashRounds(Backend& backend);

  // The members "crashgame_provider" and "metadata" of the response to loading the game.
  JsonObject Open();
  static JsonArray Metadata();

  // In the order in which they were placed.
  const std::vector<Bet>& Bets() const { return _bets; }
  // While this is off, nobody else plays.
  bool HasOtherPlayers = true;
  // Where each round crashes. If it is 0, the client draws from many multipliers.
  double OnlyMultiplier = 0;

 private:
  void OfferTable();
  void OfferFreeGame();
  Json CheckSigned(const Request& request) const;
  // Returns the error's code if the bet is refused.
  int Place(const Json& request);
  void Settle(const Json& request);
  JsonObject History() const { return {{"crash_history", _crashes}}; }
  void AddCrash(const Json& multiplier);
  void PushOtherPlayers();

  const std::string _signingKey;
  std::vector<Bet> _bets;
  JsonArray _crashes;  // of the latest rounds, the oldest first
  int _lastRound = 0;
};

}  // namespace qs::sandbox
