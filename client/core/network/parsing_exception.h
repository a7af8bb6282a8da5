#pragma once

#include "base/exception.h"

namespace qs::network {

// What a backend sent could not be read.
class ParsingException : public ExceptionOf<ParsingException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::network
