#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "base/event.h"
#include "base/json.h"

namespace qs::sandbox {

// The player record that all features share. Every change raises its update version, because the client's wallets
// ignore a balance whose version they have already seen.
class Player {
 public:
  Player() = default;
  // `record` has the form of player.json.
  explicit Player(const Json& record);

  // A currency has the backend's name: "coins", "gems", "diamonds", "zarnel", "normal_shards", "special_shards".
  std::int64_t Balance(const std::string& currency) const;
  void Add(const std::string& currency, std::int64_t amount);
  // Returns false, and changes nothing, if the balance is too low or the amount negative.
  [[nodiscard]] bool Spend(const std::string& currency, std::int64_t amount);
  Event<> ZarnelChanged;

  // What the player has done since the start, as the profile counts it: "zarnel", "spins", "jackpot_wins",
  // "zarnel_bonus_spins", "tier_upgrades".
  std::map<std::string, std::int64_t> Deeds;
  // The deeds of the seasons that have ended since the start, if any.
  std::optional<std::map<std::string, std::int64_t>> EarlierDeeds;
  // Of this season, for the summary at its end.
  std::int64_t BiggestWin = 0;
  std::int64_t CompletedObjectives = 0;
  // Takes the season's Zarnel from the player, who has earned it all the same.
  void StartSeason();

  // The other members of the record: "name", "level"...
  Json Get(const std::string& name) const;
  void Set(const std::string& name, Json value);

  // The "user" member of answers and push events.
  Json ToJson() const;

 private:
  JsonObject _members;
  std::map<std::string, std::int64_t> _balances;
  int _updateVersion = 1;
};

}  // namespace qs::sandbox
