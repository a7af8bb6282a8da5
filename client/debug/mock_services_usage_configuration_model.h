#pragma once

#include <optional>

namespace qs::debug {

// Which services a test build replaces.
struct MockServicesUsageConfiguration {
  bool UseMockTutorialService = false;
};

class IMockServicesUsageConfigurationModel {
 public:
  virtual ~IMockServicesUsageConfigurationModel() = default;
  std::optional<MockServicesUsageConfiguration> Configuration;  // none replaces nothing
};

}  // namespace qs::debug
