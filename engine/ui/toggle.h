#pragma once

#include "engine/scene/bound_calls.h"
#include "engine/ui/selectable.h"
#include "engine/ui/toggle_group.h"

namespace qs {

// An on/off control. Raises Changed whether a click or code switches it.
class Toggle : public Selectable, public IPointerClickHandler {
 public:
  Event<bool> Changed;
  BoundCalls OnChanged{"OnChanged"};
  Ref<Graphic> Mark{"Mark", Presence::Optional};  // seen while it is on

  bool IsOn() const { return _isOn; }
  void SetOn(bool on) { Set(on, true); }
  void SetOnSilently(bool on) { Set(on, false); }

  // A toggle that joins while it is on switches the others off.
  ToggleGroup* Group() const { return _group.Get(); }
  void SetGroup(ToggleGroup* group);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  friend class ToggleGroup;

  void Set(bool on, bool notify);
  void ShowMark();

  Setting<bool> _isOn{"IsOn"};
  Ref<ToggleGroup> _group{"Group", Presence::Optional};
};

}  // namespace qs
