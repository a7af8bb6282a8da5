#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::tutorials {

// The newer way in which players get to know the game.
class IFtueNextGenModel : public app::IBaseFeatureModel {};

}  // namespace qs::tutorials
