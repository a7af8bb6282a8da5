#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace qs {

namespace detail {
class CancellationState;
}

// Keeps a cancellation callback registered for as long as it lives. When it goes while the callback runs on another
// thread, it waits for that call to end.
class [[nodiscard]] CancellationRegistration {
 public:
  CancellationRegistration() = default;
  CancellationRegistration(std::shared_ptr<detail::CancellationState> state, long id);
  CancellationRegistration(CancellationRegistration&& other) noexcept;
  CancellationRegistration& operator=(CancellationRegistration&& other) noexcept;
  ~CancellationRegistration() { Dispose(); }

  void Dispose();

 private:
  std::shared_ptr<detail::CancellationState> _state;
  long _id = 0;
};

// Tells an operation that its caller no longer wants it. The default one is never cancelled.
class CancellationToken {
 public:
  CancellationToken() = default;

  bool IsCancelled() const;
  bool CanBeCancelled() const { return _state != nullptr; }
  void ThrowIfCancelled() const;

  // Calls back once when cancelled, on the cancelling thread; at once when that has happened already. What the
  // callback throws reaches whoever cancels.
  CancellationRegistration Register(std::function<void()> callback) const;

  friend bool operator==(const CancellationToken&, const CancellationToken&) = default;

 private:
  friend class CancellationSource;
  explicit CancellationToken(std::shared_ptr<detail::CancellationState> state) : _state(std::move(state)) {}

  std::shared_ptr<detail::CancellationState> _state;
};

// The side that cancels. Copies are the same source.
class CancellationSource {
 public:
  CancellationSource();
  // Cancelled when any of the tokens is, or when it is cancelled itself.
  explicit CancellationSource(const std::vector<CancellationToken>& linked);

  // Runs the callbacks, the newest first. All run; the first exception is thrown again at the end.
  // Throws ObjectDisposedException after Dispose.
  void Cancel();
  bool IsCancelled() const;
  CancellationToken Token() const;

  // Drops the callbacks and the links. Harmless a second time; tokens keep their answer.
  void Dispose();

 private:
  std::shared_ptr<detail::CancellationState> _state;
};

}  // namespace qs
