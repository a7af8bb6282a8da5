/*
 * Gives the steps of asset loading their names in monitoring. The public methods choose the name
 * and leave the payload to Record, so its shape is decided in one place. No state is kept between
 * calls, and a start without a matching end or failure goes unnoticed here.
 */
#pragma once

#include "base/container.h"
#include "client/features/native_slots/tolvar_asset_loading_analytics.h"

namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::slots {

// Records each step in crash monitoring, both as an event and as a breadcrumb.
class TolvarAssetLoadingAnalytics final : public Object, public native_slots::ITolvarAssetLoadingAnalytics {
 public:
  // Recorded events are told apart by these names, so a new wording separates later records from
  // earlier ones.
  void ReportDownloadStarted(const std::string& assetName) override { Record("Download Started", assetName); }
  void ReportDownloadEnded(const std::string& assetName) override { Record("Download Ended", assetName); }
  void ReportDownloadFailed(const std::string& assetName, const std::exception_ptr& failure) override {
    Record("Download Failed", assetName, failure);
  }
  void ReportUnzipStarted(const std::string& assetName) override { Record("Unzip Started", assetName); }
  void ReportUnzipEnded(const std::string& assetName) override { Record("Unzip Ended", assetName); }
  void ReportUnzipFailed(const std::string& assetName, const std::exception_ptr& failure) override {
    Record("Unzip Failed", assetName, failure);
  }

 private:
  // A null failure means that the step did not fail.
  void Record(const std::string& name, const std::string& assetName, const std::exception_ptr& failure = nullptr);

  monitoring::INewRelicFunnelService& _monitoring = Inject<monitoring::INewRelicFunnelService>();
};

}  // namespace qs::slots
