#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::tutorials {

// The newer onboarding for new players.
class IFtueNextGenModel : public app::IBaseFeatureModel {};

}  // namespace qs::tutorials
