/*
 * Follows a web page from loading to closing, with the real service, handler and close presenter
 * on top of a fake platform. A test opens an address, lets the handler show the page as the popup
 * queue would, and then looks at the fake page, the open views and the music channel. Other tests
 * cover replaced pages, restarts, failed loads and the console commands.
 */
#include <gmock/gmock.h>

#include "base/log/buffered_log_target.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/device/url_opener.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/web/ui/web_view_navigation_close_presenter.h"
#include "client/features/web/web_view_navigation_handler.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_web_view.h"

namespace qs::utils {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class FakeUrlOpener final : public Object, public device::IUrlOpener {
 public:
  void OpenUrl(const std::string& url) override { Opened.push_back(url); }
  std::vector<std::string> Opened;
};

class WebNavigationTest : public testing::Test {
 protected:
  WebNavigationTest() {
    stage.Container().Bind<network::FakeNetworkReachability>().As<network::INetworkReachability>();
    stage.Container().Instance(std::make_shared<device::IEngineLifecycle>());
    stage.Container().Instance(opener).As<device::IUrlOpener>();
    // Binds the production wiring by name; just the device, network and lifecycle parts around it
    // are replaced.
    for (const char* each : {"WebViewService", "WebNavigationInstaller"}) app::BindSlot(stage.Container(), each);
    handler = stage.Container().Create<WebViewNavigationHandler>();
  }
  IWebViewNavigationService& Navigation() { return stage.Container().Get<IWebViewNavigationService>(); }
  // The page that the platform holds now; null once it is closed.
  std::shared_ptr<FakeWebView> Page() { return stage.Platform().WebViews->Last(); }
  bool IsMuted() { return stage.Audio().GetChannel(audio::AudioChannelType::Music).IsMuted().Value(); }

  views::ViewStage stage;
  std::shared_ptr<FakeUrlOpener> opener = Make<FakeUrlOpener>();
  std::shared_ptr<WebViewNavigationHandler> handler;
};

TEST_F(WebNavigationTest, ShowsThePageWhenItIsItsTurnAndClosesIt) {
  // Nothing has been loaded yet, so the handler gives up its turn.
  EXPECT_FALSE(handler->TryExecuteAction());
  Navigation().OpenURL("https://example.com");
  EXPECT_EQ(Page()->Url, "https://example.com");
  EXPECT_FALSE(Page()->IsVisible);

  stage.Screen().Resize(2000, 1000);  // the page was loaded during a game that is played upright
  EXPECT_TRUE(handler->TryExecuteAction());
  // The first call used up the ready state; a second one must not open another close view.
  EXPECT_FALSE(handler->TryExecuteAction());
  // The frame is computed when the page is shown, so it fits the new size: the full width of 2000
  // and 0.9 of the height, 900, which leaves 100 at the top.
  EXPECT_EQ(Page()->Frame, (Rectangle{0, 100, 2000, 900}));
  EXPECT_TRUE(Page()->IsVisible);
  EXPECT_TRUE(IsMuted());
  stage.Step();
  // The presenter overrides the back button with an empty method, so the view stays open until its
  // own button is tapped.
  stage.PressBack();
  EXPECT_TRUE(stage.Views().IsViewOpen(*ViewDefinitions::WebViewNavigationCloseView));
  stage.Tap("_closeButton");
  EXPECT_FALSE(stage.Views().IsViewOpen(*ViewDefinitions::WebViewNavigationCloseView));
  EXPECT_EQ(Page(), nullptr);
  EXPECT_FALSE(IsMuted());
}

TEST_F(WebNavigationTest, ANewPageReplacesTheFormer) {
  Navigation().OpenURL("https://example.com/1");
  // Load closes the former page first, and the ready state now belongs to the second one.
  Navigation().OpenURL("https://example.com/2");
  EXPECT_EQ(Page()->Url, "https://example.com/2");
  EXPECT_FALSE(Page()->IsVisible);
  EXPECT_TRUE(handler->TryExecuteAction());
  Page()->PageLoaded(200, Page()->Url);

  // A page is on screen at this point, so Load shows the third one itself, without the handler.
  Navigation().OpenURL("https://example.com/3");
  stage.Step();
  ASSERT_NE(Page(), nullptr);
  EXPECT_EQ(Page()->Url, "https://example.com/3");
  EXPECT_TRUE(Page()->IsVisible) << "the close button is there already";
  EXPECT_FALSE(handler->TryExecuteAction());
}

TEST_F(WebNavigationTest, ARestartClosesAlsoAHiddenOrFailedPage) {
  Navigation().OpenURL("https://example.com");
  // The service listens for restarts itself, since no close view is open yet that could close the
  // page. Closing also clears the ready state.
  stage.Restarts().Restart();
  EXPECT_EQ(Page(), nullptr);
  EXPECT_FALSE(handler->TryExecuteAction()) << "there is no page to put a close button on";

  Navigation().OpenURL("https://example.com");
  EXPECT_TRUE(handler->TryExecuteAction());
  // This failure is only logged: the page stays visible until something closes it.
  Page()->Failed(-2, "no host");
  EXPECT_TRUE(Page()->IsVisible);
  stage.Restarts().Restart();
  EXPECT_EQ(Page(), nullptr);
}

TEST_F(WebNavigationTest, ShowsNoFrameForAPageThatWasClosedWhileItLoaded) {
  Navigation().OpenURL("https://example.com");
  // Pausing closes the page in the middle of its load. The load then fails as still in progress,
  // and Load drops the ready state, so the handler finds nothing to show.
  stage.Container().Get<device::IEngineLifecycle>().ApplicationPaused(true);
  EXPECT_EQ(Page(), nullptr);
  EXPECT_FALSE(handler->TryExecuteAction());
}

TEST_F(WebNavigationTest, ShowsNothingWithoutAnAddress) {
  const auto log = std::make_shared<BufferedLogTarget>(1);
  Logger::Instance().AddLogTarget(log);
  Navigation().OpenURL("");
  Logger::Instance().RemoveLogTarget(log);
  EXPECT_FALSE(handler->TryExecuteAction());
  // Load catches the failure, so the caller gets no exception and one warning is the only trace.
  EXPECT_THAT(log->FormattedBuffer(), ElementsAre(testing::HasSubstr("Error creating WebView: ")));
}

TEST_F(WebNavigationTest, OpensWhatQaTypes) {
  const debug::ConsoleCommands commands(stage.Container(), "WebServiceDebugCommand");
  for (const char* each : {" ", "example.com", "http://example.com", "https://example.com"}) {
    commands.Run("OpenExternalUrl", {each});
  }
  // Four inputs lead to three openings, because the blank one is dropped.
  EXPECT_THAT(opener->Opened, ElementsAre("https://example.com", "https://http://example.com", "https://example.com"));
  commands.Run("OpenEmbeddedUrl", {"example.com"});
  EXPECT_EQ(Page()->Url, "https://example.com");
}

}  // namespace
}  // namespace qs::utils
