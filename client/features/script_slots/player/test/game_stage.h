#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/script_slots/player/impl/pellacor_player.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/game_screen/slot_bottom_bar.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/player_events.h"
#include "client/features/slots/unified_player.h"

namespace qs::script_slots {

// The whole client with the script game 42 open, for a player who has 1,000 coins. The test plays the game.
class GameStage : public app::ClientStage {
 public:
  GameStage() {
    InitData["user"] = JsonObject{{"platform_account_id", "1001"}, {"profile_language", "en"}, {"balance", 1000}};
    Container().Instance(Game).As<IPellacorPlatform>().OnlyInto<PellacorPlayer>();
  }

  void OpenGame() {
    StartToLobby();
    Bets->SetMinMaxBets(100, 500);
    Bets->SetStartBet(100);
    Player = Get<PellacorPlayerFactory>().CreatePlayer({.GameId = 42,
                                                        .GameSessionId = "gs1",
                                                        .GameCategory = "wild",
                                                        .RenderRect = {0, 0, 100, 50},
                                                        .SlotBottomBar = BottomBar},
                                                       Bets);
    _events.Follow(*Player);
    Get<slots::IUnifiedPlayer>().SetSpecificPlayer(Player);
  }

  void Load() { Game->Send("loaded", R"({"success":true})"); }
  void StartRound() { Game->Send("roundStarted", R"({"wager":100})"); }
  void Answer(const std::string& api, const std::string& body) {
    Game->Send("serverResponse", R"({"api":")" + api + R"(","data":{"body":)" + body + "}}");
  }
  std::vector<std::string> TakeCalls() { return Game->TakeCalls(); }
  std::vector<std::string> TakeEvents() { return _events.Take(); }

  const std::shared_ptr<FakePellacorPlatform> Game = std::make_shared<FakePellacorPlatform>();
  const std::shared_ptr<slots::BetConfiguration> Bets =
      std::make_shared<slots::BetConfiguration>(*api::Read<slots::BetConfiguration::BetLevels>(
          R"([{"bet_enabled":true,"bet_value":100},{"bet_enabled":true,"bet_value":200},
              {"bet_enabled":true,"bet_value":500}])"));
  std::shared_ptr<slots::SlotBottomBar> BottomBar;  // null if the game draws its own
  std::shared_ptr<IPellacorPlayerContext> Player;

 private:
  slots::PlayerEvents _events;
};

}  // namespace qs::script_slots
