/*
 * Clicks one push message per table row and checks where the provider leads: to the external
 * browser, the web view or the deep links. Three fakes each remember the last thing they were
 * given, and a recording notifications service raises the click. All four enter a fresh container
 * for each row, so nothing carries over from one row to the next.
 */
#include "client/features/marketing/notifications/impl/iterable_notification_provider.h"

#include <gmock/gmock.h>

#include "client/features/marketing/deep_link_provider.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/web/web_view_navigation_service.h"

namespace qs::marketing {
namespace {

struct Browser final : Object, utils::IUrlNavigationService {
  void OpenURL(const std::string& url) override { Last = url; }
  std::string Last;
};

// IsWebViewReady answers false throughout, so the accepted web view row also shows that the
// provider passes the address on while the view is not ready.
struct WebView final : Object, utils::IWebViewNavigationService {
  void OpenURL(const std::string& url) override { Last = url; }
  bool IsWebViewReady() const override { return false; }
  void ShowEmbeddedWeb() override {}
  void CloseWebView() override {}
  std::string Last;
};

struct Links final : Object, IDeepLinkProvider {
  Parameters GetDeepLink(const std::string&) const override { return {}; }
  void ConsumeFeature(const std::string&) override {}
  const Parameters& GetDeepLink() const override { return Last; }
  void ConsumeKeys(const std::vector<std::string>&) override {}
  void Clear() override {}
  // Replaces what was there instead of merging, so Last is exactly what the latest call passed in.
  void AddDeepLink(const Parameters& parameters) override { Last = parameters; }
  Parameters Last;
};

TEST(IterableNotificationProvider, LeadsToWhatTheMessageNames) {
  // The refused addresses are a relative path, one with a space, and those with the schemes intent
  // and file. Types are case-sensitive, so openurl does nothing. openUrl reads data while
  // openURLWebview reads external_url, and a redirect passes on deep_link_value but drops the
  // extra pair a=b.
  const struct {
    OrderedMap<std::string, std::string> PushData;
    std::string Browser;
    std::string WebView;
    IDeepLinkProvider::Parameters Link;
  } kCases[] = {
      {{{"type", "openUrl"}, {"data", "https://a.test/b?c=d"}}, "https://a.test/b?c=d", "", {}},
      {{{"type", "openUrl"}, {"data", "/offers"}}, "", "", {}},
      {{{"type", "openUrl"}, {"data", "https://a.test/b c"}}, "", "", {}},
      {{{"type", "openUrl"}, {"data", "intent://a/#Intent;scheme=b;end"}}, "", "", {}},
      {{{"type", "openURLWebview"}, {"external_url", "file:///etc/passwd"}}, "", "", {}},
      {{{"type", "openurl"}, {"data", "https://a.test"}}, "", "", {}},
      {{{"type", "openURLWebview"}, {"external_url", "https://a.test"}}, "", "https://a.test", {}},
      {{{"type", "openURLWebview"}, {"data", "https://a.test"}}, "", "", {}},
      {{{"type", "redirect"}, {"deep_link_value", "crm_hub"}, {"a", "b"}}, "", "", {{"deep_link_value", "crm_hub"}}},
      {{{"type", "redirect"}}, "", "", {}},
      {{{"data", "https://a.test"}}, "", "", {}},
  };
  for (const auto& each : kCases) {
    Container container;
    const auto browser = Make<Browser>();
    const auto webView = Make<WebView>();
    const auto links = Make<Links>();
    const auto notifications = Make<RecordingNotificationsService>();
    container.Instance(browser).As<utils::IUrlNavigationService>();
    container.Instance(webView).As<utils::IWebViewNavigationService>();
    container.Instance(links).As<IDeepLinkProvider>();
    container.Instance(notifications).As<INotificationsService>();
    const auto provider = container.Create<IterableNotificationProvider>();
    provider->Initialize();
    notifications->NotificationClicked(std::make_shared<NotificationData>(NotificationData{.PushData = each.PushData}));
    EXPECT_EQ(browser->Last, each.Browser);
    EXPECT_EQ(webView->Last, each.WebView);
    EXPECT_EQ(links->Last, each.Link);
  }
}

}  // namespace
}  // namespace qs::marketing
