#pragma once

#include <memory>
#include <string>
#include <type_traits>

#include "base/exception.h"
#include "base/object.h"

namespace qs {

class MissingReferenceException : public ExceptionOf<MissingReferenceException> {
  using ExceptionOf::ExceptionOf;
};

namespace detail {
[[noreturn]] void ThrowMissing(const std::string& what);
}

// Returns the anchor that shows whether the target still exists.
template <class T>
const std::shared_ptr<Anchor>& AnchorOf(const T* target) {
  return dynamic_cast<const Object*>(target)->GetAnchor();
}

// A weak reference to a scene object, a component or a component's interface. It becomes null when the target is
// destroyed; dereferencing it then throws MissingReferenceException instead of touching freed memory.
template <class T>
class Handle {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}
  Handle(T* target) : _target(target) {
    if (target) _anchor = AnchorOf(target);
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Handle(const Handle<U>& other) : Handle(other.Get()) {}

  // Returns the target, or null if it is destroyed.
  T* Get() const { return _anchor && _anchor->Target ? _target : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }

  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) detail::ThrowMissing(TypeKey::Of<T>().Name());
    return *target;
  }

  friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Handle& a, const T* b) { return a.Get() == b; }

 private:
  std::shared_ptr<Anchor> _anchor;
  T* _target = nullptr;
};

}  // namespace qs
