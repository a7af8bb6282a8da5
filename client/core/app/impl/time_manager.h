#pragma once

#include <cstddef>
#include <optional>
#include <vector>

#include "client/core/app/time_manager.h"
#include "engine/scene/component.h"

namespace qs::app {

class TimeManager final : public Component, public ITimeManager {
 public:
  TimeSpan TimeFromStartup() const override { return DateTime::UtcNow() - _startupTime; }
  void AddAlarm(TimeSpan alarmTime, Action callback) override;
  bool HasAlarm(const Action& callback) const override;
  void RemoveAlarm(const Action& callback) override;

 private:
  struct Alarm {
    Action Callback;
    bool IsRinging = false;
  };
  // All alarms with the same due time. An entry without a due time is a free slot.
  struct Entry {
    std::optional<TimeSpan> DueTime;
    std::vector<Alarm> Alarms;
    bool IsRinging = false;
  };

  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void OnDestroyed() override { Clear(); }

  Entry& EntryAt(TimeSpan dueTime);
  std::vector<Action> CollectDue();
  void Ring(const Action& callback);
  void RemoveRung();
  void FreeIfEmpty(std::size_t place);
  void Clear();

  const DateTime _startupTime = DateTime::UtcNow();
  // Alarms that are due in the same frame are called in this order. A new entry reuses the most recently freed slot.
  std::vector<Entry> _alarmMap;
  std::vector<std::size_t> _freePlaces;
};

}  // namespace qs::app
