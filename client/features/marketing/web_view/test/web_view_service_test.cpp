/*
 * Checks the web view service through its interface, with a fake page whose events the tests raise
 * by hand, and then the address parser and the frame calculation by themselves. The fixture
 * registers fakes for the network and the lifecycle and binds the service by its slot. Most tests
 * load a page, raise an event or call the service, and then compare the noted outcome, the scripts
 * the page received or the schemes it knows.
 */
#include <gmock/gmock.h>

#include "client/core/device/engine_lifecycle.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/web_view/impl/web_view_message.h"
#include "client/features/marketing/web_view_frame.h"
#include "client/features/marketing/web_view_service.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_web_view.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kUrl = "https://example.com/page?token=1";
constexpr const char* kInterrupted = "WebView IsWebViewLoading interrupted by close";

using Arguments = std::map<std::string, std::string>;

class WebViewServiceTest : public testing::Test {
 protected:
  WebViewServiceTest() {
    stage.Container().Instance(network).As<network::INetworkReachability>();
    stage.Container().Instance(lifecycle);
    app::BindSlot(stage.Container(), "WebViewService");
  }

  IWebViewService& Service() { return stage.Container().Get<IWebViewService>(); }
  // Null before the first page and again once the page is gone, so a test that looks at a page
  // after its close has to hold it itself.
  std::shared_ptr<FakeWebView> Page() { return stage.Platform().WebViews->Last(); }

  // Loads a page and returns where its outcome is noted: "loaded", or the reason why it did not load.
  std::shared_ptr<std::string> Load(const std::string& url = kUrl) {
    // The handlers append, so a promise that settled twice would show, for instance as
    // "loadedloaded". An empty text means the outcome is still open.
    auto outcome = std::make_shared<std::string>();
    Service()
        .Load({.Url = url})
        ->Then([outcome] { *outcome += "loaded"; })
        ->Fail([outcome](const std::exception_ptr& failure) { *outcome += MessageOf(failure); });
    return outcome;
  }
  void LoadSuccessfully() {
    Load();
    Page()->PageLoaded(404, kUrl);  // an error page is a page, too
  }

  Stage stage;
  const std::shared_ptr<network::FakeNetworkReachability> network = Make<network::FakeNetworkReachability>();
  const std::shared_ptr<device::IEngineLifecycle> lifecycle = std::make_shared<device::IEngineLifecycle>();
};

TEST_F(WebViewServiceTest, LoadsOnePageAtATime) {
  EXPECT_EQ(*Load(""), "Can't initialise the WebView when the url IsNullOrEmpty");
  // The empty url is refused before a page is created.
  EXPECT_EQ(Page(), nullptr);

  const auto first = Load();
  EXPECT_EQ(Page()->Url, kUrl);
  // No frame was configured, so the page gets the whole screen of the fake platform.
  EXPECT_EQ(Page()->Frame, (Rectangle{0, 0, 1920, 1080}));
  EXPECT_EQ(Page()->Options.Insets, ContentInsets::Never);
  EXPECT_EQ(*Load("https://other.example"), "Another Load is already in progress");
  // The refused call must not settle the promise of the page that is still loading.
  EXPECT_EQ(*first, "");
  Page()->PageLoaded(200, kUrl);
  // Comes after the page has loaded, so it must not turn the outcome into a failure.
  Page()->Failed(1, "a later page");
  EXPECT_EQ(*first, "loaded");
  // A page that has loaded blocks another one just as a loading page does.
  EXPECT_EQ(*Load(), "Another Load is already in progress");
  EXPECT_EQ(stage.Platform().WebViews->CreatedCount, 1);
}

TEST_F(WebViewServiceTest, ALoadAfterAFailedOneReplacesThePage) {
  const auto failed = Load();
  Service().Show();
  Page()->Failed(7, "no host");
  EXPECT_EQ(*failed, "no host");
  // Held weakly, because a shared pointer would keep the page alive and hide whether the service
  // has let go of it.
  const std::weak_ptr<FakeWebView> former = Page();
  const auto second = Load();
  EXPECT_TRUE(former.expired());
  EXPECT_EQ(*second, "");
  Page()->PageLoaded(200, kUrl);
  EXPECT_EQ(*second, "loaded");
}

// As while the phone updates its browser.
struct NoWebViews final : IWebViews {
  std::shared_ptr<IWebView> Create(const WebViewOptions&) override { throw Exception("No WebView installed"); }
};

TEST_F(WebViewServiceTest, LoadsThePageAfterOneThatCouldNotBeCreated) {
  qs::Platform::Use<IWebViews>(std::make_shared<NoWebViews>());
  // The exception leaves Load directly and does not arrive through a promise.
  EXPECT_THROW(Load(), Exception);
  qs::Platform::Use<IWebViews>(stage.Platform().WebViews);
  // Works only if the failed attempt has left no promise behind, since the service would refuse
  // this load otherwise.
  LoadSuccessfully();
}

TEST_F(WebViewServiceTest, IsInterruptedOnlyWhileItLoads) {
  const std::function<void()> causes[] = {
      [&] { Service().Close(); },
      [&] { network->ReachabilityChanged(false); },
      [&] { lifecycle->ApplicationPaused(true); },
  };
  for (const auto& cause : causes) {
    const auto outcome = Load();
    // The opposite signals, a connection that is there and a return from the pause, must leave the
    // load pending.
    network->ReachabilityChanged(true);
    lifecycle->ApplicationPaused(false);
    EXPECT_EQ(*outcome, "");
    cause();
    EXPECT_EQ(*outcome, kInterrupted);
    // The interrupted page is gone at once, without a step of the stage, so the next round can
    // load again.
    EXPECT_EQ(Page(), nullptr);
  }

  // The same signals must not close a page that has loaded. The lost connection writes no script,
  // the pause and the return write one each.
  LoadSuccessfully();
  network->ReachabilityChanged(false);
  lifecycle->ApplicationPaused(true);
  lifecycle->ApplicationPaused(false);
  EXPECT_THAT(Page()->Scripts, ElementsAre("if(typeof setAudioEnabled === 'function') setAudioEnabled(false);",
                                           "if(typeof setAudioEnabled === 'function') setAudioEnabled(true);"));
}

TEST_F(WebViewServiceTest, ClosesALoadedPageOnceItsMessageIsHandled) {
  // The event can be had only after a page has loaded.
  EXPECT_EQ(Service().OnWebViewClosed(), nullptr);
  LoadSuccessfully();
  int closed = 0;
  *Service().OnWebViewClosed() += [&] { ++closed; };
  // The listener closes the page from inside its own message, the case in which closing has to
  // wait.
  Service().Subscribe("quellstar:", [&](const std::string&, const Arguments&) { Service().Close(); });
  // Keeps the page alive, so its flags can still be read after the service has dropped it.
  const auto page = Page();
  page->MessageReceived("quellstar://done");
  EXPECT_FALSE(page->IsStopped);
  // A second close is queued before the first has run. Only one of them may take effect, so the
  // event is counted once below.
  Service().Close();
  stage.Step();
  EXPECT_TRUE(page->IsStopped && page->IsCacheCleared);
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(*Load(), "") << "the next page can load";
}

TEST_F(WebViewServiceTest, PassesMessagesToTheListenersOfTheirScheme) {
  std::vector<std::string> heard;
  const auto listener = [&](std::string name) {
    return IWebViewService::MessageListener([&heard, name](const std::string& path, const Arguments& arguments) {
      heard.push_back(name + ' ' + path + ' ' + std::to_string(arguments.size()));
    });
  };
  // Named, because Unsubscribe needs the same listener that was subscribed.
  const auto first = listener("first"), second = listener("second");
  Service().Subscribe("quellstar://", first);
  Load();
  EXPECT_THAT(Page()->UrlSchemes, IsEmpty()) << "there was no page yet";
  Service().Subscribe("Quellstar://any", first);
  Service().Subscribe("quellstar://", second);
  Service().Subscribe("no scheme", second);
  // Two subscriptions that differ in case lead to one scheme, in lower case. The text without a
  // colon has no scheme and is ignored.
  EXPECT_THAT(Page()->UrlSchemes, ElementsAre("quellstar"));

  Page()->MessageReceived("quellstar://shop?tab=2");
  Page()->MessageReceived("other://shop");
  Service().Unsubscribe("quellstar://", first);
  Page()->MessageReceived("quellstar://shop");
  // The first message has one argument and reaches both listeners, in the order they subscribed.
  // "other" has no listener, and the last message, without arguments, comes after the first
  // listener has left.
  EXPECT_THAT(heard, ElementsAre("first shop 1", "second shop 1", "second shop 0"));
  Service().Unsubscribe("quellstar://", second);
  // The scheme goes from the page with its last listener.
  EXPECT_THAT(Page()->UrlSchemes, IsEmpty());
}

TEST_F(WebViewServiceTest, WritesScripts) {
  Service().SetPageProperty("ignored", 1);  // there is no page
  Load();
  Service().SetPageProperty("a", 5);
  Service().SetPageProperty("b", true);
  Service().SetPageProperty("c", 0.1f);
  // The value holds a quote, one backslash and a real line break. In the script each of them
  // becomes two characters.
  Service().SetPageProperty("d", "it's a\\b\n");
  // Text parameters bring their own quotes, unlike the values of SetPageProperty.
  Service().ExecuteJsMethod("greet", {"'Ada'", "7"});
  EXPECT_THAT(Page()->Scripts,
              ElementsAre("window.a = 5;", "window.b = true;", "window.c = 0.1;", R"(window.d = 'it\'s a\\b\n';)",
                          "if(typeof greet === 'function') greet('Ada',7);"));
}

TEST_F(WebViewServiceTest, VerifiesThePagesFunctions) {
  const auto verify = [&](const std::vector<std::string>& names) {
    auto outcome = std::make_shared<std::string>();
    Service()
        .VerifyJavascriptFunctions(names)
        ->Then([outcome] { *outcome = "verified"; })
        ->Fail([outcome](const std::exception_ptr& failure) { *outcome = MessageOf(failure); });
    return outcome;
  };
  // The missing page is noticed first, before the names are looked at.
  EXPECT_EQ(*verify({"a"}), "webview is null");
  Load();
  EXPECT_EQ(*verify({}), "methodNames are null or empty");
  const struct {
    const char* Data;
    const char* Code;
    const char* Outcome;
  } cases[] = {
      {"true", "0", "verified"},
      {"1", "0", "verified"},
      {"false", "0", "javascript api was not verified - false"},
      {"true", "2", "javascript execution was not correct resultCode:2 resultData:true"},
  };
  // Each round runs on the same page and adds a script, so the last one is compared. The final
  // case answers "true" but fails because of its code 2.
  for (const auto& each : cases) {
    const auto outcome = verify({"a", "b"});
    EXPECT_EQ(Page()->Scripts.back(),
              "function functionCheck() {  return typeof a === 'function' && typeof b === 'function';} "
              "functionCheck();");
    Page()->Answer("functionCheck", each.Data, each.Code);
    EXPECT_EQ(*outcome, each.Outcome);
  }
  const auto outcome = verify({"a"});
  // The page answers with null, which has to fail the promise and not leave it pending.
  Page()->AnswerNothing("functionCheck");
  EXPECT_EQ(*outcome, "resultPayload is null");
}

TEST(WebViewMessageTest, ReadsAddresses) {
  const struct {
    const char* Address;
    WebViewMessage Message;
  } cases[] = {
      {"qs://shop/?a=1&b=x%20y&a=2", {"qs", "shop", {{"a", "1,2"}, {"b", "x y"}}}},
      {"qs:/shop", {"qs", "shop"}},
      {"qs:my%2Fshop//", {"qs", "my/shop"}},
      {"qs://?flag&a=1=2?b=3", {"qs", "", {{"a", "1"}}}},
      {"qs://open?to=web://x", {"qs", "open", {{"to", "webx"}}}},
      {"no message", {}},
  };
  for (const auto& each : cases) EXPECT_EQ(WebViewMessage::Read(each.Address), each.Message) << each.Address;
}

// The sizes are shares of the screen, and y counts from the top. A share of 0.5 by 0.5 gives 500
// by 1000 and leaves 500 by 1000 free: the middle takes half of that on each side and starts at
// 250, 500. Lower puts the free height above the frame, upper right puts the free 750 to its left.
TEST(WebViewFrameTest, SharesTheFreeSpaceByTheAlignment) {
  const Vector2 screen{1000, 2000};
  EXPECT_EQ(WebViewFrame(screen, Alignment::LowerCenter, {1, 0.5f}), (Rectangle{0, 1000, 1000, 1000}));
  EXPECT_EQ(WebViewFrame(screen, Alignment::MiddleCenter, {0.5f, 0.5f}), (Rectangle{250, 500, 500, 1000}));
  EXPECT_EQ(WebViewFrame(screen, Alignment::UpperRight, {0.25f, 0.5f}), (Rectangle{750, 0, 250, 1000}));
}

}  // namespace
}  // namespace qs::marketing
