#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

class Toggle;

// Lets only one of its toggles be on. The last one stays on, unless the group allows all to be off.
class ToggleGroup : public Component {
 public:
  Setting<bool> MayBeEmpty{"MayBeEmpty"};

  Toggle* Active() const;
  // Works even if the group requires one toggle to be on. Each toggle that was on raises Changed.
  void SetAllOff();

 private:
  friend class Toggle;

  bool MaySwitchOff(const Toggle& toggle) const;
  void SwitchOthersOff(const Toggle& on, bool notify);

  std::vector<Handle<Toggle>> _toggles;  // the live ones, in the order they were added
};

}  // namespace qs
