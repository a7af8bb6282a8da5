#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <vector>

#include "base/collections/limited_queue.h"
#include "base/log/logger.h"

namespace qs {

// Keeps the latest log lines, so that an error report can show what led to the error. A singleton, created on first
// use. Thread-safe.
class BufferedLogTarget final : public ILogTarget {
 public:
  static constexpr int kDefaultCapacity = 25;

  static const std::shared_ptr<BufferedLogTarget>& Instance();
  static bool IsAvailable();

  // The number of lines to keep. Setting it has no effect once the instance exists.
  static int Capacity();
  static void SetCapacity(int capacity);

  // Error lines are truncated to this many UTF-16 units; -1 means no limit.
  static std::atomic<int> ErrorTruncationLength;

  // The newest line first.
  static std::vector<std::string> Buffer() { return Instance()->FormattedBuffer(); }
  std::vector<std::string> FormattedBuffer() const;

  explicit BufferedLogTarget(int capacity) : _lines(capacity) {}
  void Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) override;

 private:
  mutable std::mutex _lock;
  collections::LimitedQueue<std::string> _lines;
};

}  // namespace qs
