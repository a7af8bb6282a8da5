#pragma once

#include "client/errors/error.h"

namespace qs::assets {

struct FeatureSkinErrors {
  // A skin that can't be used: the default look stands in.
  static const errors::Error& LoadFeatureSkinError() {
    static const errors::Error error("FEATURE_SKIN_MISCONFIGURED", "ERROR_GENERIC_TITLE");
    return error;
  }
};

}  // namespace qs::assets
