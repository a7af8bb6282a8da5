#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace qs {

namespace detail {
class CancellationState;
}

// Keeps a cancellation callback registered until it is destroyed. If the callback is running on another thread, the
// destructor waits for it to return.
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

// Signals to an operation that its caller has cancelled it. A default-constructed token is never cancelled.
class CancellationToken {
 public:
  CancellationToken() = default;

  bool IsCancelled() const;
  bool CanBeCancelled() const { return _state != nullptr; }
  void ThrowIfCancelled() const;

  // Runs the callback once on cancellation, on the cancelling thread, or immediately if already cancelled. An exception
  // from the callback propagates to the caller of Cancel.
  CancellationRegistration Register(std::function<void()> callback) const;

  friend bool operator==(const CancellationToken&, const CancellationToken&) = default;

 private:
  friend class CancellationSource;
  explicit CancellationToken(std::shared_ptr<detail::CancellationState> state) : _state(std::move(state)) {}

  std::shared_ptr<detail::CancellationState> _state;
};

// Creates tokens and cancels them. Copies share the same state.
class CancellationSource {
 public:
  CancellationSource();
  // Cancelled when any of the tokens is, or when it is cancelled itself.
  explicit CancellationSource(const std::vector<CancellationToken>& linked);

  // Runs all callbacks, newest first, then rethrows the first exception that any of them threw.
  // Throws ObjectDisposedException after Dispose.
  void Cancel();
  bool IsCancelled() const;
  CancellationToken Token() const;

  // Drops the callbacks and the links. Tokens keep their state. Safe to call twice.
  void Dispose();

 private:
  std::shared_ptr<detail::CancellationState> _state;
};

}  // namespace qs
