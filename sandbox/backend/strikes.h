#pragma once

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The last day of a week of strikes. When it ends, the orbs of the week are added to the player's rewards.
class Strikes final : public Feature {
 public:
  explicit Strikes(Backend& backend);

  void Step(float) override { EndInTime(); }

  // The client learns of it with the next missions.
  void EndIn(double seconds);
  // Grants the objective's rewards, and with enough objectives that of the day.
  void Complete(const Json& objective);

 private:
  ScriptedAnswer Status();
  void EndInTime();

  const Json _data = _backend.File("data/strikes.json");
  DateTime _end;
  int _level = _data["week"]["current_level"].As<int>();
  int _completedObjectives = 0;
  bool _isOver = false;
};

}  // namespace qs::sandbox
