#pragma once

#include <memory>
#include <utility>

#include "api/event_server/forward.h"
#include "api/payments/forward.h"
#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/object.h"
#include "base/task.h"

namespace qs::liveops {

// One opening of an event. A purchase, a restart or the player can close the event at any time, even inside a call that
// the game has begun. When it closes, every wait for ILiveOpsApi ends with an OperationCancelledException, so no code
// of a game runs on afterwards. The game lets other waits end in the same way:
//
//   co_await _session.WhileOpen(_view.PlayOutro());
class EventSession final : public Object {
 public:
  // The catalog is null if the event sells nothing.
  EventSession(std::shared_ptr<api::event_server::IEvent> instance, std::shared_ptr<api::payments::ICatalog> catalog)
      : _instance(std::move(instance)), _catalog(std::move(catalog)) {}

  // As the server described the event when it opened.
  const std::shared_ptr<api::event_server::IEvent>& Instance() const { return _instance; }
  const std::shared_ptr<api::payments::ICatalog>& Catalog() const { return _catalog; }

  bool IsOpen() const { return !_closed.IsCancelled(); }
  // Cancelled when the event closes.
  CancellationToken Token() const { return _closed.Token(); }

  // The work itself continues after the event has closed.
  template <class T>
  Task<T> WhileOpen(Task<T> work) {
    const auto wait = std::make_shared<CompletionSource<T>>();
    Spawn(Follow(Token(), wait, std::move(work)));
    return wait->GetTask();
  }

  // For the runtime. Safe to call twice.
  void Close() {
    if (IsOpen()) _closed.Cancel();
  }

 private:
  // The cancellation handler holds the wait weakly. So if the work is dropped without an end, the coroutines that wait
  // for it are destroyed too.
  template <class T>
  static Task<> Follow(CancellationToken closed, std::shared_ptr<CompletionSource<T>> wait, Task<T> work) {
    const auto cancelling = closed.Register([weak = std::weak_ptr(wait)] {
      if (const auto each = weak.lock()) each->TrySetCancelled();
    });
    try {
      if constexpr (std::is_void_v<T>) {
        co_await work;
        wait->TrySetResult();
      } else {
        wait->TrySetResult(co_await work);
      }
    } catch (...) {
      wait->TrySetException(std::current_exception());
    }
  }

  const std::shared_ptr<api::event_server::IEvent> _instance;
  const std::shared_ptr<api::payments::ICatalog> _catalog;
  CancellationSource _closed;
};

}  // namespace qs::liveops
