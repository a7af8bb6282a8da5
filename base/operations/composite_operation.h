/*
 * Groups operations so that they start, report progress, fail and are cancelled as one; the group
 * type decides how they are scheduled. Operations are collected with Add, and Start hands them to
 * a promise group whose completion, progress and failure are passed on to the composite's outcome.
 * Collecting has to end before Start, since Add throws afterwards. SequenceWrapperOperation
 * appends a last operation to a sequence and takes over its value, and AddLastOperationAndStart
 * builds and starts such a wrapper in one call.
 */
#pragma once

#include <vector>

#include "base/operations/operation_wrappers.h"
#include "base/promise_group.h"

namespace qs {

// Runs several operations as one, with weighted progress. The first failure cancels the others.
template <class Composite, class Group>
class CompositeOperation : public OperationBase<> {
 public:
  std::shared_ptr<Composite> Add(std::shared_ptr<IOperation> operation, float progressWeight) {
    if (IsStarted()) throw InvalidOperationException("SequentialOperation has already been started.");
    _operations.push_back({std::move(operation), progressWeight});
    return Self(static_cast<Composite*>(this));
  }

 private:
  struct Inner {
    std::shared_ptr<IOperation> Operation;
    float Weight;
  };

  void StartInternal() override {
    if (_operations.empty()) return _outcome->Dispatch();
    const auto group = Make<Group>();
    // Weak pointers keep the fail listener from owning the operations; one that no longer exists
    // is skipped by lock().
    std::vector<std::weak_ptr<IOperation>> inner;
    for (const Inner& each : _operations) {
      inner.push_back(each.Operation);
      const auto start = [operation = each.Operation] {
        operation->Start();
        return operation->MakePromise();
      };
      group->Add(start, each.Weight);
    }
    group->Do();
    group->Then([outcome = _outcome] { outcome->Dispatch(); });
    group->Progress([outcome = _outcome](float progress) { outcome->ReportProgress(progress); });
    // Cancel has no effect on operations that are already resolved, such as the one that failed,
    // and it makes a later Start of a waiting one do nothing.
    group->Fail([outcome = _outcome, inner](std::exception_ptr failure) {
      for (const auto& each : inner) {
        if (const auto operation = each.lock()) operation->Cancel(failure);
      }
      outcome->ReportFail(std::move(failure));
    });
  }

  void CancelInternal(std::exception_ptr reason) override {
    // Cancel runs listeners, and one of them may call Add on a composite that was never started,
    // so the loop uses a copy that cannot be reallocated under it.
    const auto operations = _operations;
    for (const Inner& each : operations) each.Operation->Cancel(reason);
    // After a start, cancelling an operation may already have failed the outcome through the
    // group; then this call does nothing.
    _outcome->ReportFail(std::move(reason));
  }

  std::vector<Inner> _operations;
};

class ParallelOperation final : public CompositeOperation<ParallelOperation, ParallelPromiseGroup> {};

class SequentialOperation final : public CompositeOperation<SequentialOperation, SequentialPromiseGroup> {
 public:
  using CompositeOperation::Add;

  // The operation is created only when it is about to start.
  std::shared_ptr<SequentialOperation> Add(std::function<std::shared_ptr<IOperation>()> operationFunc,
                                           float progressWeight) {
    return Add(Make<LazyOperation<>>(std::move(operationFunc)), progressWeight);
  }

  // The listener gets the value before the next operation starts.
  template <class T>
  std::shared_ptr<SequentialOperation> Add(std::shared_ptr<OperationBase<T>> operation,
                                           std::type_identity_t<Callback<T>> operationThenPromise,
                                           float progressWeight) {
    const auto start = [operation, operationThenPromise]() -> std::shared_ptr<IOperation> {
      // The listener is attached before LazyOperation follows the returned operation, which puts
      // it ahead of the sequence's next step. LazyOperation then calls Start again, which has no
      // effect.
      operation->Start();
      operation->MakeOutcome()->Then(operationThenPromise);
      return operation;
    };
    return Add(start, progressWeight);
  }
};

// A sequence with the value of its last operation.
template <class T>
class SequenceWrapperOperation final : public OperationBase<T> {
 public:
  SequenceWrapperOperation(std::shared_ptr<SequentialOperation> sequence, std::shared_ptr<OperationBase<T>> operation,
                           float progressWeight)
      : _sequence(std::move(sequence)) {
    // The sequence's promise carries no value, so this listener takes it from the last operation.
    // Add throws if the sequence has already been started.
    _sequence->Add(
        operation, [outcome = this->_outcome](T value) { outcome->Dispatch(std::move(value)); }, progressWeight);
    FollowWithoutValue(this->_outcome, *_sequence->MakePromise());
  }

 private:
  void StartInternal() override { _sequence->Start(); }
  void CancelInternal(std::exception_ptr reason) override { _sequence->Cancel(std::move(reason)); }

  std::shared_ptr<SequentialOperation> _sequence;
};

template <class T>
std::shared_ptr<OperationBase<T>> AddLastOperationAndStart(std::shared_ptr<SequentialOperation> sequence,
                                                           std::shared_ptr<OperationBase<T>> operation,
                                                           float progressWeight) {
  auto wrapper = Make<SequenceWrapperOperation<T>>(std::move(sequence), std::move(operation), progressWeight);
  wrapper->Start();
  return wrapper;
}

template <class T>
std::shared_ptr<OperationBase<T>> AddLastOperationAndStart(
    std::shared_ptr<SequentialOperation> sequence, std::function<std::shared_ptr<OperationBase<T>>()> operationFunc,
    float progressWeight) {
  // The declared type matters: with auto, T could not be deduced from a pointer to
  // LazyOperation<T>, and the call below would not match the other overload.
  std::shared_ptr<OperationBase<T>> operation = Make<LazyOperation<T>>(std::move(operationFunc));
  return AddLastOperationAndStart(std::move(sequence), std::move(operation), progressWeight);
}

}  // namespace qs
