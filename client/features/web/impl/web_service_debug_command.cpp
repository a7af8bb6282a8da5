/*
 * Adds two console commands that open a typed address, one inside the client and one through the
 * device. Both run the same template method, which differs only in the service that it takes from
 * the container.
 */
#include "base/text.h"
#include "client/core/debug/debug_command.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/web/web_view_navigation_service.h"

namespace qs::utils {
namespace {

class WebServiceDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("OpenEmbeddedUrl", this, &WebServiceDebugCommand::Open<IWebViewNavigationService>,
                 {.Group = debug::groups::kNotifications,
                  .Description = "Open a internal webview with the specified url.",
                  .Parameters = {{"url"}}});
    commands.Add("OpenExternalUrl", this, &WebServiceDebugCommand::Open<IUrlNavigationService>,
                 {.Group = debug::groups::kNotifications,
                  .Description = "Device Only!. Open a external webview with the specified url.",
                  .Parameters = {{"url"}}});
  }

 private:
  // The service is resolved only when needed, because some devices have no web view.
  template <class Service>
  void Open(std::string url) {
    // Blank input, such as a single space, opens nothing.
    if (Trim(url).empty()) return;
    const bool isSecure = url.find("https://") != std::string::npos;
    _container.Get<Service>().OpenURL(isSecure ? url : "https://" + url);
  }

  Container& _container = Inject<Container>();
};

const debug::DebugCommandClass<WebServiceDebugCommand> kCommands;

}  // namespace
}  // namespace qs::utils
