#include "engine/scene/bound_calls.h"

#include <algorithm>

namespace qs {

void BoundCalls::Read(const Json& value, TemplateScope& scope) {
  RecordList::Read(value, scope);
  for (const auto& each : *this) {
    const auto& components = each->Target->Components();
    const bool isKnown = std::any_of(components.begin(), components.end(), [&](const auto& component) {
      return Operation::Find(*component, *each->Call) != nullptr;
    });
    if (!isKnown) scope.Fail(each->Target->Name() + " has no operation " + *each->Call);
  }
}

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
