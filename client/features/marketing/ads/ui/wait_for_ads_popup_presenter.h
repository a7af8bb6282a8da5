/*
 * Ties one ad request to one popup. The payload brings the placement to show and the response to
 * fill in. Two flags track the progress from opening through showing to ended, and the handlers
 * for connection, pause and alarm consult them before they act. Both flags change only from false
 * to true, so an instance serves a single ad.
 */
#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/task.h"
#include "client/features/marketing/ads/impl/ad_request.h"
#include "client/features/marketing/ads/ui/wait_for_ads_popup_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs {
class IPromiseGroup;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
class IQsAnalyticsModel;
}  // namespace qs::analytics
namespace qs::app {
class IFeatureFlagsModel;
class ITimeManager;
}  // namespace qs::app
namespace qs::network {
class INetworkReachability;
}
namespace qs::utils {
class IEngineLifecycle;
}

namespace qs::marketing {

class RewardedAdsService;

// Shows the ad once the popup has opened, and reports how it ended. The first outcome counts.
class WaitForAdsPopupPresenter final : public views::BaseClosablePresenter<WaitForAdsPopupView>,
                                       public views::IPayloadReceiver<AdRequest> {
 public:
  // Has to arrive before the opening transition finishes, because the placement name is read at
  // that point.
  void SetPayload(AdRequest request) override { _request = std::move(request); }
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;
  void OnShowFailed(const std::exception_ptr& failure);
  void OnReachabilityChanged(bool isReachable);
  void OnPause(bool isPaused);
  void OfferToCancelLater();
  void OfferToCancel();

  // True from the end of the opening transition until the first outcome, whether or not an ad is
  // on the screen yet.
  bool IsShowing() const { return _isStarted && !_hasEnded; }
  void StopWaitingForAd();
  void End(WatchAdResponse response);
  // Spawned by End, which therefore returns without waiting for the delay or the response.
  Task<> Respond(WatchAdResponse response);

  AdRequest _request;
  // Null until the ad is requested. Kept so that the wait can be disposed of from End or Dispose.
  std::shared_ptr<IPromiseGroup> _show;
  bool _isStarted = false;
  bool _hasEnded = false;

  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  network::INetworkReachability& _reachability = Inject<network::INetworkReachability>();
  utils::IEngineLifecycle& _engine = Inject<utils::IEngineLifecycle>();
  RewardedAdsService& _ads = Inject<RewardedAdsService>();
};

}  // namespace qs::marketing
