#include "engine/scene/bound_calls.h"

namespace qs {

void BoundCalls::Invoke() const {
  struct Call {
    Handle<GameObject> Target;
    std::string Name;
    Constant With;
  };
  std::vector<Call> calls;  // an operation may change the list
  for (const auto& each : *this) calls.push_back({each->Target, each->Call, each->With});
  for (const Call& each : calls) {
    GameObject* target = each.Target.Get();
    if (target && !CallOperation(*target, each.Name, each.With)) {
      detail::ThrowMissing("operation " + each.Name + " of " + target->Name());
    }
  }
}

}  // namespace qs
