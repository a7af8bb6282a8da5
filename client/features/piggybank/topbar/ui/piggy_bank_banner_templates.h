/*
 * Holds the banner templates as data and hands them to a factory that builds banners from them.
 * The factory calls the two lookup methods, which map a notification type or a contribution type
 * to one of the fields.
 */
#pragma once

#include "client/features/piggybank/piggy_bank_notification_factory.h"
#include "client/features/piggybank/topbar/ui/piggy_bank_banners.h"

namespace qs::piggybank {

class PiggyBankBannerTemplates final : public PiggyBankNotificationTemplateSource {
 public:
  using GenericTemplate = TemplateRef<PiggyBankNotificationGenericInfoView>;
  using SpecificTemplate = TemplateRef<PiggyBankNotificationByContributionTypeView>;

  // Chosen by notification type. The string is the name under which the field is declared,
  // separate from the C++ name.
  GenericTemplate Upgraded{"_upgradedTemplate"};
  GenericTemplate Bonus{"_bonusTemplate"};
  GenericTemplate GenericFull{"_genericFullTemplate"};
  SpecificTemplate Coins{"_coinsTemplate"};
  SpecificTemplate Zarnel{"_zarnelTemplate"};
  SpecificTemplate Gems{"_gemsTemplate"};
  // Dresses the Zarnel banner when CreateFactory was given a null costume.
  TemplateRef<GameObject> DefaultZarnelCostume{"_defaultZarnelPiggyBankCostumeTemplate"};

  // The factory throws ArgumentOutOfRangeException for news of a kind, or about a bank, that has no template.
  std::shared_ptr<PiggyBankNotificationFactory> CreateFactory(GameObject& parent,
                                                              std::shared_ptr<GameObject> zarnelCostume) const override;

  const GenericTemplate& GetGenericNotificationTemplate(PiggyBankNotificationType type) const;
  const SpecificTemplate& GetSpecificNotificationTemplate(api::piggy_banks::ContributionType type) const;
};

}  // namespace qs::piggybank
