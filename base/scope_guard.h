#pragma once

#include <utility>

namespace qs {

// Runs a function when its scope ends for any reason, including the destruction of a suspended coroutine.
//
//   const ScopeGuard unblock([this] { _topbar.EndBlockingOperation(); });
template <class F>
class [[nodiscard]] ScopeGuard {
 public:
  explicit ScopeGuard(F atEnd) : _atEnd(std::move(atEnd)) {}
  ScopeGuard(const ScopeGuard&) = delete;
  ScopeGuard& operator=(const ScopeGuard&) = delete;
  ~ScopeGuard() { _atEnd(); }

 private:
  F _atEnd;
};

}  // namespace qs
