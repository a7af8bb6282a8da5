#pragma once

#include <optional>

#include "base/container.h"
#include "base/time.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::jackpot_tower {

class JackpotTowerModel;

// Counts down to the next free run.
class JackpotTowerFreeEntryRefresherModel final : public Model {
 public:
  void Initialize() override;
  void Reset() override;

  // Nullopt if there is none before the event ends.
  std::optional<TimeSpan> TimeNextFreeEntry() const { return _timeNextFreeEntry; }
  // Whether the free run has come due. The tower must then be fetched again before it shows how to enter.
  bool FreeEntryRefreshPending() const { return _isRefreshPending; }

 private:
  void SetNextFreeEntry();
  void OnTimeChanged(float);

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();

  std::optional<DateTime> _nextFreeEntry;
  std::optional<TimeSpan> _timeNextFreeEntry;
  bool _isRefreshPending = false;
};

}  // namespace qs::jackpot_tower
