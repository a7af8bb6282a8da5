#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::tutorials {

// The first-time experience: the tutorials that new players get instead of the legacy ones.
class IFtueNextGenModel : public app::IBaseFeatureModel {};

}  // namespace qs::tutorials
