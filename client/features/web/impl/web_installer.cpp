/*
 * Wires up web navigation: one service opens addresses through the device, another shows them
 * inside the client, a presenter runs the close view, and a popup handler decides when a loaded
 * page appears.
 */
#include "client/core/device/url_opener.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/web/impl/web_view_navigation_service.h"
#include "client/features/web/ui/web_view_navigation_close_presenter.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/web/web_view_navigation_handler.h"
#include "client/features/web/web_view_navigation_service.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::utils {
namespace {

// Keeps no state and hands the address to the device as it is; a caller has to add the scheme
// itself.
class UrlNavigationService final : public Object, public IUrlNavigationService {
 public:
  void OpenURL(const std::string& url) override { _urlOpener.OpenUrl(url); }

 private:
  device::IUrlOpener& _urlOpener = Inject<device::IUrlOpener>();
};

class WebNavigationInstaller final : public Installer {
  void BindServices() override {
    Single<IUrlNavigationService, UrlNavigationService>();
    Single<IWebViewNavigationService, WebViewNavigationService>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<WebViewNavigationCloseView, WebViewNavigationClosePresenter>();
  }
};

// The tests bind this step by its name, so the string and the tests must change together.
const CompositionStep kSteps[] = {
    {"WebNavigationInstaller", Install<WebNavigationInstaller>},
};

const popups::HandlerSlot kHandlers[] = {
    {"WebViewNavigationHandler", popups::MakeHandler<WebViewNavigationHandler>},
};

}  // namespace
}  // namespace qs::utils
