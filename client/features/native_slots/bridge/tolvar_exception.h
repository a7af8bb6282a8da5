#pragma once

#include <exception>
#include <string>
#include <utility>

#include "base/exception.h"
#include "client/features/slots/player/slot_exception.h"

namespace qs::native_slots {

// The base of all errors of a native game.
class TolvarException : public ExceptionOf<TolvarException, slots::SlotException> {
 public:
  using ExceptionOf::ExceptionOf;
  // The message is the inner exception's full text.
  TolvarException(std::exception_ptr inner, int code) : ExceptionOf(code, FullTextOf(inner), inner) {}
};

// The game cannot go on.
class FatalTolvarException : public ExceptionOf<FatalTolvarException, TolvarException>,
                             public slots::IFatalSlotException {
  using ExceptionOf::ExceptionOf;
};

class NonFatalTolvarException : public ExceptionOf<NonFatalTolvarException, TolvarException>,
                                public slots::INonFatalSlotException {
  using ExceptionOf::ExceptionOf;
};

struct TolvarNativeErrorCodes {
  static constexpr int RenderError = 5008;
};

// The game could not draw its frame.
class TolvarRenderingException : public ExceptionOf<TolvarRenderingException, TolvarException> {
 public:
  explicit TolvarRenderingException(std::exception_ptr inner)
      : ExceptionOf(std::move(inner), TolvarNativeErrorCodes::RenderError) {}
};

}  // namespace qs::native_slots
