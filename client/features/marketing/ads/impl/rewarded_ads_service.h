#pragma once

#include <memory>
#include <string>

#include "api/ads/forward.h"
#include "base/container.h"
#include "base/promise_group.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/rewarded_ads_service.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::ads {
class IAdsApi;
}
namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::marketing {

class IRewardedAdsProvider;

// Starts the ad mediation with the first ad. It then runs until the program ends, also for other game accounts.
class RewardedAdsService final : public Model, public IRewardedAdsService {
 public:
  void Initialize() override;

  bool CanShowRewardedAd() const override;
  bool IsPlacementCapped(const std::string& placementName) const override;
  Seq<std::shared_ptr<api::ads::IPlacement>> Placements() const override;
  std::shared_ptr<IPromise<>> Refresh() override;
  // Fulfilled when the ad closes. If it is disposed before the ad has begun, none is shown.
  std::shared_ptr<IPromiseGroup> ShowRewardedAd(const std::string& placementName);
  // The player has waited for an ad that doesn't begin. The next one is asked for anew.
  void GiveUpAd();

 private:
  Task<> FetchSettings();
  std::shared_ptr<IPromise<>> StartMediation();
  void OnAdAvailable();
  void OnAdUnavailable();
  void ForgetPlayer();

  std::shared_ptr<api::ads::IAdsDisplaySettings> _settings;  // null before the first response and after a failed one
  std::shared_ptr<IPromise<>> _refresh;                      // the latest one
  std::shared_ptr<IPromise<>> _start;
  bool _hasInitData = false;
  bool _isStarted = false;
  bool _isAdAvailable = false;

  account::IUserService& _account = Inject<account::IUserService>();
  api::ads::IAdsApi& _api = Inject<api::ads::IAdsApi>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IRewardedAdsProvider& _mediation = Inject<IRewardedAdsProvider>();
};

}  // namespace qs::marketing
