#include "base/disposable_promise.h"

#include <algorithm>
#include <vector>

namespace qs {
namespace {

// Never destroyed: a promise owned by another static object may still use the list at exit.
std::vector<IDisposablePromise*>& Pending() {
  static auto& pending = *new std::vector<IDisposablePromise*>;
  return pending;
}

}  // namespace

void DisposablePromiseWrapper::Register(IDisposablePromise& promise) { Pending().push_back(&promise); }

void DisposablePromiseWrapper::Unregister(IDisposablePromise& promise) {
  const auto found = std::find(Pending().begin(), Pending().end(), &promise);
  if (found != Pending().end()) Pending().erase(found);
}

void DisposablePromiseWrapper::DisposeAll() {
  while (!Pending().empty()) Pending().front()->Dispose();
}

}  // namespace qs
