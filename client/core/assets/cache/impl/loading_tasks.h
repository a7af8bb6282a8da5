#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "base/type_key.h"
#include "client/core/assets/cache/crc_checker.h"

namespace qs::assets {

// Turns a file into an object of one type. A CRC of 0 skips the check. Progress is reported on the main thread.
class ILoadingTaskFactory : public Object {
 public:
  virtual TypeKey ResultType() const = 0;
  virtual Task<std::any> Create(std::string path, std::uint32_t crc, ProgressSink progress,
                                CancellationToken cancellation) = 0;
};

// The engine checks the checksum of a bundle itself.
class AssetBundleTaskFactory final : public ILoadingTaskFactory {
 public:
  TypeKey ResultType() const override;
  Task<std::any> Create(std::string path, std::uint32_t crc, ProgressSink progress,
                        CancellationToken cancellation) override;
};

// A path that contains "://" is read with a web request.
class TextTaskFactory final : public ILoadingTaskFactory {
 public:
  TypeKey ResultType() const override;
  Task<std::any> Create(std::string path, std::uint32_t crc, ProgressSink progress,
                        CancellationToken cancellation) override;

 private:
  const std::shared_ptr<FastCrc32Checker> _checker = Make<FastCrc32Checker>();
};

class Texture2DTaskFactory final : public ILoadingTaskFactory {
 public:
  TypeKey ResultType() const override;
  Task<std::any> Create(std::string path, std::uint32_t crc, ProgressSink progress,
                        CancellationToken cancellation) override;

 private:
  const std::shared_ptr<FastCrc32Checker> _checker = Make<FastCrc32Checker>();
};

// Fails with UnzipException, unless it is cancelled.
class UnzipTaskFactory final : public Object {
 public:
  Task<> Create(std::string zipPath, std::string targetLocation, std::uint32_t crc, ProgressSink progress,
                CancellationToken cancellation);

 private:
  const std::shared_ptr<FastCrc32Checker> _checker = Make<FastCrc32Checker>();
};

}  // namespace qs::assets
