/*
 * Defines the exception reported when a game id has no data.
 */
#pragma once

#include "base/exception.h"

namespace qs::slots {

class SlotGameLoaderException : public ExceptionOf<SlotGameLoaderException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::slots
