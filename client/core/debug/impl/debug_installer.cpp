/*
 * Declares a table with one composition step, pairing a name with the function that binds the mock
 * services configuration model to its interface.
 */
#include "client/core/debug/impl/mock_services_usage_configuration_model.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::debug {
namespace {

const CompositionStep kSteps[] = {
    {"MockServicesUsageConfigurationModel",
     BindModel<IMockServicesUsageConfigurationModel, MockServicesUsageConfigurationModel>},
};

}  // namespace
}  // namespace qs::debug
