#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::notifications {

// The root of every banner. Its container shows it, and takes it away again.
class NotificationBaseProperties : public views::SubView {
 public:
  Event<> DismissTrigger;
  Ref<Button> CloseButton{"CloseButton"};
  Setting<float> NotificationTimeOutDuration{"NotificationTimeOutDuration", 3};  // seconds, its way in included
  Setting<bool> AutoDismiss{"AutoDismiss", true};

  // Leaves before its time.
  void Dismiss() { DismissTrigger(); }
};

}  // namespace qs::notifications
