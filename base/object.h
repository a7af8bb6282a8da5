#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/type_key.h"

namespace qs {

class Object;

// Lets callbacks check whether their target still exists. It outlives the target.
class Anchor {
 public:
  explicit Anchor(Object* target) : Target(target) {}

  // Keeps the target alive for a call. Returns false if it is destroyed or being destroyed. A target that is under
  // construction or on the stack has no shared owner; it can be called, but `held` stays null.
  bool Hold(std::shared_ptr<Object>& held) {
    if (!Target) return false;
    if (!_isOwned && !FindOwner()) return true;
    held = _owner.lock();
    return held != nullptr;
  }

  Object* Target;

 private:
  bool FindOwner();

  std::weak_ptr<Object> _owner;  // cached, since getting it from the target costs as much as the call
  bool _isOwned = false;
};

// The base of everything that runs tasks or subscribes to events. Owned by std::shared_ptr; made by Make<T>()
// or by the container.
class Object : public std::enable_shared_from_this<Object> {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  // The exact type that Make created; empty if the object was not created by Make.
  TypeKey Type() const { return _type; }

  const std::shared_ptr<Anchor>& GetAnchor() const;

  // Holds something for as long as this object lives.
  void KeepAlive(std::shared_ptr<void> thing) { _kept.push_back(std::move(thing)); }

 protected:
  Object() = default;

  // Stops all callbacks to this object, even if it still has owners.
  void Retire();

 private:
  template <class T, class... Args>
  friend std::shared_ptr<T> Make(Args&&... args);

  TypeKey _type;
  mutable std::shared_ptr<Anchor> _anchor;
  std::vector<std::shared_ptr<void>> _kept;
};

template <class T, class... Args>
std::shared_ptr<T> Make(Args&&... args) {
  auto made = std::make_shared<T>(std::forward<Args>(args)...);
  if constexpr (std::is_base_of_v<Object, T>) static_cast<Object&>(*made)._type = TypeKey::Of<T>();
  return made;
}

// Returns a shared pointer to an object from inside it: `Self(this)`. Null during construction.
template <class T>
std::shared_ptr<T> Self(T* object) {
  return std::static_pointer_cast<T>(object->Object::weak_from_this().lock());
}

}  // namespace qs
