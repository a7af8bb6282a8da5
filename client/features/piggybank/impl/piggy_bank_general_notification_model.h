#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class IDataRouterService;
}
namespace qs::notifications {
class INotificationsModel;
}

namespace qs::piggybank {

class IPiggyBank;
class IPiggyBankStampsModel;
class IPiggyBankUpgradeNotificationModel;
class PiggyBanksData;
class PiggyBankUpgradedNotification;

// Queues the banners about the piggy banks.
class PiggyBankGeneralNotificationModel final : public Model {
 public:
  void Initialize() override;

 private:
  void OnInitData(std::shared_ptr<api::init::IInitData> data);
  void OnBanksInitialised();
  void QueueReminders();
  void OnUpgraded(const IPiggyBank& bank);
  void OnUpgradeShown(std::shared_ptr<PiggyBankUpgradedNotification>);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  IPiggyBankUpgradeNotificationModel& _upgrades = Inject<IPiggyBankUpgradeNotificationModel>();
  IPiggyBankStampsModel& _stamps = Inject<IPiggyBankStampsModel>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
  bool _hasStampsReward = false;     // when the client started
  bool _areRemindersQueued = false;  // once a run, so a soft restart does not repeat them
};

}  // namespace qs::piggybank
