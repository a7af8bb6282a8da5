#pragma once

#include <memory>
#include <string>

#include "client/features/marketing/ads/impl/rewarded_ads_provider.h"
#include "client/features/marketing/ads/iron_source.h"

namespace qs::marketing {

// Full-screen ads without a reward, one at a time. One is kept loaded, although no screen shows them yet.
class Interstitials final : public Object {
 public:
  explicit Interstitials(IIronSource& sdk);

  Event<bool> AvailabilityChanged;

  void Load();
  // Loads an ad first if there is none. Fulfilled when the ad has been shown. A call during a show joins it.
  std::shared_ptr<IPromise<>> Show(const std::string& placement);

 private:
  struct Request {
    std::string Placement;
    bool IsShown = false;
    std::shared_ptr<IPromise<>> Result = Make<Promise<>>();
  };

  void ShowLoaded();
  void Fail(AdsErrorType type, const std::string& message);
  void OnReady();
  void OnLoadFailed(const IIronSource::Error& error);
  void OnShowFailed(const IIronSource::Error& error);
  void OnShown();

  IIronSource& _sdk;
  std::shared_ptr<Request> _request;  // null if nobody waits for an ad
  bool _isLoading = false;
};

}  // namespace qs::marketing
