/*
 * Rings alarms from the frame update, grouped into entries by due time. Each update first copies
 * the callbacks that are due, then calls them, and finally removes the alarms that rang. Emptied
 * entries stay in place as free slots and are reused for later due times.
 */
#include "client/core/app/impl/time_manager.h"

#include <algorithm>
#include <utility>

#include "base/scope_guard.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"
#include "engine/scene/scene.h"

namespace qs::app {

void TimeManager::AddAlarm(TimeSpan alarmTime, Action callback) {
  // Due times count from startup: a 5 second alarm added at 10 seconds is due at 15.
  EntryAt(alarmTime + TimeFromStartup()).Alarms.push_back({std::move(callback)});
}

bool TimeManager::HasAlarm(const Action& callback) const {
  return std::ranges::any_of(_alarmMap, [&](const Entry& entry) {
    return std::ranges::find(entry.Alarms, callback, &Alarm::Callback) != entry.Alarms.end();
  });
}

void TimeManager::RemoveAlarm(const Action& callback) {
  for (std::size_t place = 0; place < _alarmMap.size(); ++place) {
    Entry& entry = _alarmMap[place];
    // Takes out at most one matching alarm per entry, but looks through all entries.
    const auto found = std::ranges::find(entry.Alarms, callback, &Alarm::Callback);
    if (found == entry.Alarms.end()) continue;
    entry.Alarms.erase(found);
    // Otherwise every restart of a long alarm would leave an empty entry behind until its due time.
    if (!entry.IsRinging) FreeIfEmpty(place);
  }
}

void TimeManager::OnCreated() {
  Engine::Current().GetScene().KeepAcrossScenes(Owner());
  Clear();
}

void TimeManager::OnUpdate(float seconds) {
  TimeChanged(seconds);
  // Copies are needed because a callback may add or remove alarms and so change the lists being
  // read.
  const std::vector<Action> due = CollectDue();
  // Runs after the calls, so HasAlarm can still find an alarm inside its own callback.
  const ScopeGuard removal([this] { RemoveRung(); });
  for (const Action& each : due) Ring(each);
}

TimeManager::Entry& TimeManager::EntryAt(TimeSpan dueTime) {
  // Free slots have no due time and so never match.
  const auto found = std::ranges::find(_alarmMap, dueTime, &Entry::DueTime);
  if (found != _alarmMap.end()) return *found;
  // Growing the list can move the entries, so the returned reference is good only until the next
  // addition.
  if (_freePlaces.empty()) return _alarmMap.emplace_back(Entry{dueTime});
  Entry& entry = _alarmMap[_freePlaces.back()];
  _freePlaces.pop_back();
  entry.DueTime = dueTime;
  return entry;
}

std::vector<Action> TimeManager::CollectDue() {
  std::vector<Action> due;
  for (Entry& entry : _alarmMap) {
    if (!entry.DueTime || *entry.DueTime > TimeFromStartup()) continue;
    entry.IsRinging = true;
    for (Alarm& alarm : entry.Alarms) {
      alarm.IsRinging = true;
      due.push_back(alarm.Callback);
    }
  }
  return due;
}

void TimeManager::Ring(const Action& callback) {
  try {
    callback();
  } catch (...) {
    // Reported here so that one failing callback doesn't keep the others from ringing.
    OnAlarmExecutionException(std::current_exception());
  }
}

// Removes only the alarms that fired: a callback may have added a new one with the same due time.
void TimeManager::RemoveRung() {
  for (std::size_t place = 0; place < _alarmMap.size(); ++place) {
    Entry& entry = _alarmMap[place];
    if (!std::exchange(entry.IsRinging, false)) continue;
    std::erase_if(entry.Alarms, [](const Alarm& each) { return each.IsRinging; });
    FreeIfEmpty(place);
  }
}

void TimeManager::FreeIfEmpty(std::size_t place) {
  // Call it only for a slot in use; freeing one twice would hand it to two due times.
  if (!_alarmMap[place].Alarms.empty()) return;
  _alarmMap[place].DueTime.reset();
  _freePlaces.push_back(place);
}

void TimeManager::Clear() {
  _alarmMap.clear();
  _freePlaces.clear();
}

}  // namespace qs::app
