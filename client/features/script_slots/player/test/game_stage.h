/*
 * Sets up the client with a fake game platform, so that tests can send the game's events and read
 * the calls the client makes to it. OpenGame comes first, because it creates the player that the
 * rest works with.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/script_slots/player/impl/pellacor_player.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/game_screen/slot_bottom_bar.h"
#include "client/features/slots/player/testing/game_stage.h"

namespace qs::script_slots {

// The whole client with the script game 42 open, for a player who has 1,000 coins. The test plays the game.
class GameStage : public slots::GameStage {
 public:
  // The fake must be bound before OpenGame creates the player that receives it.
  GameStage() { Container().Instance(Game).As<IPellacorPlatform>().OnlyInto<PellacorPlayer>(); }

  // Set BottomBar before this call, as the configuration takes its value here.
  void OpenGame() {
    StartToLobby();
    SetBets();
    Player = Get<PellacorPlayerFactory>().CreatePlayer({.GameId = 42,
                                                        .GameSessionId = "gs1",
                                                        .GameCategory = "wild",
                                                        .RenderRect = {0, 0, 100, 50},
                                                        .SlotBottomBar = BottomBar},
                                                       Bets);
    Show(Player);
  }

  void Load() { Game->Send("loaded", R"({"success":true})"); }
  void StartRound() { Game->Send("roundStarted", R"({"wager":100})"); }
  // The body is pasted in unquoted, so it must be JSON itself: {"win":7} ends up under data.body.
  void Answer(const std::string& api, const std::string& body) {
    Game->Send("serverResponse", R"({"api":")" + api + R"(","data":{"body":)" + body + "}}");
  }
  std::vector<std::string> TakeCalls() { return Game->TakeCalls(); }

  const std::shared_ptr<FakePellacorPlatform> Game = std::make_shared<FakePellacorPlatform>();
  std::shared_ptr<slots::SlotBottomBar> BottomBar;  // null if the game draws its own
  std::shared_ptr<IPellacorPlayerContext> Player;
};

}  // namespace qs::script_slots
