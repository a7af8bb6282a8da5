#pragma once

#include "base/exception.h"

namespace qs::native_slots {

// An archive of a native game could not be downloaded.
class TolvarAssetsDownloadException : public ExceptionOf<TolvarAssetsDownloadException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::native_slots
