#pragma once

#include "base/exception.h"

namespace qs::network {

// A backend's response could not be parsed.
class ParsingException : public ExceptionOf<ParsingException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::network
