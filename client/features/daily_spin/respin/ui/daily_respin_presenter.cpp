/*
 * Shows the respin offer with a delayed tooltip and a countdown that ticks each second. Initialize
 * and each RespinUpdate go through Refresh, which restarts the tooltip's delay but keeps a clock
 * that is already running. UpdateTime stops that clock once no cooldown is left.
 */
#include "client/features/daily_spin/respin/ui/daily_respin_presenter.h"

#include <utility>

#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/bonus_service.h"

namespace qs::daily_spin {
namespace {

constexpr TimeSpan kInitialDelay{1500 * TimeSpan::kTicksPerMillisecond};  // the popup is still opening
constexpr TimeSpan kUpdateDelay{200 * TimeSpan::kTicksPerMillisecond};
constexpr TimeSpan kTick{TimeSpan::kTicksPerSecond};

void Cancel(std::shared_ptr<app::IAlarm>& alarm) {
  // The exchange empties the member before the alarm is cancelled, so a repeated call finds null
  // and does nothing.
  if (const auto running = std::exchange(alarm, nullptr)) running->Cancel();
}

}  // namespace

void DailyRespinPresenter::Initialize() {
  Refresh(kInitialDelay);
  _respin.RespinUpdate += {this, &DailyRespinPresenter::OnRespinUpdate};
  _bonuses.BonusDataUpdated += {this, &DailyRespinPresenter::OnBonusDataUpdated};
}

void DailyRespinPresenter::OnRespinUpdate(DailyRespinState) { Refresh(kUpdateDelay); }

// The offer ends when the next free spin is due.
void DailyRespinPresenter::OnBonusDataUpdated() {
  if (!_respin.IsRespinAvailable()) View().ToggleVisibility(false);
}

void DailyRespinPresenter::Refresh(TimeSpan tooltipDelay) {
  View().ToggleVisibility(_respin.IsRespinAvailable());
  View().Configure(_respin.RespinLeft());
  Cancel(_tooltip);
  // The alarm before it has just been cancelled, so two updates 100 ms apart show one tooltip, 200
  // ms after the second.
  _tooltip = _alarms.ScheduleAlarm(tooltipDelay, {this, [this] { View().ShowAndSelectTooltip(); }});
  UpdateTime();
  if (!_clock) _clock = _alarms.ScheduleRepeatAlarm(kTick, {this, &DailyRespinPresenter::UpdateTime});
}

void DailyRespinPresenter::UpdateTime() {
  const TimeSpan remaining = _wheel.CooldownLeft(_serverTime.Time().Now());
  if (remaining == TimeSpan()) Cancel(_clock);
  View().UpdateTime(remaining);
}

}  // namespace qs::daily_spin
