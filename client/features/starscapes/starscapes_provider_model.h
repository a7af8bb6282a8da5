#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::starscapes {

// Whether Starscapes is switched on.
class IStarscapesProviderModel : public app::IBaseFeatureModel {};

}  // namespace qs::starscapes
