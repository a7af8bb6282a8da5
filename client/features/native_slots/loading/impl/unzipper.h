#pragma once

#include <exception>
#include <string>

#include "base/cancellation.h"
#include "base/exception.h"
#include "base/object.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::native_slots {

// Any failure of an extraction except a cancellation. It has the message of its cause.
class TolvarAssetsUnzipException : public ExceptionOf<TolvarAssetsUnzipException> {
 public:
  explicit TolvarAssetsUnzipException(const std::exception_ptr& inner) : ExceptionOf(MessageOf(inner), inner) {}
};

class Unzipper final : public Object {
 public:
  // Extracts an archive on a worker thread. The target folder appears only when it is complete.
  Task<> Unzip(std::string archive, std::string target, ProgressSink progress, CancellationToken cancellation) const;
};

}  // namespace qs::native_slots
