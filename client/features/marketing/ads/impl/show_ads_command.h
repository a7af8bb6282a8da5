#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::app {
class IBackgroundRestartManager;
class IForegroundService;
class IUIStateModel;
}  // namespace qs::app
namespace qs::audio {
class IAudioManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::marketing {

class IRewardedAdsService;

// Covers the client with a popup while an ad plays. Meanwhile the music pauses, and an absence of the player has no
// consequences, because the ad itself sends the client to the background.
class ShowAdsCommand final : public Object {
 public:
  // Fulfilled when the ad is over. The popup is still open then, and the caller closes or replaces it. Stays pending if
  // something else closes the popup, such as a soft restart, or if an ad is being shown already.
  std::shared_ptr<IPromise<WatchAdResponse>> Execute(const std::string& placementName);

 private:
  Task<> Show(std::string placementName, std::shared_ptr<IPromise<WatchAdResponse>> outcome);
  Task<WatchAdResponse> Play(std::string placementName);
  WatchAdResponse ReportMissingAd();
  void SetMusicPaused(bool isPaused);

  Container& _container = Inject<Container>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  app::IForegroundService& _foreground = Inject<app::IForegroundService>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IRewardedAdsService& _ads = Inject<IRewardedAdsService>();
};

}  // namespace qs::marketing
