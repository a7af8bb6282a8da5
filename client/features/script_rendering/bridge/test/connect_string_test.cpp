/*
 * Checks the address with which a game's page is opened, and the helpers that find its folder and
 * the kind of device. The address combines the game's configuration with the shared layer settings
 * and the facts of a fake device. The fixture resets those settings for each test, and most tests
 * then look at single parameters instead of the whole address.
 */
#include "client/features/script_rendering/bridge/impl/connect_string.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "base/text.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class ConnectStringTest : public testing::Test {
 protected:
  // Settings is a reference to the one object that the whole program shares, so this assignment
  // clears what an earlier test left there.
  ConnectStringTest() { Settings = {}; }

  // Returns the parts after the question mark: "frontend.js?a=1&b=2" gives "a=1" and "b=2".
  // Without a question mark, npos + 1 wraps to 0 and the whole address is split.
  std::vector<std::string> Parameters(const std::string& configuration) {
    const std::string url = MakeConnectString(Json::Parse(configuration));
    return Split(url.substr(url.find('?') + 1), '&');
  }

  Stage _stage;
  TessalineNativeFactory::LayerSettings& Settings = TessalineNativeFactory::Settings();
};

// Pins the conversions as well as the order. The intervals 5000 and 1500 become 5 and 1, divided
// by 1000 with the fraction dropped. Bet levels of -1 become 0 and 9 because the manifest version
// is still 0.0. Null gives an empty value, and quotes become %22.
TEST_F(ConnectStringTest, HoldsTheSessionInAFixedOrder) {
  // A static value that outlives a test, so it is set here for the device_type in the expected
  // address.
  MaterialsFactory::DeviceType = "phone";
  EXPECT_EQ(MakeConnectString(Json::Parse(R"({
      "gameName": "demo", "pellacor-url": "https://games.test/demo", "service-url": "wss://play.test",
      "game-session-id": "s1", "player-id": 1001, "game-id": 42, "client": "android", "bets": [1, 2], "betIndex": 1,
      "minBetLevel": -1, "maxBetLevel": -1, "balance": 9007199254740993, "muted": true, "locale": null,
      "clearRecoveryData": false, "jackpotLevels": [10], "jackpotTickerLevels": [11],
      "jackpotTickingIntervals": [5000, 1500], "jackpotTypes": ["grand", "major"], "variation": "v96",
      "bets_enabled": [true, false], "scale_factors": [100], "service-url-override": "wss://other.test"})")),
            "https://games.test/demo/frontend.js?server_host=wss://play.test&game_session_id=s1"
            "&platform_account_id=1001&game_id=42&client_type=android&device_type=phone&gameWidth=1680&gameHeight=1050"
            "&gameX=0&gameY=0&bets=[1,2]&betIndex=1&minBetLevel=0&maxBetLevel=9&balance=9007199254740993&muted=True"
            "&locale=&clearRecoveryData=false&runtime_device=chromium&jackpotLevels=[10]&jackpotTickerLevels=[11]"
            "&jackpotTickingIntervals=[5,1]&jackpotTypes=[%22grand%22,%22major%22]&lowQualityAssets=false"
            "&variation=v96&bets_enabled=[true,false]&scale_factors=[100]&serviceUrlOverride=wss://other.test"
            "&mobileTargetFramerate=60");
}

TEST_F(ConnectStringTest, FollowsTheManifestTheDeviceAndTheSettings) {
  const std::string unlimited = R"({"minBetLevel": -1, "maxBetLevel": -1})";
  EXPECT_THAT(Parameters(unlimited), Contains("maxBetLevel=9"));
  // With version 3.1 the page receives -1 unchanged, where the default version 0.0 turned the same
  // upper level into 9.
  Settings.ManifestVersion = {3, 1};
  EXPECT_THAT(Parameters(unlimited), Contains("minBetLevel=-1"));
  EXPECT_THAT(Parameters(unlimited), Contains("maxBetLevel=-1"));

  _stage.Platform().Device->Facts.Platform = RuntimePlatform::IPhone;
  _stage.Platform().Device->TargetFrameRate = 30;
  EXPECT_THAT(Parameters("{}"), Contains("runtime_device=webkit"));
  EXPECT_THAT(Parameters("{}"), Contains("mobileTargetFramerate=30"));
}

// An address from the configuration is used if it is a websocket, as the test of the fixed order
// shows. Here the configuration offers http, so an error is logged and the developer's setting
// stays in force.
TEST_F(ConnectStringTest, TakesOnlyWebsocketsAsAnotherAddress) {
  const LogLines errors(LogLevel::Error);
  EXPECT_THAT(Parameters("{}"), Not(Contains(StartsWith("serviceUrlOverride"))));
  Settings.ServiceUrlOverride = "ws://developer.test";
  EXPECT_THAT(Parameters("{}"), Contains("serviceUrlOverride=ws://developer.test"));
  // Checked before the bad address is tried, which proves that an accepted one logs no error.
  EXPECT_TRUE(errors().empty());
  EXPECT_THAT(Parameters(R"({"service-url-override": "http://x"})"),
              Contains("serviceUrlOverride=ws://developer.test"));
  EXPECT_THAT(errors(), Contains(HasSubstr("Websocket override address protocol not supported. Ignoring")));
}

TEST_F(ConnectStringTest, FindsTheGamesFolder) {
  EXPECT_EQ(FrontendBase("https://games.test/demo/frontend.js"), "https://games.test/demo");
  EXPECT_EQ(FrontendBase("https://games.test/demo"), "https://games.test/demo");
  EXPECT_EQ(FrontendBase("frontend.js"), "");
}

// A kind named in the configuration is taken as it is, even an unknown word. Otherwise the size
// decides: 1024 by 768, a ratio of 1.33, is a tablet, and 1920 by 1080, a ratio of 1.78, is a
// phone. Without a size it is a phone.
TEST_F(ConnectStringTest, KnowsTheKindOfTheDevice) {
  EXPECT_EQ(DeviceTypeOf(Json::Parse(R"({"device": "fridge"})")), "fridge");
  EXPECT_EQ(DeviceTypeOf(Json::Parse(R"({"deviceWidth": 1024, "deviceHeight": 768})")), "tablet");
  EXPECT_EQ(DeviceTypeOf(Json::Parse(R"({"deviceWidth": 1920, "deviceHeight": 1080})")), "phone");
  EXPECT_EQ(DeviceTypeOf(Json::Parse("{}")), "phone");
}

}  // namespace
}  // namespace qs::script_rendering
