#pragma once

#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

#include "base/promise.h"
#include "base/promise_utils.h"

namespace qs {

// The failure of an operation that was cancelled without a reason.
class CancelledOperationException : public ExceptionOf<CancelledOperationException> {
 public:
  CancelledOperationException() : ExceptionOf("The operation was cancelled.") {}
};

// Work that is created first and started later, and can be cancelled with a reason. Any number of promises can follow
// its outcome; aborting one does not affect the operation. Main thread only.
class IOperation : public Object {
 public:
  virtual float Progress() const = 0;
  virtual std::shared_ptr<IPromise<>> MakePromise() const = 0;

  // Does nothing if the operation was already started or cancelled.
  virtual void Start() = 0;

  // Fails the outcome if it is still pending. The default reason is a CancelledOperationException.
  virtual void Cancel(std::exception_ptr reason = nullptr) = 0;

  // Cancels without notifying listeners.
  virtual void Dispose() = 0;
};

template <class... T>
class OperationBase : public IOperation {
 public:
  float Progress() const final { return _outcome->CurrentProgress(); }
  std::shared_ptr<IPromise<>> MakePromise() const final { return Wrap(_outcome); }
  std::shared_ptr<IPromise<T...>> MakeOutcome() const {
    auto outcome = Make<Promise<T...>>();
    Follow(outcome, *_outcome);
    return outcome;
  }

  void Start() final {
    if (_isStarted || _isCancellationRequested) return;
    const auto self = Self(this);
    _isStarted = true;
    StartInternal();
  }
  void Cancel(std::exception_ptr reason = nullptr) final {
    if (_isCancellationRequested || _outcome->State() != PromiseState::Pending) return;
    const auto self = Self(this);
    _isCancellationRequested = true;
    CancelInternal(reason ? reason : std::make_exception_ptr(CancelledOperationException()));
  }
  void Dispose() final {
    const auto self = Self(this);
    _outcome->RemoveAllListeners();
    Cancel();
  }

 protected:
  virtual void StartInternal() {}
  virtual void CancelInternal(std::exception_ptr reason) { _outcome->ReportFail(std::move(reason)); }

  bool IsStarted() const { return _isStarted; }

  // Listeners capture this promise, not the operation, which may be destroyed while its work continues.
  const std::shared_ptr<Promise<T...>> _outcome = Make<Promise<T...>>();

 private:
  bool _isStarted = false;
  bool _isCancellationRequested = false;
};

// An operation that the caller completes manually.
template <class... T>
class ValueOperation final : public OperationBase<T...> {
 public:
  void ReportProgress(float progress) { this->_outcome->ReportProgress(progress); }
  void Complete(T... result) { this->_outcome->Dispatch(std::move(result)...); }
};
using EmptyOperation = ValueOperation<>;

struct PredefinedOperations {
  template <class... T>
  static std::shared_ptr<OperationBase<T...>> CompletedOperation(T... result) {
    auto operation = Make<ValueOperation<T...>>();
    operation->Complete(std::move(result)...);
    return operation;
  }
  template <class... T>
  static std::shared_ptr<OperationBase<T...>> FailedOperation(std::exception_ptr reason) {
    auto operation = Make<ValueOperation<T...>>();
    operation->Cancel(std::move(reason));
    return operation;
  }
  template <class... T>
  static std::shared_ptr<OperationBase<T...>> CancelledOperation() {
    return FailedOperation<T...>(nullptr);
  }
};

}  // namespace qs
