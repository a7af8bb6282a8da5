#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/exception.h"
#include "base/promise.h"

namespace qs::device {

// What the platforms' own extractors report.
class UnzipException : public ExceptionOf<UnzipException> {
  using ExceptionOf::ExceptionOf;
};

struct UnzipperFactory {
  // Unpacks an archive into a folder, in the way of this platform.
  static std::shared_ptr<IPromise<>> Extract(const std::string& archive, const std::string& folder);
};

// Each unpacks an archive into a folder. It starts at once and tells by its outcome alone how it went.

// By the application's Java class, which also tells how far it is.
struct AndroidUnzipTask {
  AndroidUnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;
};

// It makes the folder and fails, since no extractor of that platform is part of the application.
struct IosUnzipTask {
  IosUnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;

  // Where such an extractor reports. Throws UnzipException when it names an error.
  static void OnCompletion(const std::string& path, int succeeded, const std::optional<std::string>& error);
};

// Without help of the platform, on another thread.
struct UnzipTask {
  UnzipTask(const std::string& archive, const std::string& folder);
  const std::shared_ptr<IPromise<>> Outcome;
};

}  // namespace qs::device
