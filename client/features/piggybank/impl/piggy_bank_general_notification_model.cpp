/*
 * Turns events of the banks and the stamps into notifications. Once the banks arrive, each gets
 * listeners for its upgrade, full and threshold events, and the reminders are queued on the first
 * arrival only. The bonus reminder may have to wait for the stamps, so both QueueReminders and the
 * stamps' Updated event lead to RemindOfBonus.
 */
#include "client/features/piggybank/impl/piggy_bank_general_notification_model.h"

#include <algorithm>
#include <utility>

#include "api/piggy_banks/records.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"

namespace qs::piggybank {

void PiggyBankGeneralNotificationModel::Initialize() {
  _banks.Initialised += {this, &PiggyBankGeneralNotificationModel::OnBanksInitialised};
  _stamps.Updated += {this, &PiggyBankGeneralNotificationModel::RemindOfBonus};
  _notifications.Subscribe<PiggyBankUpgradedNotification>({this, &PiggyBankGeneralNotificationModel::OnUpgradeShown});
}

// A soft restart drops these banks, and the subscriptions with them.
void PiggyBankGeneralNotificationModel::OnBanksInitialised() {
  for (const auto& bank : _banks.PiggyBanks()) {
    bank->Upgraded += {this, &PiggyBankGeneralNotificationModel::OnUpgraded};
    bank->MaxBalanceReached += {this, [this](const IPiggyBank& full) {
                                  _notifications.Queue(Make<PiggyBankContributionTypeSpecificFullNotification>(full));
                                }};
    bank->ThresholdReached += {this, [this](const IPiggyBank& fuller) {
                                 _notifications.Queue(Make<PiggyBankContributionTypeThresholdNotification>(fuller));
                               }};
  }
  if (!std::exchange(_areRemindersQueued, true)) QueueReminders();
}

void PiggyBankGeneralNotificationModel::QueueReminders() {
  if (_upgrades.IsCoinPiggyBankUpgraded() && !_upgrades.WasCoinPiggyUpgradeNotificationSeen()) {
    _notifications.Queue(Make<PiggyBankUpgradedNotification>());
  }
  // Set before the call, because RemindOfBonus does nothing unless the reminder is due. It stays
  // true if the stamps are not available yet.
  _isBonusReminderDue = true;
  RemindOfBonus();
  if (std::ranges::any_of(_banks.PiggyBanks(), &IPiggyBank::IsFull)) {
    _notifications.Queue(Make<PiggyBankGenericFullNotification>());
  }
}

// The backend can report the stamps after the banks.
void PiggyBankGeneralNotificationModel::RemindOfBonus() {
  // Availability is tested first, as the short circuit then leaves the flag set for a later
  // Updated. Once the stamps are known the flag is spent, even if nothing is ready to collect, so
  // later updates queue nothing.
  if (!_stamps.IsAvailable() || !std::exchange(_isBonusReminderDue, false)) return;
  if (_stamps.PiggyBankStampsData().IsReadyToCollect()) _notifications.Queue(Make<PiggyBankBonusNotification>());
}

void PiggyBankGeneralNotificationModel::OnUpgraded(const IPiggyBank& bank) {
  const bool isCoins = bank.ContributionType() == api::piggy_banks::ContributionType::Coins;
  // Only the coins bank is held back after its notification was seen. An upgrade of another type
  // is still queued.
  if (isCoins && _upgrades.WasCoinPiggyUpgradeNotificationSeen()) return;
  _notifications.Queue(Make<PiggyBankUpgradedNotification>());
}

void PiggyBankGeneralNotificationModel::OnUpgradeShown(std::shared_ptr<PiggyBankUpgradedNotification>) {
  _upgrades.SetCoinPiggyBankUpgradeNotificationSeen();
}

}  // namespace qs::piggybank
