#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/operation.h"

namespace qs {

// One call that a template wires to a control: {"Target": ..., "Call": "InvokeClose", "With": 3}.
struct BoundCall {
  Ref<GameObject> Target{"Target"};
  Setting<std::string> Call{"Call"};
  Setting<Constant> With{"With"};
};

// The calls that a template wires to one event of a control. They run before the listeners that code adds.
class BoundCalls : public RecordList<BoundCall> {
 public:
  using RecordList::RecordList;

  // Skips calls whose target is destroyed. Throws MissingReferenceException if a target has no such operation.
  void Invoke() const;

  void Read(const Json& value, TemplateScope& scope) override;
  void Grow(Skeleton&, std::string_view) override {}
};

}  // namespace qs
