#pragma once

#include "client/core/app/base_feature_model.h"

namespace qs::collectables {

// The wildcards, each of which can be spent on a missing card.
class IWildcardsModel : public app::IBaseFeatureModel {};

}  // namespace qs::collectables
