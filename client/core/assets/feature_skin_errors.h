#pragma once

#include "client/core/errors/error.h"

namespace qs::assets {

struct FeatureSkinErrors {
  // A skin cannot be used, so the default look is shown.
  static constexpr errors::CataloguedError LoadFeatureSkinError{"FEATURE_SKIN_MISCONFIGURED"};
  static constexpr errors::CataloguedError BundleLoadFailed{"FEATURE_SKIN_BUNDLE_LOAD_FAILED"};
};

}  // namespace qs::assets
