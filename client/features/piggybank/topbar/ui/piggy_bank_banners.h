#pragma once

#include "client/features/notifications/notification_base_properties.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/piggybank/topbar/ui/piggy_banks_icon_source.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "client/gui/widgets/localizable.h"
#include "engine/input/pointer_handlers.h"
#include "engine/ui/image.h"

namespace qs::piggybank {

// The base of the piggy bank banners. A touch anywhere else dismisses them.
class PiggyBankNotificationBaseView : public notifications::NotificationBaseProperties,
                                      public ISelectHandler,
                                      public IDeselectHandler {
 public:
  Ref<widgets::Localizable> HeaderLabel{"_headerLabel"};

  void OnEnabled() override;
  void OnSelect() override {}  // needed so that touching the banner keeps it selected
  void OnDeselect() override { Dismiss(); }
};

// News about the piggy banks as a whole.
class PiggyBankNotificationGenericInfoView final : public PiggyBankNotificationBaseView {
 public:
  Ref<widgets::Localizable> InfoLabel{"_infoLabel"};

  // Throws ArgumentOutOfRangeException for news about a single bank.
  void Configure(const PiggyBankBaseNotification& notification);
};

// News about one bank: its balance counts up to what it holds now.
class PiggyBankNotificationByContributionTypeView final : public PiggyBankNotificationBaseView {
 public:
  Asset<PiggyBanksIconSource> Icons{"_piggyBanksIconSource"};
  Ref<widgets::BaseIncrementalCurrencyComponent> Balance{"_balance"};
  Ref<Image> Icon{"_icon"};

  void Configure(const PiggyBankContributionTypeSpecificBaseNotification& notification);
};

}  // namespace qs::piggybank
