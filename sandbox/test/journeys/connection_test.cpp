#include <algorithm>

#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/ui/button.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class ConnectionJourney : public Journey {};

TEST_F(ConnectionJourney, CoversTheLobbyWhileTheConnectionIsLost) {
  StartToLobby();
  const auto buttons = _stage.Engine().GetScene().FindAll<Button>();
  const auto canTapAny = [&] {
    return std::ranges::any_of(buttons, [&](Button* each) { return _stage.CanTap(*each); });
  };
  ASSERT_TRUE(canTapAny());

  _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
  WaitForWords("Connection lost");
  EXPECT_FALSE(canTapAny());
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));  // on another device

  _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
  _stage.WaitUntil([&] { return !_stage.Shows("Connection lost"); }, 30);
  _stage.Wait(1);
  EXPECT_TRUE(canTapAny());
  ExpectBackendsBalance();
  EXPECT_EQ(CountRequests("POST /missions"), 2u);
  EXPECT_EQ(CountRequests("POST /init"), 1u);
  ExpectOneSession();
}

TEST_F(ConnectionJourney, CanStartAgainIfAStartFailedWhileTheConnectionWasLost) {
  StartToLobby();
  _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
  WaitForWords("Connection lost");
  FailOnce("POST /init");
  _stage.Restart();
  WaitForWords("The game could not start");

  _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
  Tap("Popup_Error/_button");
  ReachLobby();
  ExpectOneSession();
}

TEST_F(ConnectionJourney, RegainsItsPushChannel) {
  Start(Fault::DroppedPush);
  ReachLobby();
  for (const Parting how : {Parting::Drop, Parting::Close}) {
    _stage.PushServer().End(how);
    _stage.Wait(60);
    ExpectOneSession();
  }
  EXPECT_EQ(CountRequests("POST /init"), 1u);
}

}  // namespace
}  // namespace qs::sandbox
