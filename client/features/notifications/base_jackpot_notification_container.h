#pragma once

#include "client/core/app/configuration/jackpot_win_notification_view_configuration.h"
#include "client/features/notifications/base_notification_container.h"
#include "client/features/piggybank/piggy_bank_notification_factory.h"

namespace qs::notifications {

// The wins of other players and the news of the piggy banks share one queue.
class IBaseJackpotNotificationContainer : public virtual IBaseNotificationContainer {
 public:
  virtual const app::JackpotWinNotificationViewConfiguration& JackpotWinNotificationViewConfiguration() const = 0;
  // Comes before the first notification of a piggy bank. There need be no costume.
  virtual void SetupView(std::shared_ptr<GameObject> zarnelPiggyBankCostume) = 0;
  virtual void ProcessPiggyBankNotification(std::shared_ptr<INotification> notification) = 0;
};

// The lobby derives one, and so does the game.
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
  // Without one, the piggy banks have no banners.
  Asset<piggybank::PiggyBankNotificationTemplateSource> _piggyBankNotificationTemplateSource{
      "_piggyBankNotificationTemplateSource", Presence::Optional};
  Ref<GameObject> _piggyBankNotificationContainer{"_piggyBankNotificationContainer"};

 private:
  std::shared_ptr<piggybank::PiggyBankNotificationFactory> _piggyBankNotificationFactory;
};

}  // namespace qs::notifications
