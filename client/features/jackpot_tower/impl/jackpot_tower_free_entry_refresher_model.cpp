/*
 * Keeps the time left until the next free run and raises a flag when it is due. Each update of the
 * tower data goes to SetNextFreeEntry, which clears the flag and starts the countdown anew.
 * OnTimeChanged then updates the time left until the run is due or the tower has expired, and
 * stops listening.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_free_entry_refresher_model.h"

#include "api/reward_tower/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"

namespace qs::jackpot_tower {
namespace {

// Nullopt if the event ends first.
std::optional<DateTime> NextFreeEntryOf(const std::shared_ptr<api::reward_tower::ITowerSetInfo>& set) {
  if (!set || !set->ReplayLimit) return std::nullopt;
  const auto& reset = set->ReplayLimit->ResetTimestamp;
  // A reset exactly at the end of the event still counts. Without an end the reset stands, and a
  // missing reset is passed on as nullopt.
  return reset && set->EndTimestamp && *reset > *set->EndTimestamp ? std::nullopt : reset;
}

}  // namespace

void JackpotTowerFreeEntryRefresherModel::Initialize() {
  _tower.JackpotTowerDataUpdated += {this, &JackpotTowerFreeEntryRefresherModel::SetNextFreeEntry};
}

void JackpotTowerFreeEntryRefresherModel::Reset() { SetNextFreeEntry(); }

void JackpotTowerFreeEntryRefresherModel::SetNextFreeEntry() {
  _isRefreshPending = false;
  _nextFreeEntry = NextFreeEntryOf(_tower.TowerSetInfo());
  // Removed before it is added again, so that repeated updates leave a single subscription.
  _time.TimeChanged -= {this, &JackpotTowerFreeEntryRefresherModel::OnTimeChanged};
  if (_nextFreeEntry) {
    // Set at once, so the time left is right even before the first tick.
    _timeNextFreeEntry = *_nextFreeEntry - _clock.Time().Now();
    _time.TimeChanged += {this, &JackpotTowerFreeEntryRefresherModel::OnTimeChanged};
  } else {
    _timeNextFreeEntry.reset();
  }
}

void JackpotTowerFreeEntryRefresherModel::OnTimeChanged(float) {
  if (_tower.Status().Value() != JackpotTowerStatus::Expired) {
    // The value is present here, because the handler is subscribed only while there is a next free
    // entry.
    _timeNextFreeEntry = *_nextFreeEntry - _clock.Time().Now();
    if (*_timeNextFreeEntry > TimeSpan()) return;
    _isRefreshPending = true;
  }
  // Reached when the run is due or the tower has expired. In the second case the flag stays down
  // and the time left keeps its last value until the next update.
  _time.TimeChanged -= {this, &JackpotTowerFreeEntryRefresherModel::OnTimeChanged};
}

}  // namespace qs::jackpot_tower
