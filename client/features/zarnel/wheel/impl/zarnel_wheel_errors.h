/*
 * Holds the catalogued errors of the wheel as compile-time constants, so that reports share one
 * spelling.
 */
#pragma once

#include "client/core/errors/error.h"

namespace qs::zarnel {

struct ZarnelWheelErrors {
  static constexpr errors::CataloguedError CollectFailed{"ERROR_ZARNEL_WHEEL_COLLECT_FAILED_TO"};
  static constexpr errors::CataloguedError Expired{"ERROR_ZARNEL_WHEEL_EXPIRED"};
};

}  // namespace qs::zarnel
