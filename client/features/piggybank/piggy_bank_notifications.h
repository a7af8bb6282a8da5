/*
 * Defines the notifications about piggy banks as a small class hierarchy. Each final class hands
 * its own type to the base, so a receiver can branch on NotificationType and then cast to the
 * matching class. Those about a single bank copy its values when they are created, and the others
 * carry nothing but their type.
 */
#pragma once

#include <cstdint>

#include "client/features/notifications/notification.h"
#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::piggybank {

// Only SpecificFull and Threshold come with the values of a bank.
enum class PiggyBankNotificationType { Upgraded, Bonus, SpecificFull, GenericFull, Threshold };

class PiggyBankBaseNotification : public notifications::INotification {
 public:
  // Set once by the derived class through the protected constructor, so it always fits the final
  // class.
  const PiggyBankNotificationType NotificationType;

 protected:
  explicit PiggyBankBaseNotification(PiggyBankNotificationType type) : NotificationType(type) {}
};

// Carries neither the bank nor its new limit level.
class PiggyBankUpgradedNotification final : public PiggyBankBaseNotification {
 public:
  PiggyBankUpgradedNotification() : PiggyBankBaseNotification(PiggyBankNotificationType::Upgraded) {}
};

// The card of stamps is full.
class PiggyBankBonusNotification final : public PiggyBankBaseNotification {
 public:
  PiggyBankBonusNotification() : PiggyBankBaseNotification(PiggyBankNotificationType::Bonus) {}
};

// Does not tell which bank is full, unlike the specific one.
class PiggyBankGenericFullNotification final : public PiggyBankBaseNotification {
 public:
  PiggyBankGenericFullNotification() : PiggyBankBaseNotification(PiggyBankNotificationType::GenericFull) {}
};

// A notification about one bank, with the bank's values at the time the notification was created.
class PiggyBankContributionTypeSpecificBaseNotification : public PiggyBankBaseNotification {
 public:
  const std::int64_t PreviousBalance;
  const std::int64_t CurrentBalance;
  // The namespace is spelled out because the member has the same name as its type.
  const piggybank::DisplayLevelType DisplayLevelType;
  const api::piggy_banks::ContributionType ContributionType;

 protected:
  // The bank is read only during construction and no reference to it is kept, so the notification
  // can outlive it.
  PiggyBankContributionTypeSpecificBaseNotification(PiggyBankNotificationType type, const IPiggyBank& bank)
      : PiggyBankBaseNotification(type),
        PreviousBalance(bank.PreviousBalance()),
        CurrentBalance(bank.CurrentBalance()),
        DisplayLevelType(bank.CurrentDisplayLevelType()),
        ContributionType(bank.ContributionType()) {}
};

class PiggyBankContributionTypeSpecificFullNotification final
    : public PiggyBankContributionTypeSpecificBaseNotification {
 public:
  // The bank must already hold its new state, because both balances are read from it now.
  explicit PiggyBankContributionTypeSpecificFullNotification(const IPiggyBank& bank)
      : PiggyBankContributionTypeSpecificBaseNotification(PiggyBankNotificationType::SpecificFull, bank) {}
};

class PiggyBankContributionTypeThresholdNotification final : public PiggyBankContributionTypeSpecificBaseNotification {
 public:
  explicit PiggyBankContributionTypeThresholdNotification(const IPiggyBank& bank)
      : PiggyBankContributionTypeSpecificBaseNotification(PiggyBankNotificationType::Threshold, bank) {}
};

}  // namespace qs::piggybank
