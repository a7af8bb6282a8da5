/*
 * Sends events about asset bundles to the monitoring service for players in an experiment. The
 * init data sets a flag in the experiment's model. The report methods build a name and a payload
 * and hand them to Record, which checks that flag.
 */
#include "client/core/assets/delivery/impl/asset_bundles_analytics.h"

#include "api/init/records.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "client/core/network/data_router.h"

namespace qs::assets {

AssetBundlesServiceAnalyticsAbTest::AssetBundlesServiceAnalyticsAbTest() {
  _router.Subscribe<api::init::IInitData>({this, &AssetBundlesServiceAnalyticsAbTest::OnInitData});
}

void AssetBundlesServiceAnalyticsAbTest::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Evaluated again for each init data, so a later one can also switch the reports off.
  _isEnabled = app::NewRelicAssetBundleAbExperiment::IsNewRelicAssetBundleEnabled(data->AbTesting);
}

void AssetBundlesServiceAnalytics::ReportDownloadStarted(const std::string& url) {
  Record("Asset Bundle Download Started", {{"url", url}});
}

void AssetBundlesServiceAnalytics::ReportDownloadEnded(const std::string& assetName, const std::string& url) {
  Record("Asset Bundle Download Ended", {{"Asset Bundle Name", assetName}, {"url", url}});
}

void AssetBundlesServiceAnalytics::ReportDownloadFail(const std::string& url) {
  Record("Asset Bundle Download Fail", {{"url", url}});
}

void AssetBundlesServiceAnalytics::ReportLoadAllAssetsSpriteSheet(const std::string& assetName,
                                                                  const std::string& url) {
  Record("Asset Bundle LoadAllAssets SpriteSheet", {{"Asset Bundle Name", assetName}, {"url", url}});
}

void AssetBundlesServiceAnalytics::ReportLoadEmbeddedAssetBundle(const std::string& url, bool immediately) {
  // The flag is sent as the text "True" or "False", not as a JSON boolean.
  Record("Asset Bundle LoadEmbeddedAssetBundle", {{"url", url}, {"immediately", immediately ? "True" : "False"}});
}

void AssetBundlesServiceAnalytics::Record(const char* name, JsonObject payload) {
  // The one gate for all reports. Events from before the init data are dropped, not kept for
  // later.
  if (_abTest.IsNewRelicAssetBundleEnabled()) _newRelicService.RecordEvent(name, std::move(payload));
}

}  // namespace qs::assets
