#include "base/log/buffered_log_target.h"

#include "base/text.h"

namespace qs {
namespace {

std::atomic<int> chosenCapacity = BufferedLogTarget::kDefaultCapacity;
std::atomic<bool> exists = false;

}  // namespace

std::atomic<int> BufferedLogTarget::ErrorTruncationLength = -1;

const std::shared_ptr<BufferedLogTarget>& BufferedLogTarget::Instance() {
  static const auto instance = [] {
    exists = true;
    return std::make_shared<BufferedLogTarget>(chosenCapacity);
  }();
  return instance;
}

bool BufferedLogTarget::IsAvailable() { return exists; }

int BufferedLogTarget::Capacity() { return chosenCapacity; }

void BufferedLogTarget::SetCapacity(int capacity) {
  if (!exists) chosenCapacity = capacity;
}

std::vector<std::string> BufferedLogTarget::FormattedBuffer() const {
  const std::lock_guard lock(_lock);
  const auto lines = _lines.ToArray();
  return {lines.rbegin(), lines.rend()};
}

void BufferedLogTarget::Log(const std::string& message, LogLevel logLevel, const LogSource&, std::int64_t) {
  const int most = ErrorTruncationLength;
  const bool isCut = logLevel == LogLevel::Error && most >= 0;
  std::string line(isCut ? TruncateUtf16(message, static_cast<std::size_t>(most)) : message);
  const std::lock_guard lock(_lock);
  _lines.Enqueue(std::move(line));
}

}  // namespace qs
