#pragma once

#include <memory>

#include "client/features/jackpots/notifications/notification_ab_testing_mode.h"
#include "client/features/notifications/base_jackpot_notification_container.h"
#include "client/features/notifications/notification_presenter.h"

namespace qs::notifications {
class JackpotWinNotification;
}
namespace qs::piggybank {
class IPiggyBankAssetsModel;
class IPiggyBankModel;
class PiggyBankBaseNotification;
}  // namespace qs::piggybank

namespace qs::jackpots {

class ITopTierJackpotModel;

// Shows banners about other players' jackpot wins and the player's own piggy banks, either in the lobby or in a game.
// The A/B test is read once, when the screen opens.
class JackpotNotificationPresenter
    : public notifications::NotificationPresenter<notifications::BaseJackpotNotificationContainer> {
 public:
  void Initialize() final;

 protected:
  explicit JackpotNotificationPresenter(NotificationAbTestingMode place) : _place(place) {}

  // Polls for the types that this screen shows, the most important first. Not called if the A/B test turns the banners
  // off.
  virtual void StartBanners() = 0;
  template <class T>
  void ShowPiggyBankBanners() {
    Poll<T>({this, [this](std::shared_ptr<T> news) {
               if (IsStillTrue(*news)) View().ProcessPiggyBankNotification(std::move(news));
             }});
  }
  void ShowJackpotWinBanners();
  virtual void OnJackpotWinNotificationReceived(std::shared_ptr<notifications::JackpotWinNotification> win);

 private:
  bool IsStillTrue(const piggybank::PiggyBankBaseNotification& news);
  notifications::NotificationCreationObject GetNotificationCreationObject(
      std::shared_ptr<notifications::JackpotWinNotification> win, const TemplateRef<GameObject>& original) const;

  const NotificationAbTestingMode _place;
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  ITopTierJackpotModel& _topTier = Inject<ITopTierJackpotModel>();
  piggybank::IPiggyBankAssetsModel& _piggyBankAssets = Inject<piggybank::IPiggyBankAssetsModel>();
  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
};

}  // namespace qs::jackpots
