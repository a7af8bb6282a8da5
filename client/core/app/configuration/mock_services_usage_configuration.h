#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

// Which services a build for trying things out replaces.
class MockServicesUsageConfiguration final : public DataAsset {
 public:
  Setting<bool> UseMockTutorialService{"UseMockTutorialService"};
};

}  // namespace qs::app
