/*
 * Declares the model behind the mock services configuration interface, which fills itself in its
 * constructor.
 */
#pragma once

#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/wiring/model.h"

namespace qs::debug {

class MockServicesUsageConfigurationModel final : public Model, public IMockServicesUsageConfigurationModel {
 public:
  MockServicesUsageConfigurationModel();
};

}  // namespace qs::debug
