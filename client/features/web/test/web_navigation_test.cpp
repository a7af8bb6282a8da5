#include <gmock/gmock.h>

#include <algorithm>

#include "base/log/buffered_log_target.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/device/url_opener.h"
#include "client/core/wiring/composition.h"
#include "client/features/marketing/web_view_service.h"
#include "client/features/web/ui/web_view_navigation_close_presenter.h"
#include "client/features/web/web_view_navigation_handler.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::utils {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class FakeWebView final : public Object, public marketing::IWebViewService {
 public:
  std::shared_ptr<IPromise<>> Load(marketing::WebViewConfiguration configuration) override {
    Loaded.push_back(configuration);
    Loading = Make<Promise<>>();
    const auto loading = Loading;
    if (CanCreate) {
      OnWebViewCreated();
    } else {
      Loading->ReportFail(std::make_exception_ptr(Exception("no address")));
    }
    return loading;
  }
  void Show() override { IsShown = true; }
  void Close() override {
    IsShown = false;
    ++Closed;
  }

  std::vector<marketing::WebViewConfiguration> Loaded;
  std::shared_ptr<Promise<>> Loading;
  bool CanCreate = true;
  bool IsShown = false;
  int Closed = 0;
};

class FakeUrlOpener final : public Object, public device::IUrlOpener {
 public:
  void OpenUrl(const std::string& url) override { Opened.push_back(url); }
  std::vector<std::string> Opened;
};

class WebNavigationTest : public testing::Test {
 protected:
  WebNavigationTest() {
    stage.Container().Instance(web).As<marketing::IWebViewService>();
    stage.Container().Instance(opener).As<device::IUrlOpener>();
    Composition::BindingOrder().Find("WebNavigationInstaller")->Value(stage.Container());
    handler = stage.Container().Create<WebViewNavigationHandler>();
  }
  IWebViewNavigationService& Navigation() { return stage.Container().Get<IWebViewNavigationService>(); }
  bool IsMuted() { return stage.Audio().GetChannel(audio::AudioChannelType::Music).IsMuted().Value(); }

  views::ViewStage stage;
  std::shared_ptr<FakeWebView> web = Make<FakeWebView>();
  std::shared_ptr<FakeUrlOpener> opener = Make<FakeUrlOpener>();
  std::shared_ptr<WebViewNavigationHandler> handler;
};

TEST_F(WebNavigationTest, ShowsThePageWhenItIsItsTurnAndClosesIt) {
  EXPECT_FALSE(handler->TryExecuteAction());
  Navigation().OpenURL("https://example.com");
  EXPECT_EQ(web->Loaded[0].Url, "https://example.com");
  EXPECT_EQ(web->Loaded[0].WebViewFrame, (Rectangle{0, 108, 1920, 972}));
  EXPECT_FALSE(web->IsShown);

  EXPECT_TRUE(handler->TryExecuteAction());
  EXPECT_FALSE(handler->TryExecuteAction());
  EXPECT_TRUE(web->IsShown);
  EXPECT_TRUE(IsMuted());
  stage.Step();
  stage.PressBack();
  EXPECT_TRUE(stage.Views().IsViewOpen(*ViewDefinitions::WebViewNavigationCloseView));
  stage.Tap("_closeButton");
  EXPECT_FALSE(stage.Views().IsViewOpen(*ViewDefinitions::WebViewNavigationCloseView));
  EXPECT_FALSE(web->IsShown);
  EXPECT_FALSE(IsMuted());
  stage.Restarts().Restart();
  EXPECT_EQ(web->Closed, 1);
}

TEST_F(WebNavigationTest, ClosesThePageOnARestartAndShowsNoneThatFailed) {
  Navigation().OpenURL("https://example.com");
  stage.Restarts().Restart();
  EXPECT_EQ(web->Closed, 1);
  EXPECT_FALSE(handler->TryExecuteAction()) << "there is no page to put a close button on";

  const auto log = std::make_shared<BufferedLogTarget>(1);
  Logger::Instance().AddLogTarget(log);
  web->CanCreate = false;
  Navigation().OpenURL("");
  Logger::Instance().RemoveLogTarget(log);
  EXPECT_FALSE(handler->TryExecuteAction());
  EXPECT_THAT(log->FormattedBuffer(), ElementsAre(testing::HasSubstr("Error creating WebView: no address")));
  stage.Restarts().Restart();
  EXPECT_EQ(web->Closed, 1);
}

TEST_F(WebNavigationTest, OpensWhatQaTypes) {
  const debug::ConsoleCommands commands(stage.Container(), "WebServiceDebugCommand");
  for (const char* each : {" ", "example.com", "http://example.com", "https://example.com"}) {
    commands.Run("OpenExternalUrl", {each});
  }
  EXPECT_THAT(opener->Opened, ElementsAre("https://example.com", "https://http://example.com", "https://example.com"));
  commands.Run("OpenEmbeddedUrl", {"example.com"});
  EXPECT_EQ(web->Loaded.size(), 1u);
}

}  // namespace
}  // namespace qs::utils
