#pragma once

#include <cstdint>

#include "base/time.h"
#include "client/features/minigames/whack_a_mole/records.h"
#include "client/features/minigames/whack_a_mole/ui/progress_bars.h"
#include "engine/motion/tween.h"

namespace qs::whack_a_mole {

// How long the event goes on, by the device's clock.
class EventTimerView final : public Component {
 public:
  Ref<Text> Label{"_timerText"};

  void SetTimeRemaining(std::int64_t seconds);
  bool EndsWithin(TimeSpan time) const { return _remaining <= time; }

 private:
  void OnUpdate(float) override { Tick(); }
  void Tick();

  DateTime _end;
  TimeSpan _remaining;
  bool _isRunning = false;
};

// Counts the hammers up or down to their new number.
class HammerCountView final : public Component {
 public:
  Ref<Text> Label{"_collectibleCountText"};
  Setting<float> TickDuration{"_tickDuration", 0.5f};

  void SetAmount(int amount, int maxAmount, bool updateImmediately);

 private:
  void Show(int amount);

  int _amount = 0;
  int _maxAmount = 0;
  Tween _counting;
};

// How the player wins hammers in slot games, and how far he is.
class HammerGoalView final : public Component {
 public:
  Ref<Text> Message{"_betMessage"};
  Ref<GameObject> MinBetPanel{"_minBetPanel"};
  Ref<Text> MinBet{"_minBet"};
  Ref<GameObject> ProgressBarRoot{"_progressBarRoot"};
  Ref<SmoothProgressBar> Progress{"_missionProgressSlider"};
  Setting<std::string> LimitReachedMessage{"_limitReachedMessage",
                                           "You have reached the max limit. Spend hammers to progress"};

  void SetGoal(const MissionGoal& goal);
  void SetProgress(std::int64_t max, std::int64_t current);
};

}  // namespace qs::whack_a_mole
