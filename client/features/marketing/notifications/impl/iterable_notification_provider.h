#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::utils {
class IUrlNavigationService;
class IWebViewNavigationService;
}  // namespace qs::utils

namespace qs::marketing {

class IDeepLinkProvider;
class INotificationsService;
struct NotificationData;

// Does what a clicked marketing message asks for: opens a web page, or leads to a place in the client.
class IterableNotificationProvider final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  Task<> Execute(std::shared_ptr<const NotificationData> notification);

  INotificationsService& _notifications = Inject<INotificationsService>();
  utils::IUrlNavigationService& _browser = Inject<utils::IUrlNavigationService>();
  utils::IWebViewNavigationService& _webView = Inject<utils::IWebViewNavigationService>();
  IDeepLinkProvider& _deepLinks = Inject<IDeepLinkProvider>();
};

}  // namespace qs::marketing
