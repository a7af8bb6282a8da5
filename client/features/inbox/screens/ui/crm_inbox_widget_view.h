/*
 * Declares the view of the inbox button, which knows nothing of the inbox itself: its owner pushes
 * the state in through the setters and learns of clicks through OpenCrmInbox.
 */
#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::inbox {

// The button that opens the inbox.
class CrmInboxWidgetView final : public views::SubView {
 public:
  // Raised on a click, but not before Initialize has subscribed to OpenButton.
  Event<> OpenCrmInbox;

  Ref<Animator> WidgetAnimator{"_animator"};
  Ref<Text> CountText{"_countText"};
  Ref<Button> OpenButton{"_button"};
  Ref<GameObject> UnreadMessageWarning{"_unreadMessageWarning"};

  void Initialize() override;
  void Show(int unreadMessageCount);
  void Hide();
  void SetButtonInteractable(bool isInteractable);
};

}  // namespace qs::inbox
