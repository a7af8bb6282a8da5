/*
 * Decides when the menu may open by itself. Reset starts a 15-second alarm that sets _isReady, and
 * TryShowDealsMenu then fires TriggerDealsMenuOpen, provided that CanOpen finds the flag on, the
 * offers recorded and the lobby unobstructed.
 */
#include "client/features/offers/deals_menu/impl/deals_menu_model.h"

#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_notification_model.h"

namespace qs::offers {
namespace {

constexpr const char* kAutoOpenFlag = "deals_menu_autoopen";
constexpr TimeSpan kAutoOpenDelay{15 * TimeSpan::kTicksPerSecond};

}  // namespace

void DealsMenuModel::Reset() {
  _isReady = false;
  // An alarm left from before the reset would otherwise set _isReady before the new 15 seconds are
  // over.
  if (_delay) _delay->Cancel();
  _delay = _alarms.ScheduleAlarm(kAutoOpenDelay, {this, &DealsMenuModel::OnReady});
}

bool DealsMenuModel::CanOpen() const {
  return _isReady && _flags.IsFeatureEnabled(kAutoOpenFlag) && _notifications.IsNotificationUpdated() &&
         _uiState.Location() == app::UIState::Lobby &&
         !_uiState.GetActiveStatus(app::UIState::ShowingInvisibleInputBlocker) &&
         !_uiState.GetActiveStatus(app::UIState::BottomBarExpanded);
}

bool DealsMenuModel::TryShowDealsMenu() {
  if (!CanOpen()) return false;
  // Uses up the chance before the handlers run. A refused try returns earlier and keeps it.
  _isReady = false;
  TriggerDealsMenuOpen(_flags.GetIntFeatureFlagParameter(kAutoOpenFlag, "autoclose_time").value_or(0));
  return true;
}

void DealsMenuModel::OnDealsMenuStateChanged(bool isOpened) {
  _uiState.UpdateState(app::UIState::DealsMenuOpened, isOpened);
  if (isOpened) _isReady = false;
}

}  // namespace qs::offers
