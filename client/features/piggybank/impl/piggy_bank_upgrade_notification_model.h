/*
 * Declares the model that tells whether the coin bank has reached a higher limit level and whether
 * the notification about it was seen. The setters write the current bank into a stored mark, and
 * the queries compare that mark with the bank as it is now.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::piggybank {

class PiggyBanksData;

class PiggyBankUpgradeNotificationModel final : public Model, public IPiggyBankUpgradeNotificationModel {
 public:
  // The store's keys. The values are the bank's id and its limit level, such as "812-3".
  static constexpr const char* CoinPiggyBankUpgradeSeenKey = "coin_piggy_bank_upgrade_seen";
  static constexpr const char* CoinPiggyBankUpgradeNotificationSeenKey = "coin_piggy_bank_upgrade_notification_seen";

  void Initialize() override;

  // Changes nothing while CoinsBank returns null, so the earlier mark stays.
  void SetCoinPiggyBankUpgradeSeen() override { Write(CoinPiggyBankUpgradeSeenKey); }
  void SetCoinPiggyBankUpgradeNotificationSeen() override { Write(CoinPiggyBankUpgradeNotificationSeenKey); }
  // False as long as the bank or the stored mark is absent.
  bool IsCoinPiggyBankUpgraded() const override;
  bool WasCoinPiggyUpgradeNotificationSeen() const override;

 private:
  struct SeenBank {
    std::int64_t Id;
    int BalanceLimitLevel;
  };

  void OnBanksUpdated();
  void OnBankBought(PiggyBankType type);

  std::shared_ptr<IPiggyBank> CoinsBank() const;  // null until its limit level is known
  void Write(const char* key);
  // Empty if the key has no value or if the id or the level is not a number.
  std::optional<SeenBank> Read(const char* key) const;

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
};

}  // namespace qs::piggybank
