#pragma once

#include "client/core/monitoring/log_filter.h"

namespace qs::assets {

// The engine says it of a bundle that was damaged on its way or made for another version. Whoever loads it has a
// default.
class AssetBundleReadErrorFilter final : public monitoring::ILogFilter {
 public:
  std::string Category() const override { return "FeatureSkinsBundle"; }
  errors::ErrorSeverity Severity() const override { return errors::ErrorSeverity::Silent; }
  bool Matches(const std::string& condition, const std::string& stacktrace) const override;
};

}  // namespace qs::assets
