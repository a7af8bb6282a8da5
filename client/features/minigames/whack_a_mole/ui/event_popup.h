#pragma once

#include <string>

#include "base/event.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/scene/operation.h"
#include "engine/ui/button.h"

namespace qs::whack_a_mole {

// Moves all canvases and particles of the object to a sorting layer, also inactive ones.
void PutOnSortingLayer(GameObject& object, const std::string& layer);

// The base of the event's popups. Each is made for one showing; the home screen destroys it when it is hidden.
class EventPopup : public Component {
 public:
  Event<> Hidden;

  Sibling<Animator> PopupAnimator;
  // Called at the end of each animation that hides the popup.
  Operation CompleteHiding{"HandleHideComplete", &EventPopup::RaiseHidden};

 protected:
  // Only the first call counts.
  void Hide(AnimatorHash trigger = "Hide");
  bool IsHiding() const { return _isHiding; }
  void RaiseHidden() { Hidden(); }

 private:
  bool _isHiding = false;
};

// A popup whose template says it all.
class SimplePopupView : public EventPopup {
 public:
  Ref<Button> CloseButton{"_buttonClose"};

  void HideWithoutAnimation() { _hasAnimation = false; }

 protected:
  void OnCreated() override;

 private:
  bool _hasAnimation = true;
};

// The player has no hammers left. The buttons do not hide the popup.
class WarningPopupView final : public SimplePopupView {
 public:
  Ref<Button> GoShopButton{"_buttonGoShop"};
  Ref<Button> GoSpinButton{"_buttonGoSpin", Presence::Optional};
};

}  // namespace qs::whack_a_mole
