#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/type_key.h"

namespace qs {

class Object;

// Tells callbacks whether their target can still be called. It outlives the target.
class Anchor {
 public:
  explicit Anchor(Object* target) : Target(target) {}

  // Keeps the target alive for a call. Returns false when it is gone, or going. One that is still being constructed, or
  // lives on a stack, has no owner to share, but can be called.
  bool Hold(std::shared_ptr<Object>& held) {
    if (!Target) return false;
    if (!_isOwned && !FindOwner()) return true;
    held = _owner.lock();
    return held != nullptr;
  }

  Object* Target;

 private:
  bool FindOwner();

  std::weak_ptr<Object> _owner;  // kept here, since asking the target each time costs as much as the call
  bool _isOwned = false;
};

// The base of everything that runs tasks or subscribes to events. Owned by std::shared_ptr; made by Make<T>()
// or by the container.
class Object : public std::enable_shared_from_this<Object> {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  // The exact type it was made as; none for an object that Make did not make.
  TypeKey Type() const { return _type; }

  const std::shared_ptr<Anchor>& GetAnchor() const;

  // Holds something for as long as this object lives.
  void KeepAlive(std::shared_ptr<void> thing) { _kept.push_back(std::move(thing)); }

 protected:
  Object() = default;

  // From now on no callback reaches this object, though somebody may still hold it.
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

// The shared owner of an object, from inside it: `Self(this)`. None while it is being constructed.
template <class T>
std::shared_ptr<T> Self(T* object) {
  return std::static_pointer_cast<T>(object->Object::weak_from_this().lock());
}

}  // namespace qs
