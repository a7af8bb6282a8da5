/*
 * Manages the anchor through which callbacks learn whether an object can still be called.
 */
#include "base/object.h"

namespace qs {

bool Anchor::FindOwner() {
  _owner = Target->weak_from_this();
  const std::weak_ptr<Object> never;
  // Differs from an empty pointer even after the owners are gone, so Hold can tell an object being
  // destroyed from one that never had an owner.
  _isOwned = _owner.owner_before(never) || never.owner_before(_owner);
  return _isOwned;
}

Object::~Object() { Retire(); }

const std::shared_ptr<Anchor>& Object::GetAnchor() const {
  if (!_anchor) _anchor = std::make_shared<Anchor>(const_cast<Object*>(this));
  return _anchor;
}

void Object::Retire() { GetAnchor()->Target = nullptr; }

}  // namespace qs
