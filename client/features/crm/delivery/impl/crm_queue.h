#pragma once

#include <memory>
#include <vector>

#include "base/object.h"
#include "base/time.h"

namespace qs::app {
class ITimeManager;
}

namespace qs::crm {

class CrmItem;

// The popups that wait. It shows one at a time: the first in order that is due and has listeners.
class CrmQueue final : public Object {
 public:
  // `interval` is the pause between two popups.
  CrmQueue(std::size_t limit, TimeSpan interval, app::ITimeManager& timers)
      : _limit(limit), _interval(interval), _timers(timers) {}

  void Add(std::shared_ptr<CrmItem> item);
  // For a popup that has ended.
  void Remove(const CrmItem& item);
  // For a popup that finished loading while the queue was off. It is shown again later.
  void Suspend(const CrmItem& item);
  // Drops the popups that wait, unless they outlast a restart. One that its listeners already have stays with them.
  void Clear();

  bool IsEnabled() const { return _isEnabled; }
  void SetIsEnabled(bool isEnabled);
  // Call this also when a listener was added.
  void ShowNext();

 private:
  void ExpireOverdue();
  void WaitFor(TimeSpan span);
  void OnAlarm();

  const std::size_t _limit;
  const TimeSpan _interval;
  app::ITimeManager& _timers;

  std::vector<std::shared_ptr<CrmItem>> _items;  // in the order in which they are shown
  // Loading or on screen. May no longer be in the list, if more important ones have displaced it.
  std::shared_ptr<CrmItem> _current;
  bool _isPausing = false;
  bool _isEnabled = true;
};

}  // namespace qs::crm
