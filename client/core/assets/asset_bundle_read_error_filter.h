#pragma once

#include "client/core/monitoring/log_filter.h"

namespace qs::assets {

// Matches the engine's errors for a bundle that is corrupt or was built for another version. The code that loads such a
// bundle falls back to a default.
class AssetBundleReadErrorFilter final : public monitoring::ILogFilter {
 public:
  std::string Category() const override { return "FeatureSkinsBundle"; }
  errors::ErrorSeverity Severity() const override { return errors::ErrorSeverity::Silent; }
  bool Matches(const std::string& condition, const std::string& stacktrace) const override;
};

}  // namespace qs::assets
