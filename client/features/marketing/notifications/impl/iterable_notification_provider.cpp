/*
 * Acts on a clicked push message by looking up keys in its data: "type" picks the action, and a
 * second key, which depends on the type, holds the address or the deep link target. Initialize
 * subscribes to the clicks, and a click starts Execute, which passes the value on to the browser,
 * the web view or the deep link provider. If the second key is absent or its address is refused,
 * the click leads nowhere.
 */
#include "client/features/marketing/notifications/impl/iterable_notification_provider.h"

#include <optional>

#include "base/log/log.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/marketing/notifications_service.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/web/web_view_navigation_service.h"
#include "engine/net/url.h"

namespace qs::marketing {
namespace {

// Nullopt means that the key is absent. A key with an empty text still gives a text.
std::optional<std::string> Find(const NotificationData& notification, const char* key) {
  const auto found = notification.PushData.find(key);
  if (found == notification.PushData.end()) return std::nullopt;
  return found->second;
}

// Nullopt also if it is not the address of a web page. Others can show the phone's files or start applications.
std::optional<std::string> FindAddress(const NotificationData& notification, const char* key) {
  auto address = Find(notification, key);
  if (!address || address->find(' ') != address->npos) return std::nullopt;
  const auto url = Url::Parse(*address);
  return url && (url->Scheme == "https" || url->Scheme == "http") ? address : std::nullopt;
}

}  // namespace

void IterableNotificationProvider::Initialize() {
  // In a task of its own, so that a failure keeps nothing from the other listeners.
  _notifications.NotificationClicked += {this, [this](const auto& notification) { Spawn(Execute(notification)); }};
}

// Takes the pointer by value, so the coroutine's frame shares ownership of the notification until
// it ends.
Task<> IterableNotificationProvider::Execute(std::shared_ptr<const NotificationData> notification) {
  Log::Info(this, "Push Notification received Title:{0} - Text:{1} - Id:{2}", notification->Title, notification->Text,
            notification->Id);
  const auto type = Find(*notification, "type");
  if (!type) co_return;
  if (*type == "openUrl") {
    if (const auto address = FindAddress(*notification, "data")) _browser.OpenURL(*address);
  } else if (*type == "openURLWebview") {
    if (const auto address = FindAddress(*notification, "external_url")) _webView.OpenURL(*address);
  } else if (*type == "redirect") {
    constexpr const char* kTarget = IDeepLinkProvider::kTargetParameter;
    if (const auto target = Find(*notification, kTarget)) _deepLinks.AddDeepLink({{kTarget, *target}});
  } else {
    // The "openApp" that ReadPushData sets for a message without a default action ends here too.
    Log::Debug(this, "Unhandled Push Notification received of action type = {0}", *type);
  }
}

}  // namespace qs::marketing
