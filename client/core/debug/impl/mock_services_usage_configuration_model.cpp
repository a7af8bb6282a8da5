/*
 * Loads the mock services configuration from the built-in assets during construction, so that it
 * is set before anyone uses the model.
 */
#include "client/core/debug/impl/mock_services_usage_configuration_model.h"

#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "engine/assets/assets.h"

namespace qs::debug {

MockServicesUsageConfigurationModel::MockServicesUsageConfigurationModel() {
  Configuration =
      Assets::Current().BuiltIn().Load<app::MockServicesUsageConfiguration>("MockServicesUsageConfiguration");
}

}  // namespace qs::debug
