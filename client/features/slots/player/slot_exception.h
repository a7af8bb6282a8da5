#pragma once

#include <exception>
#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::slots {

// Base of the errors that providers raise through ErrorOccured or throw from a load.
class SlotException : public ExceptionOf<SlotException> {
 public:
  SlotException(int code, std::string message, std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)), _code(code) {}

  int Code() const { return _code; }

 private:
  int _code;
};

// Markers that an error adds as a second base class. Test for one with As<INonFatalSlotException>(failure).
class IFatalSlotException {};
class INonFatalSlotException {};  // the game goes on, so the error is only logged

}  // namespace qs::slots
