#pragma once

#include <memory>

namespace qs::app {
class MockServicesUsageConfiguration;
}

namespace qs::debug {

class IMockServicesUsageConfigurationModel {
 public:
  virtual ~IMockServicesUsageConfigurationModel() = default;
  // Null mocks nothing. Read once while the client is composed, so later changes have no effect.
  std::shared_ptr<app::MockServicesUsageConfiguration> Configuration;
};

}  // namespace qs::debug
