/*
 * Declares the reports about asset bundles and the model that switches them on. The model listens
 * to the init data, and the reporter asks it at every event, so a change of the flag takes effect
 * at the next report.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/json.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {
class INewRelicFunnelService;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::assets {

class AssetBundlesServiceAnalyticsAbTest final : public Model {
 public:
  AssetBundlesServiceAnalyticsAbTest();

  // False until the init data arrives.
  bool IsNewRelicAssetBundleEnabled() const { return _isEnabled; }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  // Must be initialised before the constructor's body, which subscribes through it.
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  bool _isEnabled = false;
};

// Reports downloads to crash monitoring, for the players in the experiment. Some callers pass a bundle's name as `url`.
class AssetBundlesServiceAnalytics final : public Object {
 public:
  void ReportDownloadStarted(const std::string& url);
  void ReportDownloadEnded(const std::string& assetName, const std::string& url);
  void ReportDownloadFail(const std::string& url);
  void ReportLoadAllAssetsSpriteSheet(const std::string& assetName, const std::string& url);
  void ReportLoadEmbeddedAssetBundle(const std::string& url, bool immediately);

 private:
  // New reports must go through here, or they would also be sent for players outside the
  // experiment.
  void Record(const char* name, JsonObject payload);

  monitoring::INewRelicFunnelService& _newRelicService = Inject<monitoring::INewRelicFunnelService>();
  AssetBundlesServiceAnalyticsAbTest& _abTest = Inject<AssetBundlesServiceAnalyticsAbTest>();
};

}  // namespace qs::assets
