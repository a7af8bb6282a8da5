#pragma once

#include "base/exception.h"

namespace qs::native_slots {

// Not thrown yet: a failed download of a native game's archive keeps its own exception.
class TolvarAssetsDownloadException : public ExceptionOf<TolvarAssetsDownloadException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::native_slots
