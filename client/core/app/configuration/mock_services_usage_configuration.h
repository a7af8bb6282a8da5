#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

// Selects the services that a test build replaces with mocks.
class MockServicesUsageConfiguration final : public DataAsset {
 public:
  Setting<bool> UseMockTutorialService{"UseMockTutorialService"};
  Setting<bool> UseMockSocialSignInModel{"UseMockSocialSignInModel"};
};

}  // namespace qs::app
