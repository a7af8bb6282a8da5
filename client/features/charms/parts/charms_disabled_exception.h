#pragma once

#include "base/exception.h"

namespace qs::charms {

// Thrown when charms are used while the feature is disabled.
class CharmsDisabledException : public ExceptionOf<CharmsDisabledException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::charms
