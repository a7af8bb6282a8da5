#pragma once

#include "client/core/errors/error.h"

namespace qs::assets {

struct FeatureSkinErrors {
  // A skin that can't be used: the default look stands in.
  static constexpr errors::CataloguedError LoadFeatureSkinError{"FEATURE_SKIN_MISCONFIGURED"};
};

}  // namespace qs::assets
