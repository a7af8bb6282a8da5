#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/type_key.h"

namespace qs {

class Object;

// Tells callbacks whether their target can still be called. It outlives the target.
struct Anchor {
  Object* Target = nullptr;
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
