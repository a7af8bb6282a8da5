#pragma once

#include "base/promise.h"

namespace qs {

class IDisposablePromise {
 public:
  // Removes all listeners. A pending promise stays pending.
  virtual void Dispose() = 0;

 protected:
  ~IDisposablePromise() = default;
};

// The disposable promises that are still pending. A soft restart disposes them all, so that no step of the previous run
// calls back into the new one.
class DisposablePromiseWrapper {
 public:
  static void Register(IDisposablePromise& promise);
  static void Unregister(IDisposablePromise& promise);
  static void DisposeAll();
};

template <class... Ts>
class DisposablePromise : public Promise<Ts...>, public IDisposablePromise {
 public:
  DisposablePromise() {
    DisposablePromiseWrapper::Register(*this);
    this->Finally({this, [this] { DisposablePromiseWrapper::Unregister(*this); }});
  }
  ~DisposablePromise() override { DisposablePromiseWrapper::Unregister(*this); }

  void Dispose() override {
    const auto self = Self(this);
    DisposablePromiseWrapper::Unregister(*this);
    this->RemoveAllListeners();
  }
};

}  // namespace qs
