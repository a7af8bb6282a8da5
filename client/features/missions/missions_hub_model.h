#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::missions {

// The form of the seasons screen that gathers all kinds of missions.
class IMissionsHubModel : public app::IBaseFeatureModel {};

}  // namespace qs::missions
