#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::missions {

// The variant of the seasons screen that shows all kinds of missions together.
class IMissionsHubModel : public app::IBaseFeatureModel {};

}  // namespace qs::missions
