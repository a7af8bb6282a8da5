#pragma once

#include "client/core/app/configuration/jackpot_win_notification_view_configuration.h"
#include "client/features/notifications/base_notification_container.h"
#include "client/features/piggybank/piggy_bank_notification_factory.h"

namespace qs::notifications {

// Other players' wins and piggy bank notifications share one queue.
class IBaseJackpotNotificationContainer : public virtual IBaseNotificationContainer {
 public:
  virtual const app::JackpotWinNotificationViewConfiguration& JackpotWinNotificationViewConfiguration() const = 0;
  // Call before the first piggy bank notification. The costume may be null.
  virtual void SetupView(std::shared_ptr<GameObject> zarnelPiggyBankCostume) = 0;
  virtual void ProcessPiggyBankNotification(std::shared_ptr<INotification> notification) = 0;
};

// The lobby and the game each derive their own container from this.
class BaseJackpotNotificationContainer : public BaseNotificationContainer,
                                         public virtual IBaseJackpotNotificationContainer {
 public:
  const app::JackpotWinNotificationViewConfiguration& JackpotWinNotificationViewConfiguration() const override {
    return *_jackpotWinNotificationViewConfiguration;
  }
  void SetupView(std::shared_ptr<GameObject> zarnelPiggyBankCostume) override;
  void ProcessPiggyBankNotification(std::shared_ptr<INotification> notification) override;

 protected:
  BaseJackpotNotificationContainer() = default;

  Asset<app::JackpotWinNotificationViewConfiguration> _jackpotWinNotificationViewConfiguration{
      "_jackpotWinNotificationViewConfiguration"};
  // If this is null, piggy bank banners are not shown.
  Asset<piggybank::PiggyBankNotificationTemplateSource> _piggyBankNotificationTemplateSource{
      "_piggyBankNotificationTemplateSource", Presence::Optional};
  Ref<GameObject> _piggyBankNotificationContainer{"_piggyBankNotificationContainer"};

 private:
  std::shared_ptr<piggybank::PiggyBankNotificationFactory> _piggyBankNotificationFactory;
};

}  // namespace qs::notifications
