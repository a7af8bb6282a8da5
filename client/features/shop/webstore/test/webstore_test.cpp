#include <gmock/gmock.h>

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/monitoring/testing/new_relic_classes.h"
#include "client/core/network/data_router.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/shop/webstore/impl/app_charge_service.h"
#include "client/features/shop/webstore/impl/deep_links_mock.h"
#include "client/features/shop/webstore/ui/app_charge_otp_view.h"
#include "client/features/slots/player/testing/scripted_player.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/input/virtual_screen.h"
#include "engine/net/url.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::shop {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using views::ViewDefinitions;

constexpr const char* kCheckout = "POST /api/payments/appcharge/checkout_url";
constexpr const char* kOtp = "POST /api/auth/otp";
constexpr const char* kCheckoutError = "ERROR_POPUP:ERROR_APPCHARGE_CHECKOUT_FAILED_DESCRIPTION";
constexpr const char* kOtpError = "ERROR_POPUP:ERROR_APPCHARGE_OTP_FAILED_DESCRIPTION";
constexpr const char* kCode = "48-code-21";
constexpr const char* kKey = "private-key";

// The whole client, with the debug console on.
class WebStoreTest : public testing::Test {
 protected:
  WebStoreTest() {
    _stage.Config["debugConsoleEnabled"] = "true";
    _stage.Config["webStoreCallbackHosts"] = JsonArray{"store.quellstar.example"};
    monitoring::AddNewRelic(*_stage.Platform().Java);
    AnswerCode(kCode);
  }

  void AnswerCode(const std::string& code) {
    _stage.Backend().Answer(kOtp, {.Body = Json(JsonObject{{"otp", code}, {"private_key", kKey}}).ToString()});
  }
  void AnswerCheckout(const std::string& url, int frames = 1) {
    _stage.Backend().AnswerOnce(kCheckout,
                                {.Body = Json(JsonObject{{"checkout_url", url}}).ToString(), .Frames = frames});
  }

  marketing::IDeepLinkProvider& Links() { return _stage.Get<marketing::IDeepLinkProvider>(); }
  void Receive(const marketing::DeepLinkInfo& link) {
    Links().AddDeepLink(link.DeepLinks);
    _stage.Wait(1);
  }
  void BuyInWebStore(const char* productId = "12") {
    const auto catalog = std::make_shared<api::payments::Catalog>();
    catalog->Id = "7";
    const auto product = std::make_shared<api::payments::Product>();
    product->Id = productId;
    _stage.Container().Resolve<IAppChargeWebCheckoutCommand>()->Execute({.Product = product, .Catalog = catalog});
  }
  // From now on, opening a page fails with a message that quotes its address.
  void LoseTheBrowser() {
    _stage.Platform().Java->On("android.net.Uri", "parse", [](const JavaArguments& arguments) -> JavaValue {
      throw JavaException("ActivityNotFoundException", "No application can open " + arguments.at(0).As<std::string>());
    });
  }
  void ReturnFromBrowser() {
    _stage.Engine().Pause(true);
    _stage.Engine().Pause(false);
    _stage.Wait(1);
  }

  bool IsLoading() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
  std::string Digits() {
    std::string digits;
    for (int i = 0; i < 4; ++i) digits += _stage.TextOf("_otpDigits" + std::to_string(i));
    return digits;
  }
  bool IsPopupOpen() { return _stage.IsOpen(*ViewDefinitions::AppChargeOTPViewPopup); }
  // Returns the description of the error popup and closes it. Empty if there is none.
  std::string DismissError() {
    if (!_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error)) return "";
    const std::string description = _stage.TextOf("ErrorView/_messageText");
    _stage.Tap("ErrorView/_button");
    _stage.Wait(1);
    return description;
  }
  const std::vector<std::string>& Opened() { return _stage.Platform().Device->OpenedUrls; }
  // How often the player and the uncollected rewards were requested together.
  std::size_t CountRefreshes() {
    const auto requests = _stage.Backend().Sent("POST /api/game_updates");
    return std::ranges::count_if(requests, [](const SentRequest& each) {
      return each.Body.find("user_info=true") != std::string::npos &&
             each.Body.find("uncollected_rewards=true") != std::string::npos;
    });
  }
  std::size_t CountRequests(const std::string& route) { return _stage.Backend().Sent(route).size(); }

  // The web store's events in the backend's log.
  std::vector<std::string> Events() {
    std::vector<std::string> events;
    for (const SentRequest& each : _stage.Backend().Sent("POST /api/events/log")) {
      const Json event = Json::Parse(UnescapeUrl(ReplaceAll(each.Body.substr(each.Body.find('=') + 1), "+", " ")));
      if (!event["action_type"].Or("").starts_with("otp_")) continue;
      events.push_back(event["action_type"].Or("") + event["item_type"].Or("") + event["item_id"].Or(""));
    }
    return events;
  }
  // All that the client logged or reported.
  std::string Written() {
    std::string text;
    for (const LogMessage& each : _stage.Platform().Log->Messages()) text += each.Text + "\n";
    for (const std::string& each : _stage.Platform().Java->Calls()) {
      if (!each.starts_with("android.net.Uri.parse")) text += each + "\n";
    }
    for (const SentRequest& each : _stage.Backend().Sent()) text += each.Url + each.Body + "\n";
    return text;
  }

  app::ClientStage _stage;
};

TEST_F(WebStoreTest, ShowsTheCodeOfADesktopLink) {
  _stage.StartToLobby();
  Receive(DeepLinksMock::CreateDesktopLink());
  ASSERT_TRUE(IsPopupOpen());
  EXPECT_EQ(Digits(), "48-c");
  EXPECT_EQ(_stage.Backend().Sent(kOtp)[0].Body, "public_key=1234");

  AnswerCode("93");
  Receive(DeepLinksMock::CreateDesktopFeatureLessLink());
  EXPECT_EQ(Digits(), "93");
  _stage.Tap("_copyCode");
  EXPECT_EQ(_stage.Platform().Device->ClipboardText, "93");
  EXPECT_EQ(_stage.TextOf("_buttonText"), AppChargeOtpView::CodeCopiedLocalizationKey);

  _stage.Tap("AppChargeOtpView/_closeButton");
  _stage.Wait(1);
  EXPECT_FALSE(IsPopupOpen());
  Receive(DeepLinksMock::CreateDesktopLink());
  EXPECT_TRUE(IsPopupOpen());
  EXPECT_THAT(Events(),
              ElementsAre("otp_desktop_shown", "otp_desktop_copy", "otp_desktop_closed", "otp_desktop_shown"));
  EXPECT_EQ(Links().GetDeepLink("appcharge").size() + Links().GetDeepLink().size(), 0u);
}

TEST_F(WebStoreTest, ShowsTheCodeAfterLoadingAndAfterASpin) {
  _stage.Start();
  Receive(DeepLinksMock::CreateDesktopLink());
  EXPECT_FALSE(IsPopupOpen());
  _stage.WaitForLobby();
  _stage.WaitUntil([&] { return IsPopupOpen(); });
  _stage.PressBack();
  _stage.Wait(1);
  ASSERT_FALSE(IsPopupOpen());

  const auto game = Make<slots::ScriptedPlayer>();
  _stage.Get<slots::IUnifiedPlayer>().SetSpecificPlayer(game);
  game->SetIsAutoPlaying(true);
  game->Spin();
  Receive(DeepLinksMock::CreateDesktopLink());
  Receive(DeepLinksMock::CreateDesktopLink());
  EXPECT_FALSE(IsPopupOpen());
  EXPECT_FALSE(game->IsAutoPlaying());
  game->FinishSpin(0);
  _stage.Wait(1);
  EXPECT_TRUE(IsPopupOpen());
  EXPECT_THAT(Events(), ElementsAre("otp_desktop_shown", "otp_desktop_shown"));
}

// After a long time in the browser, the client restarts just when the link arrives.
TEST_F(WebStoreTest, ShowsTheCodeAlthoughTheClientRestarts) {
  _stage.StartToLobby();
  for (const bool isLinkFirst : {true, false}) {
    SCOPED_TRACE(isLinkFirst);
    _stage.Backend().AnswerOnce(kOtp, {.Body = R"({"otp": "93"})", .Frames = 10});
    if (isLinkFirst) Links().AddDeepLink(DeepLinksMock::CreateDesktopLink().DeepLinks);
    _stage.Restart();
    if (!isLinkFirst) Links().AddDeepLink(DeepLinksMock::CreateDesktopLink().DeepLinks);
    _stage.WaitUntil([&] { return IsPopupOpen(); });
    EXPECT_EQ(Digits(), "93");
    _stage.PressBack();
    _stage.Wait(1);
    EXPECT_EQ(DismissError(), "");
  }
}

// The code logs in to the web store as the account that asked for it.
TEST_F(WebStoreTest, ShowsNoCodeOfAFormerAccount) {
  _stage.StartToLobby();
  const auto signIn = [&](const char* id) {
    _stage.Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = id}));
  };
  signIn("ada");
  const auto game = Make<slots::ScriptedPlayer>();
  _stage.Get<slots::IUnifiedPlayer>().SetSpecificPlayer(game);
  game->Spin();
  Receive(DeepLinksMock::CreateDesktopLink());  // waits for the end of the spin
  signIn("ben");
  game->FinishSpin(0);
  _stage.Wait(1);
  EXPECT_FALSE(IsPopupOpen());

  _stage.Backend().AnswerOnce(kOtp, {.Body = R"({"otp": "93"})", .Frames = 10});
  Links().AddDeepLink(DeepLinksMock::CreateDesktopLink().DeepLinks);
  signIn("ada");
  _stage.Wait(1);
  EXPECT_EQ(CountRequests(kOtp), 2u);
  EXPECT_FALSE(IsPopupOpen());
}

// The popup has one upright layout, whose longer side covers the screen's.
TEST_F(WebStoreTest, TurnsThePopupWithTheScreen) {
  _stage.StartToLobby();
  Receive(DeepLinksMock::CreateDesktopLink());
  auto& view = *_stage.Find("AppChargeOtpView").Get<AppChargeOtpView>();
  const struct {
    int Width;
    int Height;
    float Degrees;
    Vector2 Size;
  } cases[] = {
      {1920, 1080, 90, {1080, 1920}}, {2400, 1080, 90, {1080, 2400}}, {1600, 1200, 90, {1440, 1920}},
      {1080, 2400, 0, {1080, 2400}},  {1200, 1600, 0, {1440, 1920}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Width);
    _stage.Screen().Resize(each.Width, each.Height);
    _stage.Get<views::IQuellstarOrientationManager>().OrientationChanged(each.Width < each.Height);
    EXPECT_NEAR(view.Rect().LocalEuler().Z, each.Degrees, 0.01f);
    EXPECT_NEAR(view.Rect().Size().X, each.Size.X, 0.01f);
    EXPECT_NEAR(view.Rect().Size().Y, each.Size.Y, 0.01f);
  }
}

TEST_F(WebStoreTest, LeadsAMobileLinkBackWithoutWritingItsSecrets) {
  _stage.StartToLobby();
  const std::string address = "https://store.quellstar.example/login?proofKey=48-code-21&token=private-key";
  Receive(DeepLinksMock::CreateMobileLink());
  Receive(DeepLinksMock::CreateMobileFeaturelessLink());
  EXPECT_THAT(Opened(), ElementsAre(address, address));
  EXPECT_FALSE(IsPopupOpen());

  // Each failure may quote what it was about.
  LoseTheBrowser();
  Receive(DeepLinksMock::CreateMobileLink());
  EXPECT_EQ(DismissError(), kOtpError);
  _stage.Backend().AnswerOnce(kOtp, {.Body = R"({"private_key": "private-key", "otp": {}})"});
  Receive(DeepLinksMock::CreateMobileLink());
  EXPECT_EQ(DismissError(), kOtpError);
  _stage.Backend().AnswerOnce(kOtp, {.Body = R"({"otp": "48-code-21", "private_key": "private-key)"});
  Receive(DeepLinksMock::CreateMobileLink());
  EXPECT_EQ(DismissError(), kOtpError);
  _stage.Backend().AnswerOnce(kOtp, {.Body = "{}"});
  Receive(DeepLinksMock::CreateMobileLink());
  EXPECT_EQ(DismissError(), kOtpError);
  EXPECT_EQ(CountRequests(kOtp), 6u);

  // The validator accepts no such link, but the code must not leave for another host even if it did.
  _stage.Get<AppChargeService>().OpenAppChargeUrl("https://evil.example", kCode, kKey);
  _stage.Wait(1);
  EXPECT_EQ(Opened().size(), 2u);

  const std::string done = "otp_mobile_callback";
  const std::string failed = "otp_mobile_callback_failedErrorGeneric server error";
  const std::string badCallback = "otp_mobile_callback_failedErrorIncorrect callback url configuration";
  EXPECT_THAT(Events(), ElementsAre(done, done, done, failed, failed, failed, failed, badCallback));
  const std::string written = Written();
  EXPECT_THAT(written, HasSubstr("NewRelic.recordHandledException("));
  EXPECT_THAT(written, HasSubstr("The web store could not be opened in the browser."));
  for (const char* each : {kCode, kKey, "proofKey"}) EXPECT_THAT(written, Not(HasSubstr(each)));
}

TEST_F(WebStoreTest, AsksForNoCodeForABrokenLink) {
  _stage.StartToLobby();
  const std::string badCallback = "OTP Flow failed due invalid or missing key: callback";
  const std::string callbackEvent = "otp_mobile_callback_failedErrorIncorrect callback url configuration";
  const std::string badFlow = "DeepLink received without valid type key -> ";
  const struct {
    marketing::DeepLinkInfo Link;
    std::string Warning;
    std::string Event;
  } cases[] = {
      {DeepLinksMock::CreateMobileWrongLink("http://store.quellstar.example"), badCallback, callbackEvent},
      {DeepLinksMock::CreateMobileWrongLink("https://evil.example"), badCallback, callbackEvent},
      {DeepLinksMock::CreateNoUrlMobileLink(), badCallback, callbackEvent},
      {DeepLinksMock::CreateWrongFlowLink(), badFlow + "unknown"},
      {DeepLinksMock::CreateNoFeatureKeyAppChargerLink(), "OTP Flow failed due missing key: public_key"},
      {DeepLinksMock::CreateNoFlowAppChargerLink(), "OTP Flow failed due missing key: flow"},
      {{{{"public_key", "1"}, {"flow", "mobile"}}}, badCallback, callbackEvent},
      {{{{"public_key", "1"}, {"flow", "Desktop"}}}, badFlow + "Desktop"},
      {{{{"flow", "desktop"}}}},
      {DeepLinksMock::CreateFeaturelessLink()},
      {DeepLinksMock::CreateFeaturelessCollisionLink()},
  };
  std::vector<std::string> events;
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _stage.Platform().Log->Clear();
    Receive(each.Link);
    std::vector<std::string> warnings;
    for (const std::string& line : _stage.Platform().Log->Texts(LogKind::Warning)) {
      const std::size_t source = line.find("[AppChargeDeepLinkValidator] ");
      if (source != std::string::npos) warnings.push_back(Split(line.substr(line.find("] ", source) + 2), '\n')[0]);
    }
    EXPECT_EQ(Join(warnings, "|"), each.Warning);
    if (!each.Event.empty()) events.push_back(each.Event);
    const bool isFeatured = each.Link.DeepLinks.contains("feature");
    EXPECT_EQ(isFeatured ? Links().GetDeepLink("appcharge") : Links().GetDeepLink(), each.Link.DeepLinks);
    Links().ConsumeFeature("appcharge");
    Links().ConsumeFeature("generic");
  }
  EXPECT_EQ(Events(), events);
  EXPECT_EQ(CountRequests(kOtp), 0u);
  EXPECT_EQ(DismissError(), "");
}

TEST_F(WebStoreTest, OpensTheCheckoutAndRefreshesThePlayerOnReturn) {
  _stage.StartToLobby();
  ReturnFromBrowser();
  EXPECT_EQ(CountRefreshes(), 0u);

  AnswerCheckout("https://pay.example/1?a=b");
  BuyInWebStore();
  EXPECT_TRUE(IsLoading());
  _stage.Wait(1);
  EXPECT_THAT(Opened(), ElementsAre("https://pay.example/1?a=b"));
  const SentRequest request = _stage.Backend().Sent(kCheckout)[0];
  EXPECT_EQ(request.Url.substr(request.Url.find('?')), "?catalog_id=7&product_id=12&api_token=token");
  EXPECT_TRUE(IsLoading());

  ReturnFromBrowser();
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(CountRefreshes(), 1u);
  ReturnFromBrowser();
  EXPECT_EQ(CountRefreshes(), 1u);
}

TEST_F(WebStoreTest, OpensOnlyTheLastOfSeveralCheckouts) {
  _stage.StartToLobby();
  AnswerCheckout("https://pay.example/slow", 8);
  AnswerCheckout("https://pay.example/quick");
  BuyInWebStore("1");
  _stage.Step(2);
  BuyInWebStore("2");
  _stage.Wait(1);
  EXPECT_THAT(Opened(), ElementsAre("https://pay.example/quick"));
  AnswerCheckout("https://pay.example/next");
  BuyInWebStore("3");
  _stage.Wait(1);
  EXPECT_EQ(Opened().back(), "https://pay.example/next");
  ReturnFromBrowser();
  EXPECT_FALSE(IsLoading());
}

// However a checkout ends, the loading panel goes.
TEST_F(WebStoreTest, LeavesNoLoadingPanelWhenACheckoutFails) {
  _stage.StartToLobby();
  _stage.Backend().AnswerOnce(kCheckout, {.Status = 400});
  BuyInWebStore();
  _stage.Wait(1);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(DismissError(), kCheckoutError);

  AnswerCheckout("");
  BuyInWebStore("no number");
  _stage.Wait(1);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(DismissError(), kCheckoutError);
  EXPECT_EQ(_stage.Backend().Sent(kCheckout).back().Parameter("product_id"), "0");

  AnswerCheckout("https://pay.example/1", 60);
  BuyInWebStore();
  _stage.Step();
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(3);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(DismissError(), "");
  EXPECT_THAT(Opened(), IsEmpty());

  AnswerCheckout("https://pay.example/2");
  BuyInWebStore();
  _stage.Wait(1);
  EXPECT_TRUE(IsLoading());
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_FALSE(IsLoading());

  LoseTheBrowser();
  AnswerCheckout("https://pay.example/3?session=secret");
  BuyInWebStore();
  _stage.Wait(1);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(DismissError(), kCheckoutError);
  EXPECT_THAT(Written(), Not(HasSubstr("session=secret")));
}

TEST_F(WebStoreTest, ReceivesTheSampleLinksOfTheConsole) {
  _stage.StartToLobby();
  const debug::ConsoleCommands commands(_stage.Container(), "AppchargeDebugCommand");
  for (const debug::CommandRunner& each : commands.All()) each.Execute({});
  _stage.Wait(1);
  EXPECT_EQ(Opened().size(), 1u);
  EXPECT_TRUE(IsPopupOpen());
}

}  // namespace
}  // namespace qs::shop
