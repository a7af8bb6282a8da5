#pragma once

#include <string>

#include "base/task.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"

namespace qs::shop {

// A short message that slides into the shop, and leaves by itself after a while.
class ShopNotificationsView final : public views::SubView {
 public:
  Ref<widgets::Localizable> Message{"_message"};
  Ref<Animator> NotificationAnimator{"_animator"};
  Setting<float> IntroDelay{"_introDelay", 1};        // in seconds
  Setting<float> AutoHideDelay{"_autoHideDelay", 5};  // in seconds

  void SetNotificationMessage(std::string localizableKey, std::string messageArgument);
  // Does nothing until the last notification is hidden.
  void ShowNotification();
  void HideNotification();

 private:
  Task<> ShowForAWhile(CancellationToken cancellation);

  TokenSourceUtils::Source _notification;  // exists from ShowNotification to HideNotification
};

}  // namespace qs::shop
