#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/notifications_service.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::app {
namespace {

// QsNotificationsService takes its place once the platform's INotifications is bound.
class SwitchedOffNotificationsService final : public Object, public marketing::INotificationsService {
 public:
  bool Enabled() const override { return false; }
  void SetEnabled(bool) override {}
  std::string RegistrationId() const override { return {}; }
  std::string RawDeviceToken() const override { return {}; }
  int Badge() const override { return 0; }
  void SetBadge(int) override {}
  bool UseBigAsk() const override { return false; }
  void SetUseBigAsk(bool) override {}
  bool ActivateNotificationBadgeCounter() const override { return false; }
  void SetActivateNotificationBadgeCounter(bool) override {}
  void Initialise() override {}
  void SetBlackoutTime(TimeSpan, TimeSpan) override {}
  void CreateNotificationChannel(const marketing::NotificationChannel&) override {}
  void SetRemoteNotificationChannel(const std::string&) override {}
  std::optional<int> TryScheduleNotification(const marketing::LocalNotification&) override { return std::nullopt; }
  void CancelNotification(int) override {}
  void CancelAllNotifications() override {}
  void HideAllNotifications() override {}
};

class NoRewardedAds final : public Object,
                            public marketing::IRewardedAdsService,
                            public marketing::IShowAdsWithRewardsCommand {
 public:
  bool CanShowRewardedAd() const override { return false; }
  Seq<marketing::AdPlacement> Placements() const override { return {}; }
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string&) override {
    return FulfilledPromise(marketing::WatchAdResponse::NoAdsAvailable);
  }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
};

class NoSupportChat final : public Object, public marketing::IIntercomService {
 public:
  bool IsEnabled() const override { return false; }
  void Initialize(const std::string&, const std::string&, const std::string&) override {}
  int GetUnreadConversationCount() const override { return 0; }
  void PresentMessenger() override {}
  void Logout() override {}
};

class NoAppTracking final : public Object, public marketing::IAppTrackingService {
 public:
  void Initialise() override {}
  device::AppTrackingStatus AppTrackingStatus() const override { return device::AppTrackingStatus::Unknown; }
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override {
    return Task<device::AppTrackingStatus>::FromResult(device::AppTrackingStatus::Unknown);
  }
};

void BindMarketingStandIns(Container& container) {
  container.Bind<NoAppTracking>().As<marketing::IAppTrackingService>().IfUnbound();
  container.Bind<NoSupportChat>().As<marketing::IIntercomService>().IfUnbound();
  container.Bind<NoRewardedAds>()
      .As<marketing::IRewardedAdsService, marketing::IShowAdsWithRewardsCommand>()
      .IfUnbound();
  container.Bind<SwitchedOffNotificationsService>().As<marketing::INotificationsService>().IfUnbound();
}

const Unbuilt kMarketing({
    .Bindings = {"AppsFlyerTrackerFactory", "AppTrackingServiceInstaller", "WebViewService", "IntercomService",
                 "AdsApi", "IterableNotificationProvider", "AdEventAnalyticsModel", "QuellstarAppsFlyerService",
                 "Firebase", "FacebookAdMediatorInstaller", "RewardedAdsService", "ShowAdsCommand",
                 "ShowAdsWithRewardsCommand", "ShowAdsWithoutRewardsCommand", "DeepLinkRedirectInstaller"},
    .LoadingSteps = {"RewardedAdsService"},
    .Views = {"WaitForAdsPopupView"},
    .StandIns = BindMarketingStandIns,
});

}  // namespace
}  // namespace qs::app
