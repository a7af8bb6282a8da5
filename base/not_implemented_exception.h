#pragma once

#include "base/exception.h"

namespace qs {

// What was asked for is not offered here, and never will be by asking again.
class NotImplementedException : public ExceptionOf<NotImplementedException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs
