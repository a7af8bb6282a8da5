#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The charms of data/charms.json. The one in the socket charges with each round. Then its boost pays for a while, and
// after that the charm rests.
class Charms final : public Feature {
 public:
  explicit Charms(Backend& backend);
  void Step(float seconds) override;

  // Charges the charm, or lets its boost pay. A boost pays for each round that began while it ran.
  void CountRound(int gameId, std::int64_t wager, std::int64_t win, DateTime begun = DateTime::UtcNow());
  // For a win that is not a round's: "jackpot_multiplier" or "spin_to_win_multiplier".
  void BoostWin(const std::string& boost, const std::string& currency, std::int64_t win,
                DateTime begun = DateTime::UtcNow());
  // For orbs won by Spin to Win: its boost brings each a second time.
  void BoostOrbs(const JsonArray& orbs, DateTime begun);
  // Pays what a boost adds to a mission's reward. Only a boost that still runs counts, because the client names the
  // higher reward only then.
  void BoostMission(const Json& mission, const Json& reward);

  // Summons for shards, and uses for fragments.
  JsonArray TradeActions() const;
  // Whether the action brings a use to a charm that can hold no more.
  bool HasAllUses(const Json& action);
  // Returns the reward of one of them, which the player has paid for, as the client lists it.
  Json Grant(const Json& action);

  void Give(const std::string& assetId, int uses);  // raises an unknown charm to its first level
  void FinishBoost();                               // and the rest after it

 private:
  struct Charm {
    Json Data;
    int Level = 0;
    int Fragments = 0;  // towards the next level
    int Uses = 0;
    std::int64_t Charge = 0;  // in rounds
    DateTime Drained;         // when the charge last lost its rounds
    DateTime BoostEnd;
    DateTime RestEnd;
  };

  Charm* Find(const Json& id);
  void EmptySocket();
  int PercentOf(const std::string& boost, DateTime begun);
  bool IsAtMaximumLevel(const Charm& charm) const;
  bool IsFreeSpinUsed(const Charm& charm) const;
  void Drain(Charm& charm) const;
  void Activate(Charm& charm);
  void Pay(const std::string& boost, const std::string& currency, std::int64_t base, std::int64_t total,
           std::int64_t extra);
  void TellOfBoost(const std::string& boost, JsonArray multiplied, JsonArray added);
  ScriptedAnswer Upgrade();

  JsonObject ToJson(const Charm& charm) const;
  JsonObject StatusOf(const Charm& charm) const;
  JsonObject LevelOf(const Charm& charm, std::size_t index) const;
  JsonObject ObjectiveOf(const Charm& charm) const;
  Json BoostOf(const Charm& charm, int seconds) const;
  Json ChargingRewardOf(const Charm& charm, int seconds) const;
  JsonObject SocketOf(const Charm& charm) const;
  JsonObject ProgressOf(const Charm& charm) const;

  const Json _data = _backend.File("data/charms.json");
  std::vector<Charm> _charms;
  int _socket = 0;  // the id of the charm in it; 0 if it is empty
  std::vector<std::size_t> _draws;
  std::vector<Json> _boosted;         // events about what the boost has paid
  std::optional<float> _progressDue;  // the seconds until the client hears of the charge
};

}  // namespace qs::sandbox
