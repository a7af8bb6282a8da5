/*
 * Remembers in the persistent store which coin bank and limit level the player has seen, and
 * compares them with the current bank. One key stands for the upgrade itself and one for its
 * notification. Initialize subscribes to the shared banks: a first or different bank and a
 * purchase both renew the upgrade mark, so that only a higher level of the same bank is left to
 * count as an upgrade.
 */
#include "client/features/piggybank/impl/piggy_bank_upgrade_notification_model.h"

#include "api/piggy_banks/records.h"
#include "base/format.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/piggybank/impl/piggy_bank.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"

namespace qs::piggybank {

void PiggyBankUpgradeNotificationModel::Initialize() {
  _banks.Updated += {this, &PiggyBankUpgradeNotificationModel::OnBanksUpdated};
  _banks.OnReset += {this, &PiggyBankUpgradeNotificationModel::OnBankBought};
}

bool PiggyBankUpgradeNotificationModel::IsCoinPiggyBankUpgraded() const {
  const auto bank = CoinsBank();
  const auto seen = Read(CoinPiggyBankUpgradeSeenKey);
  // The id is not compared, because OnBanksUpdated renews the mark when the id changes. With
  // "812-3" stored, level 4 is an upgrade and level 3 is not.
  return bank && seen && seen->BalanceLimitLevel < bank->BalanceLimitLevel();
}

bool PiggyBankUpgradeNotificationModel::WasCoinPiggyUpgradeNotificationSeen() const {
  const auto bank = CoinsBank();
  const auto seen = Read(CoinPiggyBankUpgradeNotificationSeenKey);
  // The level must match exactly, so the next upgrade makes the notification unseen again.
  return bank && seen && seen->Id == bank->Id() && seen->BalanceLimitLevel == bank->BalanceLimitLevel();
}

// A new bank is no upgrade of the former one.
void PiggyBankUpgradeNotificationModel::OnBanksUpdated() {
  const auto bank = CoinsBank();
  if (!bank) return;
  const auto seen = Read(CoinPiggyBankUpgradeSeenKey);
  if (!seen || seen->Id != bank->Id()) SetCoinPiggyBankUpgradeSeen();
}

void PiggyBankUpgradeNotificationModel::OnBankBought(PiggyBankType type) {
  if (type == PiggyBankType::Coins) SetCoinPiggyBankUpgradeSeen();
}

std::shared_ptr<IPiggyBank> PiggyBankUpgradeNotificationModel::CoinsBank() const {
  // The cast holds because PiggyBanksData creates each bank as a PiggyBank.
  const auto bank = std::static_pointer_cast<PiggyBank>(_banks.GetPiggyBank(api::piggy_banks::ContributionType::Coins));
  return bank && bank->IsLimitLevelKnown() ? bank : nullptr;
}

void PiggyBankUpgradeNotificationModel::Write(const char* key) {
  if (const auto bank = CoinsBank()) {
    _store.AddOrUpdateKeyAndValue(key, Format("{0}-{1}", bank->Id(), bank->BalanceLimitLevel()));
  }
}

std::optional<PiggyBankUpgradeNotificationModel::SeenBank> PiggyBankUpgradeNotificationModel::Read(
    const char* key) const {
  std::string stored;
  if (!_store.GetValueWithKey(key, stored)) return {};
  const auto parts = Split(stored, '-');
  const auto id = TryParseNumber<std::int64_t>(parts.front());
  const auto level = TryParseNumber<int>(parts.back());
  // An unreadable value counts as none, so the next update of the banks writes a new upgrade mark.
  if (!id || !level) return {};
  return SeenBank{*id, *level};
}

}  // namespace qs::piggybank
