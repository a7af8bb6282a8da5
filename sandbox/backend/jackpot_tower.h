#pragma once

#include <deque>
#include <optional>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A tower of eight floors. Each period has one free run and five for diamonds.
class JackpotTower final : public Feature {
 public:
  enum class Door { Reward, Key, Wrong };  // a key lies beside the floor's reward
  enum class Floor { Ready, Fail, Completed };

  explicit JackpotTower(Backend& backend);
  void Step(float seconds) override;

  // Puts the player into a run, with the rewards of the floors below.
  void Enter(int floor, Floor state = Floor::Ready);
  void GiveUp();
  // What the next picks find, instead of the usual order.
  void Hide(std::initializer_list<Door> doors) { _doors.assign(doors); }
  // The rewards of a run then wait among the player's other ones.
  void EndIn(double seconds) { _end = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds); }
  void ResetRunsIn(double seconds) { _reset = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds); }

 private:
  Json Status() const;
  Json Run() const;
  Json RetryCost() const;
  bool IsOver() const { return DateTime::UtcNow() >= _end; }
  bool Spend(const Json& cost) { return _player.Spend("diamonds", cost["amount"].As<std::int64_t>()); }

  ScriptedAnswer Unlock();
  ScriptedAnswer SelectDoor();
  ScriptedAnswer Retry();
  ScriptedAnswer Collect();
  Door NextDoor();

  const Json _data = _backend.File("data/jackpot_tower.json");
  DateTime _end, _reset;
  std::deque<Door> _doors;
  int _picks = 0;
  int _runs = 0;   // in this period
  int _floor = 0;  // 0 without a run
  int _retries = 0;
  Floor _state = Floor::Ready;
  JsonArray _gathered;
};

}  // namespace qs::sandbox
