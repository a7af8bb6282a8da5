#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/exception.h"
#include "base/promise.h"

namespace qs::device {

// An error reported by a platform's native extractor.
class UnzipException : public ExceptionOf<UnzipException> {
  using ExceptionOf::ExceptionOf;
};

struct UnzipperFactory {
  // Unpacks an archive into a folder, with the extractor for this platform.
  static std::shared_ptr<IPromise<>> Extract(const std::string& archive, const std::string& folder);
};

// Each task unpacks an archive into a folder. It starts at construction and reports success or failure only through its
// outcome.

// Uses the application's Java class, which also reports progress.
struct AndroidUnzipTask {
  AndroidUnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;
};

// Creates the folder and then fails, because the application includes no iOS extractor.
struct IosUnzipTask {
  IosUnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;

  // The completion callback for a native extractor. Throws UnzipException if it reports an error.
  static void OnCompletion(const std::string& path, int succeeded, const std::optional<std::string>& error);
};

// Unpacks on a worker thread, without platform code.
struct UnzipTask {
  UnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;
};

}  // namespace qs::device
