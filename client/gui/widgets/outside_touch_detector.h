#pragma once

#include "client/gui/widgets/deselect_handler.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Raises an event when the player touches something outside a menu.
class OutsideTouchDetector final : public Component {
 public:
  Event<> ClickedOutside;
  Ref<DeselectHandler> Menu{"_deselectHandler"};

  void SetEnabled(bool enabled);  // switches the event only; the component stays enabled
  // Call this when the menu opens; touches elsewhere are detected from then on.
  void SetAsSelected();

 private:
  void OnViewDeselected();
  bool IsMenuTouched() const;
  Routine SelectAgain();

  bool _isEnabled = false;
};

}  // namespace qs::widgets
