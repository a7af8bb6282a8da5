#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "base/json.h"
#include "base/time.h"

namespace qs::sandbox {

class Player;

// The game of a live-ops event, as the event server knows it. The player wins an event's currency by playing slots and
// spends it in the event's stages. His rewards there wait until he collects them.
//
// Calls that return a Json return null, and change nothing, if the player cannot do that now.
class LiveOpsGame {
 public:
  // `data` is a file in data/live_ops/.
  static std::unique_ptr<LiveOpsGame> Make(Json data, Player& player);
  LiveOpsGame(Json data, Player& player);
  LiveOpsGame(const LiveOpsGame&) = delete;
  virtual ~LiveOpsGame() = default;

  // The event's record. The player has then seen what he has won by playing slots.
  Json Event();
  // What the list of events tells.
  Json Summary() const;

  // `data` is the stage as the client wants to find it again. Returns the rewards.
  virtual Json Play(std::int64_t stage, const std::string& action, const std::string& data) = 0;
  // These return whether the player could do it.
  [[nodiscard]] virtual bool Trade(std::int64_t collectible, std::int64_t quantity) = 0;
  [[nodiscard]] virtual bool Sell(std::int64_t collectible, std::int64_t quantity) { return false; }
  [[nodiscard]] virtual bool ResetStage(std::int64_t stage) { return false; }
  [[nodiscard]] bool Replay();

  virtual Json CollectGift() { return {}; }
  // Pays the reward and returns it.
  Json Collect(std::int64_t uncollectedRewardId);
  // What is still worth something after the event. The player can no longer collect it here.
  virtual JsonArray TakeUncollected();
  void Save(std::int64_t stage, const std::string& data) { _saved[stage] = data; }

  // Whether what the player has bought is still of use to him. A payment in cash can come late.
  virtual bool CanUse(const std::string& collectible) const { return !IsOver() && !IsFinished(); }
  // Adds what the player has bought.
  virtual void Add(const std::string& collectible, std::int64_t quantity) { SetQuantity(_quantity + quantity); }
  // Of the event's currency.
  std::int64_t Quantity() const { return _quantity; }
  void SetQuantity(std::int64_t quantity) { _quantity = quantity; }
  void CountRound();

  const std::string InternalName;
  const std::string SigningKeyName;  // in config.json
  DateTime End;
  bool IsOver() const { return End <= DateTime::UtcNow(); }
  // The player has completed it as often as he can. The event's currency is of no more use to him.
  bool IsFinished() const;

 protected:
  // What only this game knows of the event's record.
  virtual JsonObject State() const = 0;
  virtual void StartAnew() = 0;
  virtual void OnCollected(const std::string& action) {}

  Json Currency(int id, const std::string& internalName, const std::string& displayName, std::int64_t quantity) const;
  // A reward of the data as a stage has it: with its wheel, and whether the player has earned it.
  Json ActionReward(std::int64_t stage, const Json& reward) const;
  bool HasEarned(std::int64_t stage, const Json& reward) const {
    return _earned.contains({stage, reward["action"].Or("")});
  }
  Json Earn(std::int64_t stage, const Json& reward);
  void ForgetRewards(std::int64_t stage);

  const Json _data;
  std::map<std::int64_t, std::string> _saved;  // by stage
  bool _isCompleted = false;

 private:
  struct Earned {
    std::int64_t Id = 0;
    Json Item;
    bool IsCollected = false;
  };

  static const Json& PrizeOf(const Json& item);  // a wheel's is the one that it has won
  Json Pay(const Json& reward);

  Player& _player;
  std::map<std::pair<std::int64_t, std::string>, Earned> _earned;  // by stage and action
  std::int64_t _lastRewardId = 0;
  std::int64_t _quantity = 0;
  std::int64_t _unseen = 0;  // of the quantity
  int _rounds = 0;
  int _replays = 0;
  bool _isOpened = false;
};

// Each hit on a mole takes a hammer. Three keys complete a stage, whose wheel leads to the next.
class WhackAMole final : public LiveOpsGame {
 public:
  using LiveOpsGame::LiveOpsGame;

  Json Play(std::int64_t stage, const std::string& action, const std::string& data) override;
  bool Trade(std::int64_t collectible, std::int64_t quantity) override;
  JsonArray TakeUncollected() override;
  bool CanUse(const std::string& collectible) const override;
  void Add(const std::string& collectible, std::int64_t quantity) override;

 private:
  struct Progress {
    std::size_t Stage = 0;
    std::map<std::int64_t, std::string> Saved;
  };

  JsonObject State() const override;
  void StartAnew() override {
    _stage = 0;
    _lost.reset();
  }
  std::int64_t StageId(std::size_t stage) const { return _data["stages"][stage]["id"].Or<std::int64_t>(0); }
  std::int64_t KeysIn(const std::map<std::int64_t, std::string>& saved) const;
  void LoseStage();

  std::size_t _stage = 0;
  std::optional<Progress> _lost;  // by hitting the wrong mole; the player can buy it back
};

// Candy fills the milestones of a stage, the last of which is a wheel. The player has a day for each stage.
class SnowyAdventure final : public LiveOpsGame {
 public:
  static constexpr int kFedCandy = 21;  // the id of what candy is traded for

  using LiveOpsGame::LiveOpsGame;

  Json Play(std::int64_t stage, const std::string& action, const std::string& data) override;
  bool Trade(std::int64_t collectible, std::int64_t quantity) override;
  bool Sell(std::int64_t collectible, std::int64_t quantity) override;
  bool ResetStage(std::int64_t stage) override;
  Json CollectGift() override;

  void EndStage() { _stageEnd = DateTime::UtcNow(); }
  // Fills and collects all milestones.
  void Complete();

 private:
  JsonObject State() const override;
  void StartAnew() override;
  void OnCollected(const std::string& action) override;
  std::int64_t StageId() const { return _data["stages"][_stage]["id"].Or<std::int64_t>(0); }
  // The one that is being filled; null if the player has earned them all, or too late.
  Json NextMilestone() const;
  Json Gift() const;

  std::size_t _stage = 0;
  std::int64_t _fed = 0;
  DateTime _stageEnd = DateTime::UtcNow() + TimeSpan::FromDays(1);
  DateTime _nextGift = DateTime::UtcNow();
};

}  // namespace qs::sandbox
