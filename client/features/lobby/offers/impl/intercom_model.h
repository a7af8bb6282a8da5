/*
 * Holds the support chat's state as three observable properties and the two alarms that drive it.
 * Initialize() subscribes to the init data, so it must come before that data is delivered for the
 * chat to start. Reset() stops both alarms and puts the properties back to empty, zero and false.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/intercom_model.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::marketing {
class IIntercomService;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::lobby {

class IntercomModel final : public Model, public IIntercomModel {
 public:
  void Initialize() override;
  void Reset() override;

  bindings::IBindableProperty<std::string>& VipCategoryName() const override { return _vipCategoryName; }
  bindings::IBindableProperty<int>& UnreadConversationCount() const override { return _unreadConversationCount; }
  bindings::IBindableProperty<bool>& IsEnabled() const override { return _isEnabled; }
  bool IsNewVipAssetsEnabled() const override;
  void PresentMessenger() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  // Runs from the first alarm and starts the second.
  void LateInitialize();
  void RefreshUnreadCount();

  marketing::IIntercomService& _service = Inject<marketing::IIntercomService>();
  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  app::IAlarmScheduler& _alarmScheduler = Inject<app::IAlarmScheduler>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();

  bindings::BindableProperty<std::string> _vipCategoryName;
  bindings::BindableProperty<int> _unreadConversationCount;
  bindings::BindableProperty<bool> _isEnabled;
  // Kept so that the alarms can be cancelled. Both are null until first scheduled, so check them
  // before use.
  std::shared_ptr<app::IAlarm> _lateInitializeAlarm;
  std::shared_ptr<app::IAlarm> _autoRefreshAlarm;
};

}  // namespace qs::lobby
