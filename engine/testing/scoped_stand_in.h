#pragma once

#include "engine/scene/component.h"

namespace qs {

// During its lifetime, generated skeletons use a test's own class in place of the client's stand-in for `Abstract`.
template <class Abstract, class Concrete>
class ScopedStandIn {
 public:
  ScopedStandIn() { ComponentType::UseStandIn<Abstract, Concrete>(); }
  ~ScopedStandIn() { ComponentType::SetStandIn(TypeKey::Of<Abstract>(), _before); }
  ScopedStandIn(const ScopedStandIn&) = delete;
  ScopedStandIn& operator=(const ScopedStandIn&) = delete;

 private:
  const ComponentType* const _before = ComponentType::StandInFor(TypeKey::Of<Abstract>());
};

}  // namespace qs
