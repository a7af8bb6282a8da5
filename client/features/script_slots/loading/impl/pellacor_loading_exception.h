#pragma once

#include "client/features/script_slots/bridge/pellacor_exception.h"

namespace qs::script_slots {

class PellacorLoadingException : public ExceptionOf<PellacorLoadingException, FatalPellacorException> {
  using ExceptionOf::ExceptionOf;
};

// The game could not resume the round that the last session left unfinished. It may still open.
class PellacorRecoveryException : public ExceptionOf<PellacorRecoveryException, FatalPellacorException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::script_slots
