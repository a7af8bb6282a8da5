/*
 * Declares the milestone banner as its presenter sees it: one event for the redirect and one
 * switch for the button, with the button itself hidden behind the interface.
 */
#pragma once

#include "client/features/notifications/notification_base_properties.h"

namespace qs::notifications {

class IMilestoneReachedNotificationView : public virtual views::ISubView {
 public:
  Event<> RedirectSelected;  // the player asked to see the rewards

  virtual void SetUsable(bool isUsable) = 0;
};

class MilestoneReachedNotificationView : public NotificationBaseProperties, public IMilestoneReachedNotificationView {
 public:
  void Initialize() override;
  // Has no effect in a layout without the redirect button.
  void SetUsable(bool isUsable) override {
    if (_redirectButton) _redirectButton->Interactable = isUsable;
  }

 private:
  void OnRedirectClicked() { RedirectSelected(); }

  Ref<Button> _redirectButton{"_redirectButton", Presence::Optional};
};

}  // namespace qs::notifications
