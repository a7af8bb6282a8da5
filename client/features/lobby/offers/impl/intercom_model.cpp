/*
 * Turns init data into a delayed start of the support chat and then polls for unread messages.
 * Init data sets the loyalty level and schedules LateInitialize(), which publishes whether the
 * chat is enabled and starts the repeating refresh.
 */
#include "client/features/lobby/offers/impl/intercom_model.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/intercom_service.h"
#include "engine/native/java_value.h"

namespace qs::lobby {
namespace {

constexpr TimeSpan kTimeToLateInitialize{30 * TimeSpan::kTicksPerSecond};
constexpr TimeSpan kTimeToAutoRefresh{10 * TimeSpan::kTicksPerSecond};

}  // namespace

void IntercomModel::Initialize() {
  _dataRouterService.Subscribe<api::init::IInitData>({this, &IntercomModel::OnInitData});
}

void IntercomModel::Reset() {
  if (_lateInitializeAlarm) _lateInitializeAlarm->Cancel();
  if (_autoRefreshAlarm) _autoRefreshAlarm->Cancel();
  _isEnabled.Set(false);
  _vipCategoryName.Set("");
  _unreadConversationCount.Set(0);
}

bool IntercomModel::IsNewVipAssetsEnabled() const {
  return _featureFlagsModel.IsFeatureEnabled(app::FeatureFlags::NewVipAssets);
}

void IntercomModel::PresentMessenger() {
  if (!_isEnabled.Value()) return;
  _analyticsModel.LogIntercomHistoryOpen();
  _service.PresentMessenger();
}

void IntercomModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  const auto vipProgram = data->User ? data->User->VipProgram : nullptr;
  _vipCategoryName.Set(vipProgram ? vipProgram->CurrentVipCategoryName : "");
  // Only the latest init data counts. If it arrives at 0 and again at 20 seconds, the first alarm
  // is cancelled and LateInitialize() runs at 50 seconds.
  if (_lateInitializeAlarm) _lateInitializeAlarm->Cancel();
  _lateInitializeAlarm = _alarmScheduler.ScheduleAlarm(kTimeToLateInitialize, {this, &IntercomModel::LateInitialize});
}

void IntercomModel::LateInitialize() {
  // The count is fetched first, so observers told that the chat is enabled already find a current
  // number.
  if (_service.IsEnabled()) RefreshUnreadCount();
  _isEnabled.Set(_service.IsEnabled());
  if (_autoRefreshAlarm) _autoRefreshAlarm->Cancel();
  _autoRefreshAlarm =
      _alarmScheduler.ScheduleRepeatAlarm(kTimeToAutoRefresh, {this, &IntercomModel::RefreshUnreadCount});
}

void IntercomModel::RefreshUnreadCount() {
  // A Java failure leaves the last count in place. Catching it here also lets LateInitialize() go
  // on to publish the enabled state.
  try {
    _unreadConversationCount.Set(_service.GetUnreadConversationCount());
  } catch (const JavaException& failure) {
    Log::Warn(this, "The support chat has failed: {0}", failure.JavaClass);
  }
}

}  // namespace qs::lobby
