#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

class Toggle;

// Lets only one of its toggles be on. The last one stays on, unless the group may be empty.
class ToggleGroup : public Component {
 public:
  Setting<bool> MayBeEmpty{"MayBeEmpty"};

  // Those that are live, in the order in which they came.
  const std::vector<Handle<Toggle>>& Toggles() const { return _toggles; }
  Toggle* Active() const;
  // Also where the group may not be empty. Each toggle that was on says so.
  void SetAllOff();

 private:
  friend class Toggle;

  bool MaySwitchOff(const Toggle& toggle) const;
  void SwitchOthersOff(const Toggle& on, bool notify);

  std::vector<Handle<Toggle>> _toggles;
};

}  // namespace qs
