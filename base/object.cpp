#include "base/object.h"

namespace qs {

Object::~Object() { Retire(); }

const std::shared_ptr<Anchor>& Object::GetAnchor() const {
  if (!_anchor) _anchor = std::make_shared<Anchor>(Anchor{const_cast<Object*>(this)});
  return _anchor;
}

void Object::Retire() { GetAnchor()->Target = nullptr; }

}  // namespace qs
