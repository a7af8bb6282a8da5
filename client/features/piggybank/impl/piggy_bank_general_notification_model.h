#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/wiring/model.h"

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
  void Reset() override { _isBonusReminderDue = false; }

 private:
  void OnBanksInitialised();
  void QueueReminders();
  void RemindOfBonus();
  void OnUpgraded(const IPiggyBank& bank);
  void OnUpgradeShown(std::shared_ptr<PiggyBankUpgradedNotification>);

  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  IPiggyBankUpgradeNotificationModel& _upgrades = Inject<IPiggyBankUpgradeNotificationModel>();
  IPiggyBankStampsModel& _stamps = Inject<IPiggyBankStampsModel>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
  bool _isBonusReminderDue = false;  // once the stamps are known
  bool _areRemindersQueued = false;  // once a run, so a soft restart does not repeat them
};

}  // namespace qs::piggybank
