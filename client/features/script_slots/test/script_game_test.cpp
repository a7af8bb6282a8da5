/*
 * Runs a script game through the real rendering layer, with a scripted backend and a fake web view
 * whose page the test plays. The first test follows a round from the bottom bar to the page and
 * back through a server answer. The second opens and destroys the game several times and checks
 * that the scene is as it was.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_web_view.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::script_slots {
namespace {

using testing::Contains;
using testing::HasSubstr;

// The game 42 of the lobby, in the real rendering layer. The test plays its page.
class ScriptGameTest : public testing::Test {
 protected:
  // The backend's answers must be set before the client starts. The user begins with 1000 coins at
  // update version 1, so that a later answer with version 2 counts as newer.
  ScriptGameTest() {
    _stage.InitData["user"] = JsonObject{{"balance", 1000}, {"update_version", 1}, {"profile_language", "en"}};
    _stage.AddGame(Json::Parse(R"({"provider_data": {"game_id": 42, "internal_name": "demo", "provider": "pellacor",
                                                     "display_mode": "landscape"}})"));
    _stage.Backend().Answer("POST /api/games/load/*", {.Body = R"({
        "game_id": 42, "requires_app_bottom_bar": true, "bet_restrictions": {"lowest_bets": [], "highest_bets": []},
        "bet_levels": [{"bet_enabled": true, "bet_value": 100}, {"bet_enabled": true, "bet_value": 500}],
        "pellacor_provider": {"pellacor_url": "https://games.test/demo/frontend.js"}})"});
  }

  // The client has opened a page for the game.
  void LoadPage() {
    // Counts up first, then waits until that many web views have been created, so a second visit
    // cannot mistake the earlier page for its own.
    ++_pages;
    _stage.WaitUntil([&] { return _stage.Platform().WebViews->CreatedCount == _pages; }, 60);
    _page.FinishPage();
    _page.SendEvent("loaded", JsonObject{{"success", true}});
    script_rendering::PageFrame frame;
    frame.AddSprite({.Hash = 5, .ElementId = 1, .Width = 100, .Height = 50});
    _page.Send(frame.ToMessage("render"));
  }
  // Lets the client run two steps after the action before the page's scripts are taken.
  std::vector<std::string> ScriptsAfter(const std::function<void()>& action) {
    action();
    _stage.Step(2);
    return _page.TakeScripts();
  }

  app::ClientStage _stage;
  script_rendering::GamePage _page{_stage};
  int _pages = 0;
};

TEST_F(ScriptGameTest, IsPlayedWithTheClientsBottomBar) {
  _stage.StartToLobby();
  _stage.Get<slots::ISlotGameLoader>().OpenGame(42);
  LoadPage();
  _stage.WaitForView(*views::ViewDefinitions::Game);
  auto& player = _stage.Get<slots::IUnifiedPlayer>();
  // The page reports its spin button as active before the client presses it.
  _page.SendEvent("externalButtonDeckEvent", Json::Parse(R"({"type": "ButtonEvent",
                                  "data": {"buttonName": "ButtonDeckScene.SpinButton", "buttonState": "active"}})"));
  EXPECT_THAT(ScriptsAfter([&] { player.Spin(); }), Contains(HasSubstr("ButtonDeckScene.SpinButton")));
  _page.SendEvent("roundStarted", JsonObject{{"wager", 100}});
  EXPECT_THAT(ScriptsAfter([&] { _stage.TapAt({960, 540}); }), Contains(HasSubstr("onMouseClick")));

  // The balance fits the round, 1000 - 100 + 50 = 950, and has to reach the page.
  _page.SendEvent("serverResponse", Json::Parse(R"({"api": "settle_bet", "data": {"body": {
      "wager": 100, "win": 50, "user": {"balance": 950, "update_version": 2}}}})"));
  EXPECT_THAT(ScriptsAfter([] {}), Contains(HasSubstr("updateBalance(950)")));
}

TEST_F(ScriptGameTest, LeavesNothingBehindEvenIfTheNextGameOpensAtOnce) {
  _stage.StartToLobby();
  const auto rootCount = [&] { return _stage.Engine().GetScene().Roots().size(); };
  // Counted in the lobby before the first visit, as the measure for what is left at the end.
  const auto lobby = rootCount();
  for (int visit = 0; visit < 3; ++visit) {
    // The task is kept rather than awaited, because the load cannot finish until LoadPage has
    // played the page's part.
    const Task<> load = _stage.Get<slots::IUnifiedGameLoader>().Load(
        {.ProviderType = slots::ProviderEnum::Pellacor, .IsLandscape = true, .GameId = 42, .InternalName = "demo"}, {},
        {}, {});
    LoadPage();
    _stage.WaitUntil([&] { return load.IsDone(); });
    EXPECT_EQ(load.Failure(), nullptr);
    EXPECT_GT(rootCount(), lobby);
    // Nobody waits for the end of this, so the next visit starts to load while the last game may
    // still be closing.
    Spawn(_stage.Get<slots::IUnifiedPlayer>().Destroy());
  }
  // Gives the last game time to go before the roots are counted.
  _stage.Step(8);
  EXPECT_EQ(rootCount(), lobby);
  EXPECT_EQ(_page.View(), nullptr);
}

}  // namespace
}  // namespace qs::script_slots
