/*
 * Keeps the state of a promise apart from its values: it is pending until it is fulfilled or
 * failed once, and later attempts are ignored. Both outcomes end in Finish, which runs the final
 * listeners and releases the others.
 */
#include "base/promise.h"

#include <utility>

namespace qs {

template class Promise<>;

OperationAbortedException::OperationAbortedException(std::string message, std::exception_ptr inner)
    : ExceptionOf(message.empty() ? "The operation was aborted." : std::move(message), std::move(inner)) {}

Event<std::exception_ptr> BasePromise::OnCallbackException;

std::shared_ptr<BasePromise> BasePromise::Progress(Callback<float> listener) {
  // The last value is not replayed to a new listener, and once the promise is resolved the
  // listener is dropped.
  if (_state == PromiseState::Pending) _onProgress += std::move(listener);
  return Self(this);
}

std::shared_ptr<BasePromise> BasePromise::Fail(Callback<std::exception_ptr> listener) {
  const auto self = Self(this);
  if (_state == PromiseState::Pending) {
    _onFail += std::move(listener);
  } else if (_state == PromiseState::Failed) {
    Notify(listener, _failure);
  }
  return self;
}

std::shared_ptr<BasePromise> BasePromise::Finally(Action listener) {
  const auto self = Self(this);
  if (_state == PromiseState::Pending) {
    _onFinally += std::move(listener);
  } else {
    Notify(listener);
  }
  return self;
}

void BasePromise::ReportProgress(float progress) {
  if (_state != PromiseState::Pending) return;
  _progress = progress;
  Notify(_onProgress, progress);
}

void BasePromise::ReportFail(std::exception_ptr failure) {
  if (_state != PromiseState::Pending) return;
  // A listener may release the last reference, so this keeps the promise alive until Finish is
  // done.
  const auto self = Self(this);
  _failure = std::move(failure);
  // Set before the listeners run, so that a nested Dispatch or ReportFail does nothing.
  _state = PromiseState::Failed;
  Notify(_onFail, _failure);
  Finish();
}

void BasePromise::Abort(std::string message, std::exception_ptr inner) {
  if (_state != PromiseState::Pending) return;
  // Copied first, because ReportFail ends in Finish, which clears the member, and its listeners
  // may release this promise.
  const Action abort = _abortAction;
  ReportFail(std::make_exception_ptr(OperationAbortedException(std::move(message), std::move(inner))));
  abort();
}

void BasePromise::RemoveAllListeners() {
  _onProgress.Clear();
  _onFail.Clear();
  _onFinally.Clear();
}

// Dispatch calls this before the value listeners run; progress listeners are not told of the final
// 1.
void BasePromise::Fulfill() {
  _state = PromiseState::Fulfilled;
  _progress = 1;
}

// A resolved promise releases its listeners and abort action, and with them everything they captured.
void BasePromise::Finish() {
  Notify(std::exchange(_onFinally, {}));  // a listener may call Then, which calls Finish again
  RemoveAllListeners();
  _abortAction = nullptr;
}

}  // namespace qs
