/*
 * Plays one message at a time: a delay, the slide in, a wait and the slide out.
 */
#include "client/features/shop/ui/shop_notifications_view.h"

#include "engine/waits.h"

namespace qs::shop {
namespace {

constexpr AnimatorHash kTransitionIn = "TransitionIn";
constexpr AnimatorHash kTransitionOut = "TransitionOut";

}  // namespace

void ShopNotificationsView::SetNotificationMessage(std::string localizableKey, std::string messageArgument) {
  Message->Translate(std::move(localizableKey), {std::move(messageArgument)});
}

void ShopNotificationsView::ShowNotification() {
  // The source doubles as the running flag, and it is linked to the view's token so that the
  // delays end with the view.
  if (!_notification) Spawn(ShowForAWhile(TokenSourceUtils::Renew(_notification, {ViewCancellationToken()})));
}

Task<> ShopNotificationsView::ShowForAWhile(CancellationToken cancellation) {
  co_await RealDelay(TimeSpan::FromSeconds(*IntroDelay), cancellation);
  NotificationAnimator->SetTrigger(kTransitionIn);
  co_await RealDelay(TimeSpan::FromSeconds(*AutoHideDelay), cancellation);
  HideNotification();
}

void ShopNotificationsView::HideNotification() {
  // Must be cleared, or ShowNotification would refuse the next message.
  TokenSourceUtils::Destroy(_notification);
  NotificationAnimator->SetTrigger(kTransitionOut);
}

}  // namespace qs::shop
