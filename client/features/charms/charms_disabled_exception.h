#pragma once

#include "base/exception.h"

namespace qs::charms {

// Something of the charms was asked for while they are switched off.
class CharmsDisabledException : public ExceptionOf<CharmsDisabledException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::charms
