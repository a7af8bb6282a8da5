#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <vector>

#include "base/collections/limited_queue.h"
#include "base/log/logger.h"

namespace qs {

// Remembers the latest lines, so that a report of a failure can tell what led to it. One for all, made when first asked
// for. From any thread.
class BufferedLogTarget final : public ILogTarget {
 public:
  static constexpr int kDefaultCapacity = 25;

  static const std::shared_ptr<BufferedLogTarget>& Instance();
  static bool IsAvailable();

  // How many lines it keeps. Changes nothing once there is one.
  static int Capacity();
  static void SetCapacity(int capacity);

  // Longer lines of level Error are cut to so many UTF-16 units; -1 cuts none.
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
