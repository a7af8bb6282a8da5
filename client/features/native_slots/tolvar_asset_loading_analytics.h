/*
 * Declares an interface with a start, an end and a failure report for each of two steps, where the
 * asset's name ties the reports of one archive together and a failure carries its exception as a
 * pointer.
 */
#pragma once

#include <exception>
#include <string>

namespace qs::native_slots {

// Records the steps of downloading and unpacking a native game's archives.
class ITolvarAssetLoadingAnalytics {
 public:
  virtual ~ITolvarAssetLoadingAnalytics() = default;

  virtual void ReportDownloadStarted(const std::string& assetName) = 0;
  virtual void ReportDownloadEnded(const std::string& assetName) = 0;
  virtual void ReportDownloadFailed(const std::string& assetName, const std::exception_ptr& failure) = 0;
  virtual void ReportUnzipStarted(const std::string& assetName) = 0;
  virtual void ReportUnzipEnded(const std::string& assetName) = 0;
  virtual void ReportUnzipFailed(const std::string& assetName, const std::exception_ptr& failure) = 0;
};

}  // namespace qs::native_slots
