#pragma once

#include "base/exception.h"

namespace qs::native_slots {

class TolvarLoadingException : public ExceptionOf<TolvarLoadingException> {
  using ExceptionOf::ExceptionOf;
};

// The engine could not resume the round that the last session left unfinished. The game still opens.
class TolvarRecoveryException : public ExceptionOf<TolvarRecoveryException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::native_slots
