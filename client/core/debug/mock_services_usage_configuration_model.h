#pragma once

#include <memory>

namespace qs::app {
class MockServicesUsageConfiguration;
}

namespace qs::debug {

class IMockServicesUsageConfigurationModel {
 public:
  virtual ~IMockServicesUsageConfigurationModel() = default;
  // None replaces nothing. Read while the client is put together, so that changes come too late.
  std::shared_ptr<app::MockServicesUsageConfiguration> Configuration;
};

}  // namespace qs::debug
