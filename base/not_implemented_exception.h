#pragma once

#include "base/exception.h"

namespace qs {

// The operation is not supported here, so retrying does not help.
class NotImplementedException : public ExceptionOf<NotImplementedException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs
