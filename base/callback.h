#pragma once

#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "base/object.h"

namespace qs {

// A function with an identity, so that a list can refuse or remove an equal one: the same method of the same
// object, the same plain function, or a copy of the same callback.
//
// The target is held weakly: after it is destroyed, calling does nothing. During a call the target stays alive.
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  // A method of an object: {this, &MissionsPresenter::OnTimeChanged}.
  template <class T, class Owner, class Result, class... Params>
    requires std::is_base_of_v<Owner, T> && std::is_invocable_v<Result (Owner::*)(Params...), T&, Args...>
  Callback(T* target, Result (Owner::*method)(Params...)) {
    static_assert(std::is_base_of_v<Object, T>, "only an Object can be held weakly; use a function instead");
    // Binds through the class that declares the method, so that base and derived classes create equal callbacks.
    BindMethod<Owner, Result (Owner::*)(Params...)>(*target, target, method);
  }

  // A function that is only called while the object lives: {this, [this] { ... }}.
  template <class F>
    requires(!std::is_member_function_pointer_v<F>) && std::is_invocable_v<F&, Args...>
  Callback(const Object* target, F function) : Callback(std::move(function)) {
    _anchor = target->GetAnchor();
  }

  // A function without a target. A lambda owns its captures and is equal only to copies of this callback.
  template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Callback>) && std::is_invocable_v<std::decay_t<F>&, Args...>
  Callback(F&& function) {
    using Function = std::decay_t<F>;
    if constexpr (std::is_pointer_v<Function>) {
      static_assert(sizeof(function) <= sizeof(_method));
      std::memcpy(_method, &function, sizeof(function));
      _invoke = [](const Callback& self, Args... args) {
        Function plain;
        std::memcpy(&plain, self._method, sizeof(plain));
        plain(std::forward<Args>(args)...);
      };
    } else {
      if constexpr (requires { function.operator bool(); }) {
        if (!function) return;
      }
      _function = std::make_shared<Function>(std::forward<F>(function));
      _invoke = [](const Callback& self, Args... args) {
        (*static_cast<Function*>(self._function.get()))(std::forward<Args>(args)...);
      };
    }
  }

  // False only for an empty callback. It stays true after the target is destroyed.
  explicit operator bool() const { return _invoke != nullptr; }

  bool IsDead() const { return _anchor && !_anchor->Target; }
  // Whether the object is this callback's target.
  bool IsBoundTo(const Object& target) const { return _anchor && _anchor == target.GetAnchor(); }

  void operator()(Args... args) const {
    if (!_invoke) return;
    std::shared_ptr<Object> held;
    if (_anchor && !_anchor->Hold(held)) return;
    _invoke(*this, std::forward<Args>(args)...);
  }

  friend bool operator==(const Callback& a, const Callback& b) {
    return a._invoke == b._invoke && a._anchor == b._anchor && a._function == b._function && a._object == b._object &&
           std::memcmp(a._method, b._method, sizeof(a._method)) == 0;
  }

 private:
  template <class T, class Method>
  void BindMethod(const Object& whole, T* target, Method method) {
    static_assert(sizeof(method) <= sizeof(_method));
    _anchor = whole.GetAnchor();
    _object = target;
    std::memcpy(_method, &method, sizeof(method));
    _invoke = [](const Callback& self, Args... args) {
      Method bound;
      std::memcpy(&bound, self._method, sizeof(bound));
      (static_cast<T*>(self._object)->*bound)(std::forward<Args>(args)...);
    };
  }

  void (*_invoke)(const Callback&, Args...) = nullptr;
  void* _object = nullptr;
  unsigned char _method[2 * sizeof(void*)] = {};
  std::shared_ptr<Anchor> _anchor;
  std::shared_ptr<void> _function;
};

using Action = Callback<>;

}  // namespace qs
