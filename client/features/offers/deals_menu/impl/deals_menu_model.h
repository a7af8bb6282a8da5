#pragma once

#include <memory>

#include "base/container.h"
#include "base/event.h"
#include "client/core/wiring/model.h"
#include "client/features/offers/deals_menu_model.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IFeatureFlagsModel;
class IUIStateModel;
}  // namespace qs::app

namespace qs::offers {

class DealsMenuNotificationModel;

// Lets the menu open by itself once after each start, unless the player was quicker.
class DealsMenuModel final : public Model, public IDealsMenuModel {
 public:
  Event<int> TriggerDealsMenuOpen;  // with the seconds after which the menu closes again, or 0

  void Initialize() override { Reset(); }
  void Reset() override;

  bool TryShowDealsMenu() override;
  void OnDealsMenuStateChanged(bool isOpened);

 private:
  void OnReady() { _isReady = true; }
  bool CanOpen() const;

  DealsMenuNotificationModel& _notifications = Inject<DealsMenuNotificationModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();

  std::shared_ptr<app::IAlarm> _delay;
  bool _isReady = false;
};

}  // namespace qs::offers
