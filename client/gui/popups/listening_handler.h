#pragma once

#include <type_traits>
#include <utility>
#include <vector>

#include "base/event.h"
#include "client/gui/popups/handler.h"

namespace qs::popups {

// The base of handlers that react to an event at once while popups are allowed, without waiting for the next poll:
//
//   void Subscribe() override { TryOn(_rewards.Updated); }
//
// The handler unsubscribes automatically when it is disabled.
class ListeningHandler : public Object, public IHandler {
 public:
  void Enable() final;
  void Disable() final;
  void Destroy() final { Disable(); }

 protected:
  virtual void Subscribe() = 0;

  bool IsEnabled() const { return _isEnabled; }

  template <class... Args>
  void Listen(Event<Args...>& event, std::type_identity_t<Callback<Args...>> listener) {
    // An event being raised still calls removed listeners, and an earlier listener may have opened a popup.
    const Callback<Args...> whileEnabled(this, [this, listener](Args... args) {
      if (_isEnabled) listener(args...);
    });
    event += whileEnabled;
    _unsubscriptions.push_back([&event, whileEnabled] { event -= whileEnabled; });
  }

  template <class... Args>
  void TryOn(Event<Args...>& event) {
    Listen(event, [this](Args...) { TryExecuteAction(); });
  }
  void TryWhenTrue(Event<bool>& event);

 private:
  std::vector<Action> _unsubscriptions;
  bool _isEnabled = false;
};

}  // namespace qs::popups
