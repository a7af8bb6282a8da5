#pragma once

#include "client/gui/widgets/deselect_handler.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Tells when the player touches something outside a menu.
class OutsideTouchDetector final : public Component {
 public:
  Event<> ClickedOutside;
  Ref<DeselectHandler> Menu{"_deselectHandler"};

  void SetEnabled(bool enabled);  // whether it tells; the component itself runs either way
  // Once the menu is open: from then on a touch elsewhere counts.
  void SetAsSelected();

 private:
  void OnViewDeselected() { ClickedOutside(); }

  bool _isEnabled = false;
};

}  // namespace qs::widgets
