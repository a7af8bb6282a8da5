#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::notifications {

// The root of every banner. Its container shows and removes it.
class NotificationBaseProperties : public views::SubView {
 public:
  Event<> DismissTrigger;
  Ref<Button> CloseButton{"CloseButton"};
  Setting<float> NotificationTimeOutDuration{"NotificationTimeOutDuration", 3};  // seconds, including the slide-in
  Setting<bool> AutoDismiss{"AutoDismiss", true};

  // Hides the banner before its timeout.
  void Dismiss() { DismissTrigger(); }
};

}  // namespace qs::notifications
