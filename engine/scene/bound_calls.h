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

// What the template wires to one event of a control, called before the listeners that code adds.
class BoundCalls : public RecordList<BoundCall> {
 public:
  using RecordList::RecordList;

  // A call whose target is gone is skipped. Throws MissingReferenceException when the target has no such operation.
  void Invoke() const;

  void Read(const Json& value, TemplateScope& scope) override;
  void Grow(Skeleton&, std::string_view) override {}
};

}  // namespace qs
