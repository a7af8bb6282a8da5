#pragma once

namespace qs::piggybank {

// Remembers, over the end of the program, which upgrades of the coins bank the player has seen.
class IPiggyBankUpgradeNotificationModel {
 public:
  virtual ~IPiggyBankUpgradeNotificationModel() = default;
  virtual void SetCoinPiggyBankUpgradeSeen() = 0;
  virtual void SetCoinPiggyBankUpgradeNotificationSeen() = 0;
  virtual bool IsCoinPiggyBankUpgraded() const = 0;  // since the player last saw it
  virtual bool WasCoinPiggyUpgradeNotificationSeen() const = 0;
};

}  // namespace qs::piggybank
