/*
 * Presents a deferred operation, a running promise or an operation with another value type as an
 * ordinary operation. The wrappers link their own outcome to the wrapped one, either when started
 * or on construction. On cancellation they act on the wrapped work first and then fail their own
 * outcome, which does nothing if the link has already resolved it.
 */
#pragma once

#include <functional>

#include "base/operations/operation.h"

namespace qs {

// Creates the inner operation only when it is started.
template <class... T>
class LazyOperation final : public OperationBase<T...> {
 public:
  // If no value is needed, any operation is accepted.
  using Operation = std::conditional_t<sizeof...(T) == 0, IOperation, OperationBase<T...>>;

  explicit LazyOperation(std::function<std::shared_ptr<Operation>()> operationFunc)
      : _operationFunc(std::move(operationFunc)) {}
  explicit LazyOperation(std::shared_ptr<Operation> operation)
      : LazyOperation([operation = std::move(operation)] { return operation; }) {}

 private:
  void StartInternal() override {
    _operation = _operationFunc();
    if constexpr (sizeof...(T) == 0) {
      Follow(this->_outcome, *_operation->MakePromise());
    } else {
      Follow(this->_outcome, *_operation->MakeOutcome());
    }
    // Started after the link is made, because a progress listener added later would miss what was
    // reported during Start.
    _operation->Start();
  }
  void CancelInternal(std::exception_ptr reason) override {
    // Null if cancelled before the start; the function is then never called, since OperationBase
    // refuses to start a cancelled operation.
    if (_operation) _operation->Cancel(reason);
    this->_outcome->ReportFail(std::move(reason));
  }

  std::function<std::shared_ptr<Operation>()> _operationFunc;
  std::shared_ptr<Operation> _operation;
};

// Wraps a promise whose work is already running. Cancelling runs the given action and ignores the promise's outcome.
template <class... T>
class PromiseWrapperOperation final : public OperationBase<T...> {
 public:
  explicit PromiseWrapperOperation(const std::shared_ptr<IPromise<T...>>& promise, Action cancellationAction = nullptr)
      : _promiseCancellation(std::move(cancellationAction)) {
    // Linked on construction, so the outcome can resolve even if Start is never called.
    Follow(this->_outcome, *promise);
  }

 private:
  void CancelInternal(std::exception_ptr reason) override {
    _promiseCancellation();
    this->_outcome->ReportFail(std::move(reason));
  }

  Action _promiseCancellation;
};

// Wraps an operation and converts its value to another type.
template <class TIn, class TOut>
class AdapterOperation final : public OperationBase<TOut> {
 public:
  AdapterOperation(std::shared_ptr<OperationBase<TIn>> inputOperation, std::function<TOut(TIn)> adapter)
      : _inputOperation(std::move(inputOperation)) {
    const auto input = _inputOperation->MakeOutcome();
    input->Then([outcome = this->_outcome, adapter = std::move(adapter)](TIn value) {
      // Without the catch, an exception from the adapter would go to OnCallbackException and leave
      // the outcome pending.
      try {
        outcome->Dispatch(adapter(std::move(value)));
      } catch (...) {
        outcome->ReportFail(std::current_exception());
      }
    });
    FollowWithoutValue(this->_outcome, *input);
  }

 private:
  void StartInternal() override { _inputOperation->Start(); }
  void CancelInternal(std::exception_ptr reason) override {
    _inputOperation->Cancel(reason);
    this->_outcome->ReportFail(std::move(reason));
  }

  std::shared_ptr<OperationBase<TIn>> _inputOperation;
};

}  // namespace qs
