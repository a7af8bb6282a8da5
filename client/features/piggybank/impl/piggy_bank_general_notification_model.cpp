#include "client/features/piggybank/impl/piggy_bank_general_notification_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/piggy_banks/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"

namespace qs::piggybank {

void PiggyBankGeneralNotificationModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &PiggyBankGeneralNotificationModel::OnInitData});
  _banks.Initialised += {this, &PiggyBankGeneralNotificationModel::OnBanksInitialised};
  _notifications.Subscribe<PiggyBankUpgradedNotification>({this, &PiggyBankGeneralNotificationModel::OnUpgradeShown});
}

void PiggyBankGeneralNotificationModel::OnInitData(std::shared_ptr<api::init::IInitData> data) {
  _hasStampsReward = data->AllocatedItems && std::ranges::any_of(*data->AllocatedItems, [](const auto& item) {
                       return item && item->ItemType == api::shared::AllocatedItemType::PurchaseMultiplier;
                     });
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
  if (_stamps.IsAvailable() && _hasStampsReward) _notifications.Queue(Make<PiggyBankBonusNotification>());
  if (std::ranges::any_of(_banks.PiggyBanks(), &IPiggyBank::IsFull)) {
    _notifications.Queue(Make<PiggyBankGenericFullNotification>());
  }
}

void PiggyBankGeneralNotificationModel::OnUpgraded(const IPiggyBank& bank) {
  const bool isCoins = bank.ContributionType() == api::piggy_banks::ContributionType::Coins;
  if (isCoins && _upgrades.WasCoinPiggyUpgradeNotificationSeen()) return;
  _notifications.Queue(Make<PiggyBankUpgradedNotification>());
}

void PiggyBankGeneralNotificationModel::OnUpgradeShown(std::shared_ptr<PiggyBankUpgradedNotification>) {
  _upgrades.SetCoinPiggyBankUpgradeNotificationSeen();
}

}  // namespace qs::piggybank
