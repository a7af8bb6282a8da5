#include "client/core/debug/mock_services_usage_configuration_model.h"

#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/assets/assets.h"

namespace qs::debug {
namespace {

class MockServicesUsageConfigurationModel final : public Model, public IMockServicesUsageConfigurationModel {
 public:
  MockServicesUsageConfigurationModel() {
    Configuration =
        Assets::Current().BuiltIn().Load<app::MockServicesUsageConfiguration>("MockServicesUsageConfiguration");
  }
};

const CompositionStep kMockServicesUsageConfigurationModelStep(
    "MockServicesUsageConfigurationModel",
    BindModel<IMockServicesUsageConfigurationModel, MockServicesUsageConfigurationModel>);

}  // namespace
}  // namespace qs::debug
